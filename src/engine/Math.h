// Places, turns and shapes in a world where x is right, y is up and z leads away from the player.
#pragma once

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

#include <string_view>

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;
using Mat4 = glm::mat4;

// Turns are applied about z, then x, then y, in degrees: about y +z goes to +x, about x +y to +z, about z +x to +y.
Quat Turn(Vec3 degrees);
Vec3 DegreesOf(const Quat& turn);   // each from 0 to 360, as Turn takes them
Quat Facing(Vec3 direction);        // the turn that points +z along it, upright; no turn for a zero vector
Vec3 ForwardOf(const Quat& turn);   // where +z points
float YawOf(Vec3 direction);        // degrees about y that point +z along it
float FlatDistance(Vec3 a, Vec3 b); // height ignored

// A value on its way to a goal, quick at first and soft at the end; "velocity" is kept from step to step. Never beyond the goal.
float SmoothDamp(float value, float goal, float& velocity, float seconds, float step);

Mat4 PlaceMatrix(Vec3 position, const Quat& turn, Vec3 scale);

struct Ray
{
    Vec3 origin{0};
    Vec3 direction{0, 0, 1}; // of length 1
};

// An upright box in its own space.
struct Box
{
    Vec3 middle{0}, size{0};
    Vec3 Min() const { return middle - size / 2.f; }
    Vec3 Max() const { return middle + size / 2.f; }
    Vec3 Nearest(Vec3 point) const { return glm::clamp(point, Min(), Max()); }
};

// A rectangle of interface units or pixels, y upwards.
struct Rect
{
    Vec2 min{0}, size{0};
    Vec2 Max() const { return min + size; }
    Vec2 Middle() const { return min + size / 2.f; }
    bool Contains(Vec2 point) const
    {
        return point.x >= min.x && point.y >= min.y && point.x <= min.x + size.x && point.y <= min.y + size.y;
    }
    bool operator==(const Rect&) const = default;
};

struct Colour
{
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Colour&) const = default;
    Vec4 AsVector() const { return {r, g, b, a}; }
    Colour WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    static Colour FromHex(std::string_view hex); // "#rrggbb" or "#rrggbbaa"; white when it is neither
};
