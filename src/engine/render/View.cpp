/*
 * Turns places in the world into what a camera without perspective shows, for a single view and
 * for the endless picture of a Sheet.
 */
#include "engine/render/View.h"

View View::From(Vec3 toEye, Vec3 centre, Vec2 half)
{
    // With toEye straight up or down the cross product is zero and has no direction.
    const Vec3 right = glm::normalize(glm::cross(toEye, Vec3(0, 1, 0)));
    return {centre, right, glm::cross(right, toEye), toEye, half};
}

Mat4 View::ToClip(float deep) const
{
    // The rows measure along right, up and away from the eye: a point "deep" units towards the eye
    // gets depth -1.
    const glm::mat3 turned = glm::transpose(glm::mat3(right / half.x, up / half.y, -toEye / deep));
    Mat4 clip(turned);
    clip[3] = Vec4(turned * -centre, 1);
    return clip;
}

bool View::Sees(Vec4 ball) const
{
    const Vec3 away = Vec3(ball) - centre;
    return std::abs(glm::dot(right, away)) < half.x + ball.w && std::abs(glm::dot(up, away)) < half.y + ball.w;
}

Sheet::Part Sheet::Around(Vec3 centre, glm::ivec2 size) const
{
    const Vec2 middle = pixelsPerUnit * Vec2(glm::dot(right, centre), glm::dot(up, centre));
    return {glm::ivec2(glm::round(middle - Vec2(size) / 2.f)), size};
}

Sheet::Part Sheet::Of(Vec4 ball) const
{
    const Vec2 middle(glm::dot(right, Vec3(ball)), glm::dot(up, Vec3(ball)));
    // Rounds outwards so that no touched pixel is lost: 10 pixels a unit, middle 0 and radius 1.25
    // give -13 to 13.
    const glm::ivec2 least(glm::floor(pixelsPerUnit * (middle - ball.w))), most(glm::ceil(pixelsPerUnit * (middle + ball.w)));
    return {least, most - least};
}

View Sheet::ViewOf(const Part& part) const
{
    const Vec2 middle = (Vec2(part.corner) + Vec2(part.size) / 2.f) / pixelsPerUnit;
    return {right * middle.x + up * middle.y, right, up, toEye, Vec2(part.size) / (2 * pixelsPerUnit)};
}
