// What a patient knows of its visit: the way through the hospital, the bill, the car.
#pragma once

#include "roles/RoleData.h"

namespace Config
{
struct PatientCell;
}

enum class PatientCarState : int
{
    GetOn,   // rides in its car
    GetDown, // on foot, its car stands parked
    Null     // has none
};

// How far it has come at the desk that its cursor stands on. Whoever is held up goes on from there, and is not billed again.
enum class CureProgress
{
    Queueing,
    Diagnosed,
    Treated
};

class PatientData : public RoleData
{
public:
    void Init(int configID, RoleBase& role) override;
    void InitData(); // the itinerary, for a walker or a driver as the car state says
    void CopyData(const PatientData& other);

    // ---- Changes of the itinerary. A room that is locked or has more than four waiting adds nothing ------------------------
    bool AddPharmacy();                   // at the cursor
    void AddWardOrRecovery(bool addNext); // even role ids sleep, odd ones train; at the cursor or right behind it
    void SetExitHospitalData();           // the cursor goes on to the way out, or to the car

    void AddPay(int amount);
    void ReturnParking(); // the place that it still holds, if any
    DepartmentType PatientDepartmentType() const { return BelongDepartmentType; }
    bool IsHidePatient() const; // the rare one of its department
    float GetCureTime() const;  // seconds
    float GetDoctorTalkTime() const;

    int payMoney = 0; // the bill, thrown as coins when the cure succeeds
    PatientCarState patientCarState = PatientCarState::Null;
    const Config::PatientCell* PatientCell = nullptr;
    bool IsHealing = false;                                     // it has been cured
    bool IsGuideRole = false;                                   // the one that the first lesson shows
    bool IsFirstGuideRole = false;                              // the first of its kind that the player meets
    bool TrashQuit = false;                                     // leaves unserved, for the litter
    DepartmentType WaitDepartmentType = DepartmentType::Unkown; // Unkown: it waits for its own
    CureProgress cureProgress = CureProgress::Queueing;
    Ref<RoleEventBehaviour> parking; // its own, until it drives off

private:
    bool AddAftercare(DepartmentType department, int position);
};
