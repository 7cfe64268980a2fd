#include "engine/render/View.h"

View View::From(Vec3 toEye, Vec3 centre, Vec2 half)
{
    const Vec3 right = glm::normalize(glm::cross(toEye, Vec3(0, 1, 0)));
    return {centre, right, glm::cross(right, toEye), toEye, half};
}

Mat4 View::ToClip(float deep) const
{
    const glm::mat3 turned = glm::transpose(glm::mat3(right / half.x, up / half.y, -toEye / deep));
    Mat4 clip(turned);
    clip[3] = Vec4(turned * -centre, 1);
    return clip;
}
