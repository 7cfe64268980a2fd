/*
 * Helpers for visitors: whether one may come, how long it stays away, where it walks next and
 * which colliders it carries. The end of a cool-down is kept by the caller. Colliders on a named
 * child reuse that child if it exists, so a second call adds no second shape.
 */
#include "visitors/Visitor.h"

#include "core/CSUtils.h"
#include "engine/animation/Model.h"
#include "hospital/departments/DepartmentMgr.h"
#include "progression/HistoryMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "tutorial/GuideMgr.h"

namespace
{
SceneObject& ChildOf(RoleBase& visitor, const char* name)
{
    if (SceneObject* const child = visitor.Object().Find(name))
        return *child;
    SceneObject& child = World::Create(name);
    child.SetParent(&visitor.Object(), SceneObject::Keep::Local);
    child.SetLayer(visitor.Object().GetLayer());
    return child;
}
} // namespace

bool Visitor::IsHospitalRipe(int departments, int cures)
{
    return !GuideMgr::GetInstance().IsGuide() &&
           DepartmentMgr::GetInstance().GetAllTpyesUnlockedDepartmentCount() >= departments &&
           HistoryMgr::GetInstance().GetTotalCurePatientsCount() >= cures;
}

bool Visitor::IsCoolingDown(Ticks end)
{
    // The end moment itself still counts as cooling down.
    return end > 0 && end >= Clock::Now();
}

void Visitor::StartCoolDown(Ticks& end, int seconds)
{
    if (!IsCoolingDown(end))
        end = Clock::Now() + seconds * TicksPerSecond;
}

RoleEventBehaviour& Visitor::RandomWanderPoint()
{
    static const std::vector WanderEventType = {SceneEventType::Trash, SceneEventType::PublicSit, SceneEventType::stroll};
    return *Ref(
        GameSceneEventTarget::GetInstance()->GetRandomSceneEventPos(CSUtils::RandomArrayItem(WanderEventType), nullptr, true));
}

Collider& Visitor::AddSense(RoleBase& visitor, const char* child, float radius, std::function<void(RoleBase&)> met)
{
    Collider& sphere = (child ? ChildOf(visitor, child) : visitor.Object()).GetOrAdd<Collider>();
    sphere.SetSphere(Collider::Role::Volume, Vec3(0), radius);
    sphere.SetEnabled(true);
    sphere.onEnter = Owned(visitor.Life(),
        [met = std::move(met)](SceneObject& other)
        {
            // Whatever has no RoleBase may enter the sphere unnoticed.
            if (RoleBase* const role = other.Get<RoleBase>())
                met(*role);
        });
    return sphere;
}

void Visitor::AddTapShape(RoleBase& visitor)
{
    constexpr float Radius = 0.45f; // at the scale of its model
    const Model& model = *Ref(visitor.Object().GetBelow<Model>());
    // The shape is a child of the visitor and inherits its scale, so only a model on a separate
    // object adds a scale of its own.
    const float scale = &model.Object() == &visitor.Object() ? 1 : model.Object().LocalScale().y;
    const float height = model.Bounds().Max().y * scale;
    SceneObject& shape = ChildOf(visitor, "clickObj");
    shape.SetLayer(Layers::Named("Visitor"));
    // A model with its top at 2 and scale 0.5 gives height 1, radius 0.225 and length 1.225 round
    // a middle at 0.5, so the capsule reaches a little past both ends.
    shape.GetOrAdd<Collider>().SetCapsule(Collider::Role::Target, {0, height / 2, 0}, Radius * scale, height + Radius * scale);
}
