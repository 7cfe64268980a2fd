// Which of the things that happen in the hospital bring a mission of the day or of the week on.

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "data/StaffConfig.h"
#include "patients/Patient.h"
#include "progression/missions/MissionsMgr.h"
#include "progression/rewards/RewardPages.h"

using Kind = MissionsSubType;

void MissionsMgr::RegisterEvents()
{
    using enum GameEvent;
    using Mgr = MissionsMgr;
    // Binds this object once, so that the table below needs no more than an event and its handler
    // on a line.
    const auto listen = [this](GameEvent event, void (Mgr::*method)(const Payload&)) { EventBus::Register(event, this, method); };
    listen(CurePatient, &Mgr::OnCurePatient);
    listen(RecruitRole, &Mgr::OnRecruitRole);
    listen(StaffUpdate, &Mgr::OnStaffUpdate);
    listen(PromotePatient, &Mgr::CountOne<Kind::PromotePatient>);
    listen(GoldChanged, &Mgr::OnGoldChanged);
    listen(GetCureReward, &Mgr::OnGetCureReward);
    listen(DiamondChanged, &Mgr::OnDiamondChanged);
    listen(UnlockDepartment, &Mgr::CountOne<Kind::UnlockDepart>);
    listen(DepartmentUpdate, &Mgr::OnDepartmentUpdate);
    listen(DailySignIn, &Mgr::CountOne<Kind::SignIn>);
    listen(SlotOnce, &Mgr::CountOne<Kind::Slot>);
    listen(PlayVideoComplete, &Mgr::CountOne<Kind::WatchAd>);
    listen(ProcessGameEvent, &Mgr::CountOne<Kind::FinishEvent>);
    listen(GetRewardFinish, &Mgr::OnGetRewardFinish);
    listen(CleanTrash, &Mgr::CountOne<Kind::CleanTrash>);
    listen(DepartmentDeviceError, &Mgr::CountOne<Kind::FixEquipment>); // the breakdown counts, its repair does not
    listen(WardFinish, &Mgr::CountOne<Kind::WardRoomPatient>);
    listen(RecoveryFinish, &Mgr::CountOne<Kind::RecoveryPatient>);
    listen(BuyMedicine, &Mgr::CountOne<Kind::DrugstorePatient>);
    listen(GetClickCarAward, &Mgr::CountOne<Kind::ClickCarAward>);
}

void MissionsMgr::OnCurePatient(const Payload& payload)
{
    // A payload without a result reads as Failed and counts nothing.
    if (payload.Get(1, CureResultType::Failed) != CureResultType::Success)
        return;
    AddSubMissionCompleteNum(Kind::CurePatient, 1);
    const Patient* const patient = payload.Object<Patient>(0);
    const DepartmentType department = patient ? patient->GetRoleData()->BelongDepartmentType : DepartmentType::Unkown;
    // The kind is found by offset, so the kinds from CurePatientPoor on must keep the order of the
    // departments from Poor to Zombie. A department two places after Poor gives CurePatientPoor +
    // 2. The general count above has been made by then, whatever the department.
    if (department >= DepartmentType::Poor && department <= DepartmentType::Zombie)
        AddSubMissionCompleteNum(Kind(int(Kind::CurePatientPoor) + int(department) - int(DepartmentType::Poor)), 1);
}

void MissionsMgr::OnRecruitRole(const Payload& payload)
{
    // The staff id is the first value here, but the second one in OnStaffUpdate. One without a row
    // leaves the role unknown and is not counted.
    const Config::StaffCell* const staff = Config::StaffConfig::getInstace().getCell(payload.Get(0, -1));
    const RoleType role = staff ? RoleType(staff->roletype) : RoleType::Unkonwn;
    if (role == RoleType::Doctor || role == RoleType::Nurse || role == RoleType::Cleaners)
        AddSubMissionCompleteNum(Kind::EmployStaff, 1);
}

void MissionsMgr::OnStaffUpdate(const Payload& payload)
{
    // Level 1 means that somebody has just been taken on; a higher one is an upgrade. Without a
    // row there is no level to judge by, and nothing is counted.
    if (const Config::StaffCell* const staff = Config::StaffConfig::getInstace().getCell(payload.Get(1, -1)))
        AddSubMissionCompleteNum(staff->level == 1 ? Kind::EmployStaff : Kind::UpgradeStaff, 1);
}

void MissionsMgr::OnGoldChanged(const Payload& payload)
{
    // Spending does not take earlier gains back: +50 and then -80 leave 50 counted.
    if (const int change = payload.Get(0, 0); change > 0)
        AddSubMissionCompleteNum(Kind::GoldMoney, change);
}

void MissionsMgr::OnGetCureReward(const Payload& payload)
{
    // No check of the sign is needed here, since the overload that does the counting drops what is
    // not above zero.
    AddSubMissionCompleteNum(Kind::CureGoldMoney, payload.Get(0, 0));
}

void MissionsMgr::OnDiamondChanged(const Payload& payload)
{
    // Spending arrives as a negative change, so -30 counts as 30. It is widened before the minus
    // because the least int has no positive counterpart in an int.
    if (const int change = payload.Get(0, 0); change < 0)
        AddSubMissionCompleteNum(Kind::CostDiamond, CSUtils::Saturated(-int64_t(change)));
}

void MissionsMgr::OnDepartmentUpdate(const Payload& payload)
{
    // A third value of 1 is a purchase. Any other number, also the 0 read when it is absent,
    // counts as an upgrade.
    AddSubMissionCompleteNum(payload.Get(2, 0) == 1 ? Kind::BuyFurniture : Kind::UpgradeFurniture, 1);
}

void MissionsMgr::OnGetRewardFinish(const Payload& payload)
{
    if (payload.Get(0, RewardType::Null) == RewardType::TimeTuresure)
        AddSubMissionCompleteNum(Kind::OnlineRewardBox, 1);
}
