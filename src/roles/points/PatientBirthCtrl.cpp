/*
 * Picks birth points, on foot or by car, out of the lists that GameSceneEventTarget holds. Init
 * sorts these shared lists in place by distance to the reception, and FindHidden then walks them
 * with a separate cursor for each kind. Without Init points are still found, in whatever order the
 * lists have.
 */
#include "roles/points/PatientBirthCtrl.h"

#include "core/CSUtils.h"
#include "engine/render/Camera.h"
#include "roles/points/GameSceneEventTarget.h"

namespace
{
constexpr int OneByCarIn = 3;

GameSceneEventTarget::Points* Places(SceneEventType kind)
{
    GameSceneEventTarget* const places = GameSceneEventTarget::GetInstance();
    return places ? places->GetSceneEventPos(kind) : nullptr;
}

// The first from the cursor on that nobody sees, else the last one tried.
RoleEventBehaviour* FindHidden(SceneEventType kind, size_t& cursor, bool moveOn)
{
    const auto* const points = Places(kind);
    RoleEventBehaviour* point = nullptr;
    for (size_t tries = 0; points && tries < points->size(); ++tries)
    {
        // Checked at each try, since the cursor may stand past the end: after the last point, or
        // when Clear has emptied the lists but left the cursors.
        if (cursor >= points->size())
            cursor = 0;
        point = (*points)[cursor].Get();
        const bool hidden = !Camera::Main() || !CSUtils::CameraCanLookPos(point->Pos());
        if (moveOn || !hidden)
            ++cursor;
        if (hidden)
            break;
    }
    return point;
}
} // namespace

void PatientBirthCtrl::Init()
{
    const GameSceneEventTarget* const places = GameSceneEventTarget::GetInstance();
    const RoleEventBehaviour* const reception = places ? places->GetTalkDepartmentEvent(DepartmentType::Reception) : nullptr;
    // While no reception is found, sorted stays false, so a later call can still do the work.
    if (sorted || !reception)
        return;
    sorted = true;
    for (const SceneEventType kind : {SceneEventType::birth, SceneEventType::carBirth})
        if (auto* const points = Places(kind))
            std::ranges::stable_sort(
                *points, {}, [=](const auto& point) { return glm::distance(point->Pos(), reception->Pos()); });
}

void PatientBirthCtrl::Clear()
{
    for (const SceneEventType kind : {SceneEventType::birth, SceneEventType::carBirth})
        if (auto* const points = Places(kind))
            points->clear();
    sorted = false;
}

RoleEventBehaviour* PatientBirthCtrl::GetBirthEventBehaviour()
{
    const GameSceneEventTarget* const places = GameSceneEventTarget::GetInstance();
    // The count goes up first and for everyone, so a full car park costs the turn: if the third
    // patient has to walk, the next chance for a car is the sixth.
    return ++creatNum % OneByCarIn == 0 && places && places->HaveParking() ? GetCarBirthEvent() : GetPatientBirthEvent();
}

RoleEventBehaviour* PatientBirthCtrl::GetPatientBirthEvent()
{
    return FindHidden(SceneEventType::birth, patientBirthIndex, true);
}

RoleEventBehaviour* PatientBirthCtrl::GetCarBirthEvent()
{
    return FindHidden(SceneEventType::carBirth, carBirthIndex, false);
}
