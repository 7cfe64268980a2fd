// Who stands in a doorway, and what lies under a finger. Nothing here blocks or falls.
#pragma once

#include "engine/objects/SceneObject.h"

#include <functional>
#include <vector>

// Shapes are local and take their object's scale. Rays hit them all, flat ones too, but none that they start in.
class Collider : public Component
{
public:
    enum class Shape { Box, Sphere, Capsule }; // a capsule stands upright
    enum class Role { Body, Volume, Target };  // bodies enter volumes; targets are only hit by rays

    Shape shape = Shape::Box;
    Role role = Role::Target;
    Vec3 centre{0}, size{1}; // of a box
    float radius = 0.5f, height = 1;

    void SetBox(Role newRole, Vec3 newCentre, Vec3 newSize);
    void SetSphere(Role newRole, Vec3 newCentre, float newRadius);
    void SetCapsule(Role newRole, Vec3 newCentre, float newRadius, float newHeight);
    void SetEnabled(bool enabled); // off and on again: a volume reports again who stands inside
    bool IsEnabled() const { return enabled; }

    // Besides the hooks of both objects: told of the body's or the volume's object.
    std::function<void(SceneObject& other)> onEnter, onExit;

    bool Contains(Vec3 worldPoint) const;
    Vec3 NearestPoint(Vec3 worldPoint) const; // of its upright bounds
    Box WorldBounds() const;                  // upright

    Collider();
    ~Collider() override;
    void OnEnable() override;
    void OnDisable() override;
    void CopyFrom(const Component& original, const CloneMap& copies) override;

private:
    friend class Physics;
    bool enabled = true;
    std::vector<Ref<Collider>> inside; // who is in this volume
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
    static void UpdateTriggers(); // called by the frame alone
};
