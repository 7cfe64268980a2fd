// Who stands in a doorway, and what lies under a finger. Nothing here blocks or falls.
#pragma once

#include "base/NamedEnum.h"
#include "engine/objects/SceneObject.h"

#include <functional>
#include <memory>

#define COLLIDER_SHAPES(X) X(Box, 0) X(Sphere, 1) X(Capsule, 2) // a capsule stands upright
NAMED_ENUM(ColliderShape, COLLIDER_SHAPES)
#undef COLLIDER_SHAPES
#define COLLIDER_ROLES(X) X(Body, 0) X(Volume, 1) X(Target, 2) // bodies enter volumes; targets are only hit by rays
NAMED_ENUM(ColliderRole, COLLIDER_ROLES)
#undef COLLIDER_ROLES

// Local, and taken at its object's scale. May be written at any time.
struct ColliderForm
{
    ColliderShape shape = ColliderShape::Box;
    ColliderRole role = ColliderRole::Target;
    Vec3 centre{0}, size{1}; // of a box
    float radius = 0.5f, height = 1;
    bool operator==(const ColliderForm&) const = default;
};

// Rays hit them all, flat ones too, but none that they start in.
class Collider : public Component, public ColliderForm
{
public:
    using Shape = ColliderShape;
    using Role = ColliderRole;

    void SetBox(Role newRole, Vec3 newCentre, Vec3 newSize);
    void SetSphere(Role newRole, Vec3 newCentre, float newRadius);
    void SetCapsule(Role newRole, Vec3 newCentre, float newRadius, float newHeight);
    void SetEnabled(bool enabled); // off and on again: a volume reports again who stands inside
    bool IsEnabled() const { return enabled; }

    // Besides the hooks of both objects: told of the body's or the volume's object. Entries are told after the agents' steps,
    // exits there as well, or at once when either side is switched off, pooled or destroyed.
    std::function<void(SceneObject&other)> onEnter, onExit;

    bool Contains(Vec3 worldPoint) const;
    Vec3 NearestPoint(Vec3 worldPoint) const; // of its upright bounds
    Box WorldBounds() const;                  // upright

    Collider();
    ~Collider() override;
    static void Describe(Fields<Collider>& fields);
    void OnEnable() override;
    void OnDisable() override;

    struct Placed; // see Placed.h
private:
    friend class Physics;
    std::unique_ptr<Placed> placed;
    bool enabled = true;
};

class Physics
{
public:
    struct Hit
    {
        SceneObject* object = nullptr; // none: nothing was hit
        Collider* collider = nullptr;
        Vec3 point{0};
        float distance = 0;
        explicit operator bool() const { return object; }
    };
    static constexpr float Endless = 1e9f;
    static Hit Cast(const Ray& ray, LayerMask layers = Layers::All, float length = Endless); // the nearest
    static Hit CastAt(const Ray& ray, const Collider& collider, float length = Endless);     // that one alone
    static void UpdateTriggers();                                                            // called by the frame alone
};
