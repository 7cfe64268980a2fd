/*
 * Keeps one mission at a time in the player's record and takes it from unfinished to done and on
 * to its successor. Game events reach handlers that lead to AddRandMissionCompleteNum, which
 * counts only what the present mission asks for and announces the change. GetCurMissionReward then
 * pays and picks the next: an upgrade if one is possible and the last was not one, otherwise a
 * random other type. Init has to run first, since it fills the table from which missions are
 * looked up and drawn.
 */
#include "progression/missions/RandMissionMgr.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "core/MoneyData.h"
#include "core/ResourceMgr.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/FurnitureConfigDataMgr.h"
#include "hospital/departments/StaffConfigDataMgr.h"
#include "hospital/player/ItemMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "patients/Patient.h"
#include "progression/HistoryMgr.h"
#include "services/ThirdPartTAEventTool.h"

using Type = RandMissionType;

namespace
{
constexpr int ClaimsOfABeginner = 10; // who is sent to the first department as long as something is left to do there

RandMissionData& Saved()
{
    return PlayerMgr::GetInstance().GetData().randMission;
}

// Whatever it costs.
bool IsAnythingLeftToUpgrade(DepartmentType department)
{
    DepartmentDataMgr& records = DepartmentDataMgr::GetInstance();
    if (!records.GetDepartmentUnlock(department))
        return false;
    const auto& furniture = FurnitureConfigDataMgr::GetInstance();
    for (const int type : furniture.FurnitureConfigAllTypes(department))
        if (records.GetDepartmentFurnitureTypeLevel(department, type) <
            furniture.GetDepartmentFurnitureMaxLevel(department, type))
            return true;
    const auto& staff = StaffConfigDataMgr::GetInstance();
    for (int place = 0; place < staff.GetDepartmentAllRoleCount(department); ++place)
    {
        const int firstLevel = staff.GetDepartmentRoleIdToIndex(department, place);
        const int hired = records.GetHiredStaffID(*Config::StaffConfig::getInstace().getCell(firstLevel));
        // A place still has something to do when nobody is hired there, or when the one hired has
        // a next level.
        if (hired <= 0 || staff.GetNextLevelStaffCell(hired))
            return true;
    }
    return false;
}
} // namespace

void RandMissionMgr::Init()
{
    using enum GameEvent;
    using Mgr = RandMissionMgr;
    const auto listen = [this](GameEvent event, void (Mgr::*method)(const Payload&)) { EventBus::Register(event, this, method); };
    listen(CurePatient, &Mgr::OnCurePatient);
    listen(GetCureReward, &Mgr::OnGetCureReward);
    listen(DepartmentUpdate, &Mgr::OnDepartmentUpdate);
    listen(StaffUpdate, &Mgr::OnDepartmentUpdate);
    listen(SlotOnce, &Mgr::CountOne<Type::Slot>);
    listen(PlayVideoComplete, &Mgr::CountOne<Type::WatchAd>);
    listen(CleanTrash, &Mgr::CountOne<Type::CleanTrash>);
    listen(GetClickCarAward, &Mgr::CountOne<Type::ClickCarAward>);
    // The rows must be there before the check below, which may draw a new mission. That check
    // replaces only an unfinished upgrade; a finished one keeps its reward.
    InitRandMissionCells();
    const bool isUpgrade = Saved().type == Type::UpgradeDepart && Saved().state == MissionState::UnFinished;
    if (isUpgrade && !IsAnythingLeftToUpgrade(GetCurRandMissionDepartment()))
        UpdateNextRandMission(); // or this one would stay for good
}

void RandMissionMgr::InitRandMissionCells()
{
    // This stores pointers into the config table and appends without clearing, so it should run
    // once and the table must stay in memory.
    for (const auto& [key, row] : Config::MissionsRandomConfig::getInstace().AllData)
    {
        m_randMissionDict.Add(Type(row.task_subtype), &row);
        if (Type(row.task_subtype) != Type::UpgradeDepart)
            m_missionTypesExludeUpgradDepart.push_back(Type(row.task_subtype));
    }
}

// ---- The present one ------------------------------------------------------------------------------------------------------

RandMissionData& RandMissionMgr::GetCurRandMissionData()
{
    // A new game has no type yet, and a saved type may lack a row; either way a mission begins
    // here. That is why callers can use the row of the current type without a null check.
    if (!GetRandMissionCell(Saved().type))
        UpdateNextRandMission();
    return Saved();
}

DepartmentType RandMissionMgr::GetCurRandMissionDepartment()
{
    // The type is checked first because param is not cleared when a mission of another type
    // follows an upgrade.
    return Saved().type == Type::UpgradeDepart ? DepartmentType(Saved().param.value_or(0)) : DepartmentType::Unkown;
}

const Config::MissionsRandomCell* RandMissionMgr::GetRandMissionCell(Type type) const
{
    const auto* const row = m_randMissionDict.Find(type);
    return row ? *row : nullptr;
}

std::shared_ptr<const SpriteData> RandMissionMgr::GetCurRandMissionIconSprite()
{
    return ResourceMgr::GetInstance().LoadSprite(AtlasType::trophy, GetRandMissionCell(GetCurRandMissionType())->task_icon);
}

std::string RandMissionMgr::GetCurRandMissionDesc()
{
    const RandMissionData& mission = GetCurRandMissionData();
    const std::string what = mission.type == Type::UpgradeDepart
                                 ? DepartmentDataMgr::GetInstance().GetDepartmentName(GetCurRandMissionDepartment())
                                 : MoneyData(mission.condition).GetUnitFormat();
    return FormatText(LanguageMgr::GetInstance().GetLanguageText(GetRandMissionCell(mission.type)->task_desc), {what});
}

// ---- Counting -------------------------------------------------------------------------------------------------------------

void RandMissionMgr::AddRandMissionCompleteNum(Type type, int count, DepartmentType depart)
{
    RandMissionData& mission = GetCurRandMissionData();
    if (mission.type != type || mission.state == MissionState::Acceptable)
        return;
    if (type == Type::UpgradeDepart && depart != GetCurRandMissionDepartment())
        return;
    // The cap makes the comparison below exact: with a condition of 50, a count of 45 plus 10
    // becomes 50 and the mission is done.
    mission.count = std::min(CSUtils::AddSaturated(mission.count, count), mission.condition);
    if (mission.count == mission.condition)
        mission.state = MissionState::Acceptable;
    Send<GameEvent::RandMissionStateChanged>();
}

void RandMissionMgr::OnCurePatient(const Payload& payload)
{
    if (payload.Get(1, CureResultType::Failed) == CureResultType::Success)
        AddRandMissionCompleteNum(Type::CurePatient, 1);
}

void RandMissionMgr::OnGetCureReward(const Payload& payload)
{
    AddRandMissionCompleteNum(Type::CureGoldMoney, payload.Get(0, 0));
}

void RandMissionMgr::OnDepartmentUpdate(const Payload& payload)
{
    AddRandMissionCompleteNum(Type::UpgradeDepart, 1, payload.Get(0, DepartmentType::All));
}

// ---- Its reward -----------------------------------------------------------------------------------------------------------

void RandMissionMgr::GetCurMissionReward()
{
    if (!IsCurMissionCompleted())
        return;
    // Payment and successor belong together: a paid mission left in the record as Acceptable could
    // be claimed again. The claim goes first because it reads the type that UpdateNextRandMission
    // overwrites.
    PlayerMgr::GetInstance().InOneSave(
        [this]
        {
            ClaimCurRandMissionReward();
            UpdateNextRandMission();
        });
}

void RandMissionMgr::ClaimCurRandMissionReward()
{
    const Type type = GetCurRandMissionType();
    const Config::MissionsRandomCell& row = *GetRandMissionCell(type);
    // The first bonus is not yet an amount of gold; GoldOfCures turns it into one, as it does for
    // the target of a CureGoldMoney mission.
    ItemMgr::GiveRewards(ItemMgr::GoldOfCures(int(row.bonus_item01)), row.bonus_item02, row.bonus_item03);
    Send<GameEvent::GetRandMissionReward>(type);
    ThirdPartTAEventTool::GetInstance().RandMissionRewardEvent(type);
}

// ---- The next one ---------------------------------------------------------------------------------------------------------

void RandMissionMgr::UpdateNextRandMission()
{
    RandMissionData& mission = Saved();
    // This and GetNextRandMissionType look at the previous type, so both must come before the
    // record is overwritten.
    const bool isFirst = mission.type == Type::Unkonwn;
    Type type = GetNextRandMissionType();
    if (type == Type::UpgradeDepart)
    {
        if (const DepartmentType target = GetUpgradeTargetDepartment(); target != DepartmentType::Unkown)
            mission.param = int(target);
        else
            type = DrawAnotherType();
    }
    // The first mission of a game asks for 1, whatever its row says. The result is stored in the
    // record, so the goal stays fixed while the mission runs.
    const int target = isFirst ? 1 : GetRandMissionCell(type)->complete_condition;
    mission.condition = type == Type::CureGoldMoney ? ItemMgr::GoldOfCures(target) : target;
    mission.count = 0;
    mission.type = type;
    mission.state = MissionState::UnFinished;
    // Sent last, when the record is complete: listeners read it back, and GetCurRandMissionData
    // would begin yet another mission if the type still had no row.
    Send<GameEvent::RandMissionStateChanged>();
}

Type RandMissionMgr::GetNextRandMissionType()
{
    if (Saved().type == Type::Unkonwn)
        return m_lastRandMisson = Type::ClickCarAward;
    // An upgrade leaves m_lastRandMisson alone: after CleanTrash and then UpgradeDepart, the next
    // draw still avoids CleanTrash.
    if (Saved().type != Type::UpgradeDepart && DepartmentMgr::GetInstance().IsAnyDepartmentCanUpgrade())
        return Type::UpgradeDepart;
    return DrawAnotherType();
}

Type RandMissionMgr::DrawAnotherType()
{
    Type drawn = GetRandMissionTypeExcludeUpgradeDepart();
    // Draws until the type differs from the last one. With a single type in the list that would
    // never end, hence the size check.
    while (drawn == m_lastRandMisson && m_missionTypesExludeUpgradDepart.size() > 1)
        drawn = GetRandMissionTypeExcludeUpgradeDepart();
    return m_lastRandMisson = drawn;
}

Type RandMissionMgr::GetRandMissionTypeExcludeUpgradeDepart() const
{
    return CSUtils::RandomListItem(m_missionTypesExludeUpgradDepart);
}

DepartmentType RandMissionMgr::GetUpgradeTargetDepartment()
{
    // The limit itself is included: with 10 counted claims CosPlay is still preferred, with 11 no
    // longer. If CosPlay is locked or fully upgraded, a beginner gets a random department too.
    const bool isBeginner = HistoryMgr::GetInstance().GetHistoryCount(HistoryType::RandomMission) <= ClaimsOfABeginner;
    return isBeginner && IsAnythingLeftToUpgrade(DepartmentType::CosPlay)
               ? DepartmentType::CosPlay
               : DepartmentMgr::GetInstance().GetRandomCanUpgradeDepartment();
}
