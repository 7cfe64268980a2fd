#include "roles/points/PatientBirthCtrl.h"

#include "core/CSUtils.h"

namespace
{
using Points = GameSceneEventTarget::Points;

Points SortedByDistance(Points* points, Vec3 from)
{
    if (!points)
        return {};
    std::ranges::stable_sort(*points, {}, [from](const auto& point) { return glm::distance(point->Pos(), from); });
    return *points;
}

// The first from the cursor on that the player does not see, else the last one tried.
RoleEventBehaviour* NextUnseen(const Points& points, size_t& cursor, bool staysOnIt)
{
    RoleEventBehaviour* point = nullptr;
    for (size_t tries = 0; tries < points.size(); ++tries)
    {
        cursor %= points.size();
        point = points[cursor++].Get();
        if (!CSUtils::CameraCanLookPos(point->Pos()))
        {
            cursor -= staysOnIt;
            break;
        }
    }
    return point;
}
} // namespace

void PatientBirthCtrl::Init()
{
    if (!PatientBirthEventBehaviour.empty())
        return;
    GameSceneEventTarget& registry = *GameSceneEventTarget::GetInstance();
    const Points& desks = *registry.GetSceneEventPos(SceneEventType::talk);
    const auto reception =
        std::ranges::find_if(desks, [](const auto& desk) { return desk->GetDepartmentType() == DepartmentType::Reception; });
    const Vec3 from = reception != desks.end() ? (*reception)->Pos() : Vec3(0);
    PatientBirthEventBehaviour = SortedByDistance(registry.GetSceneEventPos(SceneEventType::birth), from);
    CarBirthEventBehaviour = SortedByDistance(registry.GetSceneEventPos(SceneEventType::carBirth), from);
}

RoleEventBehaviour* PatientBirthCtrl::GetBirthEventBehaviour()
{
    const bool drives = ++creatNum % 3 == 0 && GameSceneEventTarget::GetInstance()->HaveParking();
    return drives ? GetCarBirthEvent() : GetPatientBirthEvent();
}

RoleEventBehaviour* PatientBirthCtrl::GetPatientBirthEvent()
{
    return NextUnseen(PatientBirthEventBehaviour, m_patientBirthIndex, false);
}

RoleEventBehaviour* PatientBirthCtrl::GetCarBirthEvent()
{
    return NextUnseen(CarBirthEventBehaviour, m_carBirthIndex, true);
}

void PatientBirthCtrl::Clear()
{
    PatientBirthEventBehaviour.clear();
    CarBirthEventBehaviour.clear();
}
