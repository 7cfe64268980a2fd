/*
 * Keeps a patient's itinerary, bill and parking place. InitData lays out the stops, and a cursor,
 * index, walks along them; aftercare is inserted at or right behind the cursor, and
 * SetExitHospitalData skips forward to the way out. The car state must be set before InitData,
 * which chooses the route by it.
 */
#include "patients/PatientData.h"

#include "core/CSUtils.h"
#include "data/PatientConfig.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "patients/Points.h"
#include "roles/RoleBase.h"

namespace
{
constexpr int LongestAftercareQueue = 4; // that a cured patient still joins
} // namespace

void PatientData::Init(int configID, RoleBase& role)
{
    RoleData::Init(configID, role);
    PatientCell = Config::PatientConfig::getInstace().getCell(configID);
    if (!PatientCell)
        throw std::invalid_argument("no patient has the id " + std::to_string(configID));
    SetRoleType(RoleType::Patient);
    BelongDepartmentType = DepartmentType(PatientCell->type);
    SetRoleSex(RoleSex(PatientCell->sexType));
    payMoney = 0;
    IsHealing = IsGuideRole = IsFirstGuideRole = TrashQuit = false;
    WaitDepartmentType = DepartmentType::Unkown;
    cureProgress = CureProgress::Queueing;
    // Forgets the place without giving it back; that is the work of ReturnParking.
    parking = nullptr;
}

void PatientData::InitData()
{
    const auto add = [this](RoleEventBehaviour* point)
    {
        if (point)
            RoleEventBehaviourList.emplace_back(point);
    };
    // A driver gets parking, reception, desk, parking, car exit and carRecycle; a walker gets
    // reception, desk and recycle. Points that do not exist are left out, so positions in the list
    // are not fixed.
    const bool drives = patientCarState == PatientCarState::GetOn;
    parking = drives ? Points().GetUseParking() : nullptr;
    add(parking.Get());
    add(Points().GetReceptionEventBehaviour());
    add(Points().GetTalkDepartmentEvent(BelongDepartmentType));
    add(parking.Get());
    if (drives)
        add(Points().GetRandomSceneEventPos(SceneEventType::carExit));
    add(Points().GetRandomSceneEventPos(drives ? SceneEventType::carRecycle : SceneEventType::recycle));
}

void PatientData::CopyData(const PatientData& other)
{
    IsHealing = other.IsHealing;
    payMoney = other.payMoney;
    patientCarState = other.patientCarState;
    parking = other.parking;
    RoleEventBehaviourList = other.RoleEventBehaviourList;
    // The cursor means something only together with the list copied above.
    index = other.index;
}

bool PatientData::AddAftercare(DepartmentType department, int position)
{
    RoleEventBehaviour* const desk = Points().GetTalkDepartmentEvent(department);
    if (!desk || !DepartmentMgr::GetInstance().IsDepartmentUnlock(department) ||
        Points().QueueLength(department, -1) > LongestAftercareQueue)
        return false;
    // The cursor itself stays, so a desk inserted at it becomes the current stop and the old one
    // follows.
    RoleEventBehaviourList.emplace(RoleEventBehaviourList.begin() + position, desk);
    return true;
}

bool PatientData::AddPharmacy()
{
    return AddAftercare(DepartmentType::Pharmacy, index);
}

void PatientData::AddWardOrRecovery(bool addNext)
{
    // addNext counts as 0 or 1. Id 6 gets the ward and id 7 recovery; if that room refuses, the
    // other is not tried.
    AddAftercare(roleBase->GetID() % 2 == 0 ? DepartmentType::Ward : DepartmentType::Recovery, index + addNext);
}

void PatientData::SetExitHospitalData()
{
    const auto wayOut = patientCarState == PatientCarState::Null ? SceneEventType::recycle : SceneEventType::carParking;
    // Searches forward only and stops at the last point if there is no match. A driver at its desk
    // stops at the second parking entry, where its car stands.
    while (GetCurrent()->GetSceneEventType() != wayOut && !IsEnd())
        GetNext();
    cureProgress = CureProgress::Queueing;
}

void PatientData::AddPay(int amount)
{
    // A sum too large for an int stays at the limit instead of wrapping round to a negative bill.
    payMoney = CSUtils::AddSaturated(payMoney, amount);
}

void PatientData::ReturnParking()
{
    // Clears the field first, so a second call gives nothing back.
    if (const auto place = std::exchange(parking, nullptr))
        Points().RecycleParking(place.Get());
}

bool PatientData::IsHidePatient() const
{
    return PatientCell && PatientCell->hide == 1;
}

float PatientData::GetCureTime() const
{
    return DepartmentDataMgr::GetInstance().GetDepartmentCureTime(BelongDepartmentType);
}

float PatientData::GetDoctorTalkTime() const
{
    return DepartmentDataMgr::GetInstance().GetDepartmentTalkTime(BelongDepartmentType);
}
