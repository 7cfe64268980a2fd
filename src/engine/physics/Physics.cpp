/*
 * Answers questions about colliders from the world form that each one keeps in its Placed. The
 * setters only write local values; Placed::Refresh works out the world form when a question comes.
 * Awake colliders stand in Placed::all, which Cast walks.
 */
#include "engine/physics/Placed.h"

#include <algorithm>

static const NamedComponent<Collider> named("Collider");

Collider::Collider() : placed(std::make_unique<Placed>(*this)) {}
Collider::~Collider() = default;

void Collider::Describe(Fields<Collider>& fields)
{
    fields("shape", &Collider::shape)("role", &Collider::role)("centre", &Collider::centre)("size", &Collider::size);
    fields("radius", &Collider::radius)("height", &Collider::height)("enabled", &Collider::enabled);
}

// Needs no mark of its own: Refresh compares the whole form with its copy and finds the change.
void Collider::SetBox(Role newRole, Vec3 newCentre, Vec3 newSize)
{
    shape = Shape::Box;
    role = newRole;
    centre = newCentre;
    size = newSize;
}

void Collider::SetSphere(Role newRole, Vec3 newCentre, float newRadius)
{
    shape = Shape::Sphere;
    role = newRole;
    centre = newCentre;
    radius = newRadius;
}

void Collider::SetCapsule(Role newRole, Vec3 newCentre, float newRadius, float newHeight)
{
    shape = Shape::Capsule;
    role = newRole;
    centre = newCentre;
    radius = newRadius;
    height = newHeight;
}

void Collider::SetEnabled(bool isOn)
{
    // A disabled collider stays in Placed::all, which is why CastAt has to ask for enabled.
    enabled = isOn;
    placed->hasChanged = true;
    if (!enabled)
        placed->LeaveAll();
}

void Collider::OnEnable()
{
    // Refresh would not set this when neither place nor form has changed since the last time.
    placed->hasChanged = true;
    Placed::all.push_back(placed.get());
}

void Collider::OnDisable()
{
    // The list holds plain pointers to what the collider owns, so none may stay behind.
    std::erase(Placed::all, placed.get());
    placed->LeaveAll();
}

bool Collider::Contains(Vec3 worldPoint) const
{
    placed->Refresh();
    return placed->Contains(worldPoint);
}

Vec3 Collider::NearestPoint(Vec3 worldPoint) const
{
    placed->Refresh();
    // For a sphere of radius 1 at the origin, (2, 2, 0) gives (1, 1, 0), a corner of the bounds
    // and not a point on the sphere.
    return glm::clamp(worldPoint, placed->low, placed->high);
}

Box Collider::WorldBounds() const
{
    placed->Refresh();
    return {(placed->low + placed->high) / 2.f, placed->high - placed->low};
}

Physics::Hit Physics::CastAt(const Ray& ray, const Collider& collider, float length)
{
    if (!collider.enabled || !collider.IsActive())
        return {};
    collider.placed->Refresh();
    const std::optional<float> distance = collider.placed->DistanceAlong(ray);
    if (!distance || *distance > length)
        return {};
    return {&collider.Object(), &collider.placed->collider, ray.origin + ray.direction * *distance, *distance};
}

Physics::Hit Physics::Cast(const Ray& ray, LayerMask layers, float length)
{
    Hit nearest;
    // Each hit shortens the reach for the rest: with 5, 3 and 8, the 8 is refused. At equal
    // distance the later one in the list wins.
    for (const Collider::Placed* each : Collider::Placed::all)
        if (layers & Layers::MaskOf(each->collider.Object().GetLayer()))
            if (const Hit hit = CastAt(ray, each->collider, nearest ? nearest.distance : length))
                nearest = hit;
    return nearest;
}
