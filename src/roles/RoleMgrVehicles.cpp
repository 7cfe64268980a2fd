// When ambulances and badly parked cars come.

#include "core/ResourceMgr.h"
#include "data/GlobalConfig.h"
#include "hospital/departments/PowerUpMgr.h"
#include "hospital/departments/StaffConfigDataMgr.h"
#include "patients/Patient.h"
#include "patients/cars/AwardCar.h"
#include "patients/casualty/Ambulance.h"
#include "patients/casualty/CasualtyMgr.h"
#include "patients/casualty/Stretcher.h"
#include "progression/HistoryMgr.h"
#include "roles/RoleMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "roles/points/PatientBirthCtrl.h"
#include "tutorial/GuideMgr.h"

namespace
{
int RowOf(RoleType vehicle)
{
    return StaffConfigDataMgr::GetInstance().GetStaffID(DepartmentType::Unkown, vehicle, 1, -1);
}

// The parent is set first because the position and turn after it are local: zeroed, they lay the
// load exactly on the carrier's origin, facing the same way.
void Load(RoleBase& load, RoleBase& carrier)
{
    load.Object().SetParent(&carrier.Object(), SceneObject::Keep::Local);
    load.Object().SetLocalPosition(Vec3(0));
    load.Object().SetLocalDegrees(Vec3(0));
}
} // namespace

// ---- Ambulances ---------------------------------------------------------------------------------------------------------------

bool RoleMgr::TryCreateAmbulance(int tick)
{
    // A call with tick 0 is not counted and brings no ambulance.
    if (tick == 0)
        return false;
    const float bonus =
        PowerUpMgr::GetInstance().GetDepartmentPowerUp(DepartmentType::Casualty, PowerUpType::AddCasualtyRoleSpeed);
    // The count goes up before the comparison and stays up when a later check fails, so once the
    // wait is over the next calls keep trying. If cooldown and bonus add up to 30, the 30th
    // counted call is the first to get past here.
    if (float(++CreateAmbulanceTime) < float(Config::GlobalConfig::getInstace().Emer_CD) + bonus)
        return false;
    // One ambulance whose cure is not finished holds back the next.
    for (const auto& [id, ambulance] : GetRoles(RoleType::Ambulance))
        if (!ambulance->GetRoleData()->IsCureFinish)
            return false;
    if (!CasualtyMgr::GetInstance().IsCanCasualty() || PatientCount() >= GetMaxPatientsCount())
        return false;
    // The wait starts anew as soon as true is given, whether or not CreateAmbulance then manages
    // to bring one.
    CreateAmbulanceTime = 0;
    return true;
}

Ambulance* RoleMgr::CreateAmbulance(bool isGuideAmbulance)
{
    if (!GameSceneEventTarget::GetInstance() || !CasualtyMgr::GetInstance().IsCanCasualty() || !DeskWithRoom())
        return nullptr; // no bed or no patient: no ambulance
    const RoleEventBehaviour* point = patientBirthCtrl().GetCarBirthEvent();
    if (isGuideAmbulance)
        point = GameSceneEventTarget::GetInstance()->GetRandomSceneEventPos(SceneEventType::AmbulanceParking);
    Ambulance* const ambulance = Bring<Ambulance>(RowOf(RoleType::Ambulance), RoleType::Ambulance, point);
    if (ambulance)
        ambulance->SetStretcher(&CreateStretcher(*ambulance));
    return ambulance;
}

// Builds from the inside out: the casualty is laid on the stretcher, then the stretcher in the
// ambulance. The parking point given to CreatePatient does not last, since Load puts the casualty
// at the stretcher's origin.
Stretcher& RoleMgr::CreateStretcher(Ambulance& ambulance)
{
    const int configId = RowOf(RoleType::Stretcher);
    const Ref<Stretcher> stretcher = Take<Stretcher>(configId, RoleType::Stretcher);
    const Ref<Patient> casualty =
        CreatePatient(GameSceneEventTarget::GetInstance()->GetRandomSceneEventPos(SceneEventType::StretcherParking), false);
    Load(*casualty, *stretcher);
    stretcher->Init(roleID++, configId, *casualty);
    Load(*stretcher, ambulance);
    Register(*stretcher, RoleType::Stretcher);
    stretcher->Object().SetActive(false);
    return *stretcher;
}

// ---- Badly parked cars --------------------------------------------------------------------------------------------------------

void RoleMgr::TryCreateAwardCar(bool forced)
{
    constexpr int CuresBeforeTheLesson = 8;
    const auto& rules = Config::GlobalConfig::getInstace();
    const int period = GuideMgr::GetInstance().IsGuideFinished(GuideType::ClickAwardCar) ? rules.Car_cd : CuresBeforeTheLesson;
    // A forced car skips both the limit and the count of cures. Before the lesson is finished the
    // period is 8, so totals of 8, 16 and 24 pass and 9 does not. Car_cd divides here and must not
    // be 0.
    if (forced || (GetAwardCarCount() < rules.Car_limit && HistoryMgr::GetInstance().GetTotalCurePatientsCount() % period == 0))
        CreateAwardCar();
}

AwardCar* RoleMgr::CreateAwardCar()
{
    if (const GameSceneEventTarget* const points = GameSceneEventTarget::GetInstance(); !points || !points->HaveParking())
        return nullptr;
    const RoleEventBehaviour* const point = patientBirthCtrl().GetCarBirthEvent();
    // The car is taken by its path and not by a configuration row, hence the -1 where Ambulance
    // passes a row.
    return Bring(Take<AwardCar>(ResourceMgr::GetInstance().GetCarPath()), -1, RoleType::AwardCar, *point);
}

AwardCar* RoleMgr::GetFirstAWardCar() const
{
    // The cast relies on nothing but an AwardCar being registered under this type. With no car
    // about, null stays null.
    return static_cast<AwardCar*>(GetFirstRoleByType(RoleType::AwardCar));
}
