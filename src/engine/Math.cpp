/*
 * Converts between angles in degrees, quaternions and directions, and holds a few helpers for
 * movement, placement and colours. Everything about turning shares one convention: forward is +z,
 * up is +y, and a yaw of 90 degrees looks along +x. Turn, DegreesOf, Facing, ForwardOf and YawOf
 * depend on each other through it, so a change to one has to be made in all. The functions keep no
 * state; SmoothDamp leaves its velocity with the caller.
 */
#include "engine/Math.h"

#define GLM_ENABLE_EXPERIMENTAL
#include <glm/gtx/euler_angles.hpp>

#include <charconv>

Quat Turn(Vec3 degrees)
{
    const Vec3 r = glm::radians(degrees);
    // Read from the right: a vector is turned about z first, then x, then y. DegreesOf takes the
    // angles apart in the same order, so the two must change together. Turn({0, 90, 0}) takes
    // forward (0, 0, 1) to (1, 0, 0).
    return glm::angleAxis(r.y, Vec3(0, 1, 0)) * glm::angleAxis(r.x, Vec3(1, 0, 0)) * glm::angleAxis(r.z, Vec3(0, 0, 1));
}

Vec3 DegreesOf(const Quat& turn)
{
    float y, x, z;
    // The angles come out in the order y, x, z and are put back as x, y, z below. The same turn
    // can have several triples, and x comes out between -90 and 90: Turn({120, 0, 0}) is read back
    // as 60, 180, 180.
    glm::extractEulerAngleYXZ(glm::mat4_cast(turn), y, x, z);
    const Vec3 degrees = glm::degrees(Vec3(x, y, z));
    // Brings negative angles up by a full circle. For -90, the floor of -0.25 is -1, so 360 is
    // added and 270 comes out.
    return degrees - 360.f * glm::floor(degrees / 360.f);
}

Quat Facing(Vec3 direction)
{
    const float length = glm::length(direction);
    // A direction of almost no length points nowhere, and dividing by it would give useless
    // numbers. The answer is then no turn at all, with w as the first argument.
    if (length < 1e-6f)
        return Quat(1, 0, 0, 0);
    const Vec3 d = direction / length;
    // Turning about x by a positive angle tips forward downwards, so the pitch is negated to look
    // up: straight up, (0, 1, 0), gives -90. The clamp is there because rounding can push d.y
    // slightly past 1, where asin has no result. Roll stays 0.
    return Turn({-glm::degrees(std::asin(glm::clamp(d.y, -1.f, 1.f))), YawOf(d), 0});
}

Vec3 ForwardOf(const Quat& turn)
{
    return turn * Vec3(0, 0, 1);
}

float YawOf(Vec3 direction)
{
    // x comes before z because the angle is measured from +z: (0, 0, 1) gives 0, (1, 0, 0) gives
    // 90 and (-1, 0, 0) gives -90. Height plays no part.
    return glm::degrees(std::atan2(direction.x, direction.z));
}

float FlatDistance(Vec3 a, Vec3 b)
{
    // Leaves out the height: from (0, 5, 0) to (3, 9, 4) it is 5.
    return glm::length(Vec2(a.x - b.x, a.z - b.z));
}

// Moves value towards goal like a spring that is damped just enough not to swing. The caller keeps
// velocity between calls, one for each value that moves, and passes it in again unchanged. A
// larger seconds makes the movement slower; it must be above zero, since it is divided by.
float SmoothDamp(float value, float goal, float& velocity, float seconds, float step)
{
    const float w = 2 / seconds, x = w * step;
    // Approximates e to the power of -x, the share of the distance that is left after this step.
    // It stays between 0 and 1 for any step that isn't negative, so a long frame can't make the
    // value fly off.
    const float left = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    const float away = value - goal, pushed = (velocity + w * away) * step;
    // From value 10 to goal 0 at rest, with seconds 1 and step 0.1: w is 2, x is 0.2, left is
    // about 0.819 and pushed is 2. That gives a next of about 9.83 and a velocity of about -3.28.
    const float next = goal + (away + pushed) * left;
    velocity = (velocity - w * pushed) * left;
    // The product is zero or negative when the step has reached the goal or crossed it, so the
    // value stops exactly there and does not overshoot. A step of 0 is excepted: value and
    // velocity then come out as they went in, even if the value is passing its goal at that
    // moment.
    if (step > 0 && (next - goal) * away <= 0)
    {
        velocity = 0;
        return goal;
    }
    return next;
}

Mat4 PlaceMatrix(Vec3 position, const Quat& turn, Vec3 scale)
{
    Mat4 place = glm::mat4_cast(turn);
    // Scaling the columns of the rotation means that a point is scaled along its own axes first,
    // then turned, then moved. Scaling the rows would stretch it along the axes of the world
    // instead.
    place[0] *= scale.x;
    place[1] *= scale.y;
    place[2] *= scale.z;
    // Set after the scaling and left out of it, so the position is not stretched.
    place[3] = Vec4(position, 1);
    return place;
}

// Accepts # with six hex digits, or with eight when the last two are the alpha. Anything else
// gives a default Colour, without a report.
Colour Colour::FromHex(std::string_view hex)
{
    unsigned value = 0;
    if (hex.empty() || hex[0] != '#' || (hex.size() != 7 && hex.size() != 9))
        return {};
    const auto [end, error] = std::from_chars(hex.data() + 1, hex.data() + hex.size(), value, 16);
    // from_chars is content to stop at the first character it can't read. Comparing the end
    // rejects such a text: "#12345G" has the right length but stops before the G.
    if (error != std::errc() || end != hex.data() + hex.size())
        return {};
    // Six digits lack the alpha, so the value moves up by one byte and gets a full 255, and both
    // forms can be split in the same way. "#B96900" becomes B96900FF: red 185/255, green 105/255,
    // blue 0, alpha 1.
    if (hex.size() == 7)
        value = value << 8 | 255;
    return {float(value >> 24) / 255, float(value >> 16 & 255) / 255, float(value >> 8 & 255) / 255, float(value & 255) / 255};
}
