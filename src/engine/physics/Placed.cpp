/*
 * Turns a collider's local form into world values and tests points and rays against them. Contains
 * and DistanceAlong read what Refresh last stored, so callers refresh first.
 */
#include "engine/physics/Placed.h"

#include <algorithm>

void Collider::Placed::Refresh()
{
    const SceneObject& object = collider.Object();
    if (placeVersion == object.PlaceVersion() && form == collider)
        return;
    const Mat4& world = object.WorldMatrix();
    // Read after the matrix has been fetched, so the number kept is not older than the matrix.
    placeVersion = object.PlaceVersion();
    form = collider;
    hasChanged = true;

    const Vec3 x(world[0]), y(world[1]), z(world[2]);
    middle = Vec3(world[3]) + x * form.centre.x + y * form.centre.y + z * form.centre.z;
    const Vec3 scale(glm::length(x), glm::length(y), glm::length(z));
    Vec3 reach;
    if (IsBox())
    {
        half = form.size * scale / 2.f;
        // The floor keeps an axis scaled to zero from dividing by zero.
        axes = {x / std::max(scale.x, 1e-9f), y / std::max(scale.y, 1e-9f), z / std::max(scale.z, 1e-9f)};
        // A box with halves of 1, turned 45 degrees about y, reaches 0.71 + 0.71 = 1.41 along x.
        reach = glm::abs(axes[0]) * half.x + glm::abs(axes[1]) * half.y + glm::abs(axes[2]) * half.z;
    }
    else
    {
        const bool isSphere = form.shape == Shape::Sphere;
        radius = form.radius * std::max({scale.x, scale.z, isSphere ? scale.y : 0});
        // The height includes both round ends: height 2 and radius 0.5 leave 0.5 each way. A
        // capsule lower than its width becomes a sphere.
        half = {0, isSphere ? 0 : std::max(form.height * scale.y / 2 - radius, 0.f), 0};
        reach = half + radius;
    }
    low = middle - reach;
    high = middle + reach;
}

bool Collider::Placed::Contains(Vec3 point) const
{
    const Vec3 from = point - middle;
    // Vector times matrix gives the point's coordinates along the box's axes.
    if (IsBox())
        return glm::all(glm::lessThanEqual(glm::abs(from * axes), half));
    const Vec3 out(from.x, std::max(std::abs(from.y) - half.y, 0.f), from.z);
    return glm::dot(out, out) <= radius * radius;
}

std::optional<float> Collider::Placed::DistanceAlong(const Ray& ray) const
{
    const Vec3 from = ray.origin - middle;
    if (IsBox())
    {
        const Vec3 start = from * axes, way = ray.direction * axes;
        // Latest entry against earliest exit: entries at 2 and 3 with exits at 5 and 4 give a hit
        // at 3. Starting inside makes the entry negative, hence no hit.
        float enters = -INFINITY, leaves = INFINITY;
        for (int i = 0; i < 3; ++i)
            if (std::abs(way[i]) > 1e-8f)
            {
                const float a = (-half[i] - start[i]) / way[i], b = (half[i] - start[i]) / way[i];
                enters = std::max(enters, std::min(a, b));
                leaves = std::min(leaves, std::max(a, b));
            }
            else if (std::abs(start[i]) > half[i])
                return {};
        return enters >= 0 && enters <= leaves ? std::optional(enters) : std::nullopt;
    }

    if (Contains(ray.origin))
        return {};
    std::optional<float> nearest;
    const auto solve = [&](float a, float b, float c, bool isSide) { // a t² + 2 b t + c = 0
        const float root = b * b - a * c;
        if (a < 1e-8f || root < 0)
            return;
        // The nearer root: from 5 away towards radius 1, b is -5 and c is 24, so t is 4.
        const float t = (-b - std::sqrt(root)) / a;
        if (t >= 0 && (!isSide || std::abs(from.y + ray.direction.y * t) <= half.y) && (!nearest || t < *nearest))
            nearest = t;
    };
    const Vec2 flat(from.x, from.z), flatWay(ray.direction.x, ray.direction.z);
    solve(glm::dot(flatWay, flatWay), glm::dot(flat, flatWay), glm::dot(flat, flat) - radius * radius, true);
    for (const float end : {-half.y, half.y})
    {
        const Vec3 fromEnd = from - Vec3(0, end, 0);
        // The 1 stands for the squared length of the direction, so rays must come with unit
        // directions.
        solve(1, glm::dot(fromEnd, ray.direction), glm::dot(fromEnd, fromEnd) - radius * radius, false);
    }
    return nearest;
}
