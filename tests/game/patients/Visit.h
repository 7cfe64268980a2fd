// The running game with an eye on its patients: one of a chosen ailment comes, and is followed until it has left.
#pragma once

#include "game/PlayedGame.h"

#include "core/GameEvent.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "patients/Patient.h"
#include "patients/PatientAI.h"
#include "patients/Points.h"
#include "progression/HistoryMgr.h"
#include "roles/RoleMgr.h"
#include "staff/cleaners/Cleaner.h"

#include <algorithm>

// CosPlay stands first. Tests also pick from this list by index, as in i % 5.
inline constexpr DepartmentType Clinics[]{
    DepartmentType::CosPlay, DepartmentType::BigHead, DepartmentType::Poor, DepartmentType::Frog, DepartmentType::Zombie};

// Listens to the event bus from construction on. Cures and coins pile up in order of arrival until
// a test clears them, so a test with several cases has to clear them between.
class Visit : public PlayedGame, public Living
{
protected:
    struct Cure
    {
        DepartmentType clinic;
        CureResultType result;
    };

    Visit()
    {
        EventBus::Register(GameEvent::CurePatient, this, &Visit::OnCure);
        EventBus::Register(GameEvent::GetCureReward, this, &Visit::OnCoin);
        EventBus::Register(GameEvent::CreatePatient, this, &Visit::OnArrival);
    }

    static std::string StateOf(const Patient& patient) { return patient.GetPatientAI().RootState().CurrentPath(); }
    // Matches any part of the path, so a short name also fits longer ones that contain it. Null
    // counts as not being in the state, which lets Only() be passed unchecked.
    static bool IsIn(const Patient* patient, std::string_view state)
    {
        return patient && StateOf(*patient).find(state) != std::string::npos;
    }
    // A list of its own, so that recycling a patient does not disturb a loop over it.
    static std::vector<Patient*> Patients()
    {
        std::vector<Patient*> all;
        for (const auto& [id, role] : RoleMgr::GetInstance().GetRoles(RoleType::Patient))
            all.push_back(static_cast<Patient*>(role.Get()));
        return all;
    }
    static DepartmentType ClinicOf(const Patient& patient) // also of one who looks healthy again
    {
        for (const auto& point : patient.GetPatientData().RoleEventBehaviourList)
            if (std::ranges::count(Clinics, point->GetDepartmentType()))
                return point->GetDepartmentType();
        return DepartmentType::Unkown;
    }

    static Patient& Come(DepartmentType clinic, bool byCar = false)
    {
        auto& desks = *Points().GetSceneEventPos(SceneEventType::talk);
        // Moves the clinic's desks to the front of the shared list itself, so that the new patient
        // is sent there. The order stays for later arrivals until the next call.
        std::ranges::stable_partition(desks, [=](const auto& desk) { return desk->GetDepartmentType() == clinic; });
        const Ref<Patient> patient = RoleMgr::GetInstance().CreatePatient(
            byCar ? Points().GetCarBirthEventBehaviour() : Points().GetBirthEventBehaviour(), byCar);
        patient->StartAI();
        return *patient;
    }

    static Patient* Only() { return static_cast<Patient*>(FindRole(RoleType::Patient)); } // under whatever looks
    bool PlayUntilIn(std::string_view state, float seconds = 200)
    {
        // Asks for the patient on every poll, because a cure can put another one in its place.
        return PlayUntil([=] { return IsIn(Only(), state); }, seconds);
    }
    static void Repair(DepartmentType clinic)
    {
        // There must be a cleaner in the scene, as the pointer is dereferenced.
        DepartmentDataMgr::GetInstance().DepartmentDeviceFix(clinic, *static_cast<Cleaner*>(FindRole(RoleType::Cleaners)));
    }
    static void PretendCures(int count) // at the first clinic, whose machine has had its first breakdown
    {
        // Sets the count of cures, while the next line adds to the breakdowns: after three calls
        // with 1 there is one cure and three breakdowns.
        HistoryMgr::GetInstance().GetHistoryData().departCure->Set(DepartmentType::CosPlay, count);
        HistoryMgr::GetInstance().AddHistoryCount(HistoryType::EquipmentError, 1);
    }
    bool PlayUntilAllHaveLeft(float seconds = 400)
    {
        return PlayUntil([] { return Patients().empty(); }, seconds);
    }

    // Set to false before Start() where the hospital's own stream of patients is wanted.
    bool turnsAwayUninvited = true;
    std::vector<Cure> cures;
    std::vector<int> coins;

private:
    void OnCure(const Payload& payload)
    {
        // Copies the clinic and the result at once, as the patient may be recycled afterwards.
        cures.push_back({payload.Object<Patient>(0)->GetPatientData().BelongDepartmentType, *payload.Get<CureResultType>(1)});
    }
    void OnCoin(const Payload& payload) { coins.push_back(payload.Get(0, 0)); }
    void OnArrival(const Payload&)
    {
        if (turnsAwayUninvited)
            std::ranges::max(Patients(), {}, &Patient::GetID)->Recycle();
    }
};
