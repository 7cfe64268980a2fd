/*
 * Keeps the beds of the emergency room in two containers: a bed is either in the free list or a
 * key of the map of running treatments, whose record joins it with its patient and later its
 * nurse. Reserving a bed makes the record, and the calls that follow move its state on from
 * WaitCasualty to CureFinsh. They search the records for the patient, nurse or state they need,
 * and change nothing when none fits. The record goes when the patient gives the bed back.
 */
#include "patients/casualty/CasualtyMgr.h"

#include "core/GameEvent.h"
#include "hospital/departments/DepartmentMgr.h"
#include "patients/Patient.h"
#include "roles/RoleMgr.h"
#include "staff/Nurse.h"

#include <algorithm>

void CasualtyMgr::AddRoleEventBehaviour(RoleEventBehaviour& bed)
{
    // A point of another kind is reported and left out, so the free list holds beds for cures
    // only.
    if (bed.GetSceneEventType() == SceneEventType::CasualtyCure)
        CureEventBehaviours.emplace_back(bed);
    else
        Errors::Report(NameOf(bed.GetSceneEventType()));
}

RoleEventBehaviour* CasualtyMgr::FirstFreeBed() const
{
    // A bed in the free list can still refuse use, so a list that is not empty does not yet mean a
    // free bed.
    const auto found = std::ranges::find_if(CureEventBehaviours, [](const auto& bed) { return bed->IsCanUseEvent(); });
    return found == CureEventBehaviours.end() ? nullptr : found->Get();
}

bool CasualtyMgr::IsCanCasualty() const
{
    return DepartmentMgr::GetInstance().IsDepartmentUnlock(DepartmentType::Casualty) && IsHaveCanUseCureEventBehaviours();
}

std::vector<Holding> CasualtyMgr::Holdings() const
{
    std::vector<Holding> all;
    for (const auto& [bed, cure] : UseingCureEventBehaviours)
        all.push_back({bed, cure.Patient->GetID()});
    return all;
}

RoleEventBehaviour* CasualtyMgr::BedWhere(const std::function<bool(const CasualtyCureInfo&)>& holds) const
{
    for (const auto& [bed, cure] : UseingCureEventBehaviours)
        if (holds(cure))
            return bed;
    return nullptr;
}

CasualtyMgr::CasualtyCureInfo* CasualtyMgr::Of(const Nurse& nurse)
{
    // Without a match BedWhere gives nullptr, and as no record has that key, Find comes back empty
    // too.
    return UseingCureEventBehaviours.Find(BedWhere([&](const auto& cure) { return cure.Nurse == &nurse; }));
}

CasualtyMgr::CasualtyCureInfo* CasualtyMgr::Of(const Patient& patient)
{
    return UseingCureEventBehaviours.Find(BedWhere([&](const auto& cure) { return cure.Patient == &patient; }));
}

// ---- One treatment ------------------------------------------------------------------------------------------------------------

RoleEventBehaviour* CasualtyMgr::GetCasualtyCureEvent(Patient& patient)
{
    // This makes the same search as FirstFreeBed, so the bed taken below is not null.
    if (!IsCanCasualty())
        return nullptr;
    RoleEventBehaviour* const bed = FirstFreeBed();
    std::erase(CureEventBehaviours, bed);
    // The record starts in WaitCasualty without a nurse, so StartCure passes it over until
    // SetPatientWaitNurse is called.
    UseingCureEventBehaviours.Set(bed, {.Patient = patient, .CasualtyCure = bed});
    RoleMgr::GetInstance().DepartmentQueueCallNurseOrDoctor(DepartmentType::Casualty, -1);
    return bed;
}

void CasualtyMgr::SetPatientWaitNurse(const Patient& patient)
{
    if (CasualtyCureInfo* const cure = Of(patient))
        cure->state = CasualtyCureState::WaitNurse;
}

bool CasualtyMgr::IsHaveWaitNurse() const
{
    return BedWhere([](const auto& cure) { return cure.state == CasualtyCureState::WaitNurse; });
}

void CasualtyMgr::StartCure(Nurse& nurse)
{
    const auto waits = [](const auto& cure) { return cure.state == CasualtyCureState::WaitNurse && !cure.Nurse; };
    if (CasualtyCureInfo* const cure = UseingCureEventBehaviours.Find(BedWhere(waits)))
    {
        cure->Nurse = nurse;
        cure->state = CasualtyCureState::WaitCure;
    }
}

bool CasualtyMgr::NurseHavePatient(const Nurse& nurse) const
{
    return BedWhere([&](const auto& cure) { return cure.Nurse == &nurse; });
}

RoleEventBehaviour* CasualtyMgr::GerNurseCureEvent(const Nurse& nurse)
{
    CasualtyCureInfo* const cure = Of(nurse);
    if (!cure)
        return nullptr;
    // The state changes as soon as she asks for the bed; before that NurseCureTremble sends
    // nothing.
    cure->state = CasualtyCureState::CureIng;
    return cure->CasualtyCure.Get();
}

void CasualtyMgr::NurseCureTremble(const Nurse& nurse, CasualtyCureType type)
{
    if (const CasualtyCureInfo* const cure = Of(nurse); cure && cure->state == CasualtyCureState::CureIng)
        Send<GameEvent::CasualtyCureICD>(cure->Patient.Get(), type);
}

void CasualtyMgr::NurseCureFinish(const Nurse& nurse)
{
    CasualtyCureInfo* const cure = Of(nurse);
    if (!cure)
        return;
    cure->state = CasualtyCureState::CureFinsh;
    // The patient's handler erases the record during this call, so cure must not be used after it.
    Send<GameEvent::CasualtyCureFinish>(cure->Patient.Get(), cure->CasualtyCure.Get()); // the patient removes the record
}

void CasualtyMgr::RecycleCasualtyCureEvent(const Patient& patient)
{
    // The bed is copied into the free list before its record is removed, because cure points into
    // that record. A second call for the same patient finds nothing and cannot list the bed twice.
    if (const CasualtyCureInfo* const cure = Of(patient))
        UseingCureEventBehaviours.Remove(CureEventBehaviours.emplace_back(cure->CasualtyCure).Get());
}
