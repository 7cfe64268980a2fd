#include "visitors/Visitor.h"

#include "core/CSUtils.h"
#include "hospital/departments/DepartmentMgr.h"
#include "progression/HistoryMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "tutorial/GuideMgr.h"

bool Visitor::IsHospitalRipe(int departments, int cures)
{
    return !GuideMgr::GetInstance().IsGuide() &&
           DepartmentMgr::GetInstance().GetAllTpyesUnlockedDepartmentCount() >= departments &&
           HistoryMgr::GetInstance().GetTotalCurePatientsCount() >= cures;
}

bool Visitor::IsCoolingDown(Ticks end)
{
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
    SceneObject* holder = child ? visitor.Object().Find(child) : &visitor.Object();
    if (!holder)
    {
        holder = &World::Create(child);
        holder->SetParent(&visitor.Object(), SceneObject::Keep::Local);
        holder->SetLayer(visitor.Object().GetLayer());
    }
    Collider& sphere = holder->GetOrAdd<Collider>();
    sphere.SetSphere(Collider::Role::Volume, Vec3(0), radius);
    sphere.SetEnabled(true);
    sphere.onEnter = Owned(visitor.Life(),
        [met = std::move(met)](SceneObject& other)
        {
            if (RoleBase* const role = other.Get<RoleBase>())
                met(*role);
        });
    return sphere;
}
