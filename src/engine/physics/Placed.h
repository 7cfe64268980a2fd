// A collider where it stands in the world, and who is in it or what it is in.
#pragma once

#include "engine/physics/Physics.h"

#include <optional>

struct Collider::Placed
{
    explicit Placed(Collider& collider) : collider(collider) {}

    // Brings what follows up to the object's place and the collider's form.
    void Refresh();
    bool IsBox() const { return form.shape == Shape::Box; }
    bool Contains(Vec3 point) const;
    std::optional<float> DistanceAlong(const Ray& ray) const; // none: missed, or the ray starts inside

    Collider& collider;
    uint32_t placeVersion = 0;
    ColliderForm form;
    Vec3 middle{0}, half{0}; // a round shape reaches half.y up and down from its middle, and its radius from there
    float radius = 0;
    Vec3 low{0}, high{0}; // upright bounds
    // ---- who meets whom: see Triggers.cpp -----------------------------------------------------------------------------
    static std::vector<Placed*> all; // that are on active objects
    struct Contact
    {
        Placed* other;
        bool isTold = false; // only who heard of the entry hears of the exit
    };
    void LeaveAll();
    std::vector<Contact> contacts;
    bool hasChanged = true;

    glm::mat3 axes{1}; // of a box alone
};
