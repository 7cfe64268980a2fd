/*
 * Keeps the daily and weekly missions, their points and the boxes that points open, all within the
 * player's saved data. A counted event raises the mission of its kind in both periods; a full
 * count makes it Acceptable, accepting it adds points, and enough points make a box acceptable.
 * The lists are filled from the table whenever they are found empty, which is also how a reset
 * renews them. Counting and accepting sort a list, so a pointer to a MissionItem may name another
 * mission afterwards; an id remains valid. Events go out after the data is changed, and the pages
 * redraw from them.
 */
#include "progression/missions/MissionsMgr.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "core/MainCameraCtrl.h"
#include "core/ResourceMgr.h"
#include "hospital/GameMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/player/ItemMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/RedDotMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "services/ThirdPartTAEventTool.h"
#include "ui/UIManager.h"

using enum MissionState;

namespace
{
constexpr MissionType Daily = MissionType::Daily, Weekly = MissionType::Weekly;

// Null for every type but these two. Callers either check for it or pass nothing else.
template <class T> T* OfPeriod(MissionType type, T& daily, T& weekly)
{
    return type == Daily ? &daily : type == Weekly ? &weekly : nullptr;
}

MissionData& Saved()
{
    return PlayerMgr::GetInstance().GetMissionData();
}

std::vector<MissionItem>* SavedList(MissionType type)
{
    return OfPeriod(type, Saved().dailyMission, Saved().weeklyMission);
}

int* SavedExp(MissionType type)
{
    return OfPeriod(type, Saved().dailyExp, Saved().weeklyExp);
}

MissionsSubType KindOf(const std::string& id)
{
    const Config::MissionsCell* const row = MissionsMgr::GetMissionConfigData(id);
    return row ? MissionsSubType(row->task_subtype) : MissionsSubType::Unknown;
}

void UpdateBadge()
{
    Send<GameEvent::UpdateRedDotState>(RedDotType::Mission);
}
} // namespace

void MissionsMgr::Init()
{
    // The box lists are appended to and never cleared, so Init is meant to run once.
    InitExpRewardBoxList(m_dailyRewardBoxList, Daily);
    InitExpRewardBoxList(m_weeklyRewardBoxList, Weekly);
    for (const MissionType type : {Daily, Weekly}) // a game saved by another version may hold missions that this one lacks
        std::erase_if(*SavedList(type), [type](const MissionItem& item) { return GetMissionType(item.id) != type; });
    // Comes last, so that the first counted event finds the saved lists already rid of unknown
    // missions.
    RegisterEvents();
}

// ---- The table ------------------------------------------------------------------------------------------------------------

MissionType MissionsMgr::GetMissionType(Id id)
{
    const Config::MissionsCell* const row = GetMissionConfigData(id);
    return row ? MissionType(row->task_type) : MissionType::Unkonwn;
}

int MissionsMgr::GetMissionCompleteMount(Id id)
{
    const Config::MissionsCell* const row = GetMissionConfigData(id);
    if (!row)
        return 0;
    const bool isGold = row->task_subtype == int(MissionsSubType::CureGoldMoney);
    // The table's number for this kind is not an amount of gold as it stands, but is converted
    // first. The result is written into the mission when the list is made, so the goal stays fixed
    // until the next reset.
    return isGold ? ItemMgr::GoldOfCures(row->complete_condition) : row->complete_condition;
}

MissionsMgr::Sprite MissionsMgr::LoadMissionItemSprite(Id id)
{
    const Config::MissionsCell* const row = GetMissionConfigData(id);
    return row ? ResourceMgr::GetInstance().LoadSprite(AtlasType::trophy, row->task_icon) : nullptr;
}

// ---- The player's lists ---------------------------------------------------------------------------------------------------

void MissionsMgr::InitUserMissionData()
{
    // A list that holds anything is left alone, so rows added to the table later join it at the
    // next reset. Getters call this first and so do not see an empty list as long as the table has
    // rows for the period.
    for (const MissionType type : {Daily, Weekly})
        if (std::vector<MissionItem>& list = *SavedList(type); list.empty())
            for (const auto& [id, row] : Config::MissionsConfig::getInstace().AllData)
                if (row.task_type == int(type))
                    list.push_back({id, GetMissionCompleteMount(id), 0, UnFinished});
}

std::vector<MissionItem>* MissionsMgr::GetUserMissionList(MissionType type)
{
    InitUserMissionData();
    return SavedList(type);
}

MissionItem* MissionsMgr::GetUserMissionItem(Id id)
{
    const MissionType type = GetMissionType(id);
    MissionItem* const item = GetUserMissionItemWithIndex(type, GetUserMissionItemIndexWithID(type, id));
    // The index of a mission that is not in the list comes back as 0, which is also the first
    // one's, so the id has to be compared here.
    return item && item->id == id ? item : nullptr;
}

MissionItem* MissionsMgr::GetUserMissionItemWithIndex(MissionType type, int index)
{
    std::vector<MissionItem>* const list = GetUserMissionList(type);
    return list && index >= 0 && size_t(index) < list->size() ? &(*list)[size_t(index)] : nullptr;
}

int MissionsMgr::GetUserMissionItemIndexWithID(MissionType type, Id id)
{
    if (const std::vector<MissionItem>* const list = GetUserMissionList(type))
        if (const auto found = std::ranges::find(*list, id, &MissionItem::id); found != list->end())
            return int(found - list->begin());
    // Not found looks the same as the first place. A caller that must tell them apart compares the
    // id, as GetUserMissionItem does.
    return 0;
}

std::string MissionsMgr::GetSubMissionIdWithType(MissionType type, MissionsSubType subType)
{
    // Gives the first mission of the kind in the list's present order. It is returned as a copy,
    // because the counting that follows may sort the list.
    if (const std::vector<MissionItem>* const list = GetUserMissionList(type))
        for (const MissionItem& item : *list)
            if (KindOf(item.id) == subType)
                return item.id;
    return "";
}

int MissionsMgr::GetSubMissionCompleteNum(Id id)
{
    const MissionItem* const item = GetUserMissionItem(id);
    return item ? item->count : 0;
}

bool MissionsMgr::IsMissionFinished(Id id)
{
    const MissionItem* const item = GetUserMissionItem(id);
    // Accepted ones count as finished too; IsMissionAcceptable is true only until the reward is
    // taken.
    return item && item->state != UnFinished;
}

bool MissionsMgr::IsMissionAcceptable(Id id)
{
    const MissionItem* const item = GetUserMissionItem(id);
    return item && item->state == Acceptable;
}

bool MissionsMgr::IsAllMissionsFinished(MissionType type)
{
    const std::vector<MissionItem>* const list = GetUserMissionList(type);
    // The mission for completing all the others is left out, or it would wait for itself.
    const auto isDone = [](const MissionItem& item)
    { return item.state != UnFinished || KindOf(item.id) == MissionsSubType::CompleteAll; };
    return list && std::ranges::all_of(*list, isDone);
}

int MissionsMgr::GetAcceptableMissionNum(MissionType type)
{
    const std::vector<MissionItem>* const list = GetUserMissionList(type);
    return list ? int(std::ranges::count(*list, Acceptable, &MissionItem::state)) : 0;
}

std::pair<int, int> MissionsMgr::GetAcceptableMissionCount()
{
    return {GetAcceptableMissionNum(Daily), GetAcceptableMissionNum(Weekly)};
}

int MissionsMgr::GetTotalAcceptableMissionNum()
{
    const auto [daily, weekly] = GetAcceptableMissionCount();
    return daily + weekly;
}

void MissionsMgr::ReSortMissionList(MissionType type)
{
    // Sorted by the state's order in its enum and then by id, so a change of state moves a mission
    // to another group.
    if (std::vector<MissionItem>* const list = GetUserMissionList(type))
        std::ranges::sort(*list, [](const MissionItem& x, const MissionItem& y) { return MissionCompare(x, y) < 0; });
}

int MissionsMgr::MissionCompare(const MissionItem& x, const MissionItem& y)
{
    if (x.state != y.state)
        return x.state < y.state ? -1 : 1;
    // Compared as numbers: as texts, "10" would come before "9".
    return CSUtils::Str2Int(x.id) - CSUtils::Str2Int(y.id);
}

// ---- Counting -------------------------------------------------------------------------------------------------------------

void MissionsMgr::AddSubMissionCompleteNum(MissionsSubType subType, int count)
{
    CheckToResetMissionData(); // what is done in the first seconds of a day belongs to that day
    // One event can count twice, once for the day and once for the week. A period without a
    // mission of this kind is passed over by the overload below.
    for (const MissionType type : {Daily, Weekly})
        AddSubMissionCompleteNum(GetSubMissionIdWithType(type, subType), count);
    // Only after both counts, since the step just made may have finished the last open mission of
    // a period.
    for (const MissionType type : {Daily, Weekly})
        UpdateCompleteAllSubMissions(type);
    UpdateBadge();
}

// The id is taken by value: sorting moves the items, and a reference into one of them would then
// read another mission's id.
void MissionsMgr::AddSubMissionCompleteNum(std::string id, int count)
{
    MissionItem* const item = count > 0 ? GetUserMissionItem(id) : nullptr;
    // A full count takes no more, but the last step may overshoot: 90 of 100 and 50 more make 140,
    // and what comes later is ignored.
    if (!item || item->count >= item->condition)
        return;
    item->count = CSUtils::AddSaturated(item->count, count);
    // A mission can have been completed without its count being full, and its reward may even be
    // taken. Such a one goes on counting, but must not become Acceptable again.
    if (item->count >= item->condition && item->state == UnFinished)
        item->state = Acceptable;
    const MissionType type = GetMissionType(id);
    // From here on the item pointer may show a different mission, so the events use the id and the
    // type.
    ReSortMissionList(type);
    Send<GameEvent::MissionStateChanged>(id);
    Send<GameEvent::MissionExpChanged>(type);
}

void MissionsMgr::UpdateCompleteAllSubMissions(MissionType type)
{
    if (IsAllMissionsFinished(type))
        SetSubMisssionAutoComplete(type, MissionsSubType::CompleteAll);
}

void MissionsMgr::UpdateUncontinuableMissions()
{
    const DepartmentMgr& departments = DepartmentMgr::GetInstance();
    for (const MissionType type : {Daily, Weekly})
    {
        // With nothing left to unlock, the mission could not be done any more, so it is given to
        // the player as complete. The same holds below for furniture when no department can be
        // upgraded.
        if (departments.IsAllDepartmentsUnlocked())
            SetSubMisssionAutoComplete(type, MissionsSubType::UnlockDepart);
        if (!departments.IsAnyDepartmentCanUpgrade())
            SetSubMisssionAutoComplete(type, MissionsSubType::BuyFurniture);
    }
}

// Changes the state alone. The count stays short of its goal, so whether a mission is finished has
// to be read from the state. Those already Acceptable or Accepted are left as they are.
void MissionsMgr::SetSubMisssionAutoComplete(MissionType type, MissionsSubType subType)
{
    if (std::vector<MissionItem>* const list = GetUserMissionList(type))
        for (MissionItem& item : *list)
            if (item.state == UnFinished && KindOf(item.id) == subType)
                item.state = Acceptable;
}

// ---- Points ---------------------------------------------------------------------------------------------------------------

void MissionsMgr::AcceptSubMissionRewards(std::string id, bool playAcceptAni)
{
    // This makes a second call for the same mission harmless: it is Accepted by then and brings no
    // more points.
    if (IsMissionAcceptable(id))
    {
        const MissionType type = GetMissionType(id);
        // The row is sure to exist, because the check above found the mission through it.
        AddUserMissionExp(type, GetMissionConfigData(id)->task_exp);
        GetUserMissionItem(id)->state = Accepted;
        ReSortMissionList(type);
        ThirdPartTAEventTool::GetInstance().MissionEvent(
            type == Daily ? TAEventType::mission_today : TAEventType::mission_week, MissionEventType::taskID, id);
        Send<GameEvent::MissionStateChanged>(id);
        Send<GameEvent::MissionExpChanged>(type);
        // With the animation the bar must not move yet; the caller sends this event when the stars
        // have arrived.
        if (!playAcceptAni)
            Send<GameEvent::MissionExpChangedUpdateMissionExp>(type);
    }
    UpdateBadge();
}

int MissionsMgr::GetUserMissionExp(MissionType type)
{
    InitUserMissionData();
    const int* const exp = SavedExp(type);
    return exp ? *exp : 0;
}

int MissionsMgr::AddUserMissionExp(MissionType type, int exp)
{
    // Returns the new total, but 0 when nothing was added, so a 0 does not mean that the player
    // has no points.
    int* const total = exp > 0 ? SavedExp(type) : nullptr;
    return total ? *total = CSUtils::AddSaturated(*total, exp) : 0;
}

int MissionsMgr::GetTotalRewardExpNum(MissionType type) const
{
    const Boxes* const boxes = GetExpRewardBoxList(type);
    // Takes the last box in the table's order for the one that asks for most, so the rows of a
    // period have to rise in active_exp. The bar counts up to this number.
    return boxes && !boxes->empty() ? boxes->back()->active_exp : 0;
}

// ---- Boxes ----------------------------------------------------------------------------------------------------------------

const Config::MissionRewardCell* MissionsMgr::GetExpRewardBoxConfigData(Id id)
{
    return Config::MissionRewardConfig::getInstace().getCell(id);
}

std::string MissionsMgr::GetExpRewardBoxId(const Config::MissionRewardCell& box)
{
    // The key is sought by the cell's address, so the box has to be the table's own cell and not a
    // copy.
    return CSUtils::GetFirstIdWithValue(Config::MissionRewardConfig::getInstace().AllData, &box);
}

void MissionsMgr::InitExpRewardBoxList(Boxes& list, MissionType type)
{
    // The list keeps pointers into the table and owns nothing, so the table must stay loaded and
    // unchanged.
    for (const auto& [id, box] : Config::MissionRewardConfig::getInstace().AllData)
        if (box.reward_type == int(type))
            list.push_back(&box);
}

const MissionsMgr::Boxes* MissionsMgr::GetExpRewardBoxList(MissionType type) const
{
    return OfPeriod(type, m_dailyRewardBoxList, m_weeklyRewardBoxList);
}

// A slot with -1 is empty and skipped, so the list closes up: slots 7, -1, 9 give two rewards, and
// index 1 is item 9. Each filled slot is worth one item. An unknown box gives an empty list.
std::vector<MissionsMgr::RewordInfo> MissionsMgr::GetExpBoxRewardsList(Id id)
{
    std::vector<RewordInfo> rewards;
    if (const Config::MissionRewardCell* const box = GetExpRewardBoxConfigData(id))
        for (const int item :
            {box->reward_items01, box->reward_items02, box->reward_items03, box->reward_items04, box->reward_items05})
            if (item != -1)
                rewards.push_back({item, 1});
    return rewards;
}

std::optional<MissionsMgr::RewordInfo> MissionsMgr::GetExpBoxRewardWithIndex(Id id, int index)
{
    const std::vector<RewordInfo> rewards = GetExpBoxRewardsList(id);
    // The index refers to the closed-up list, not to the slots in the table. Past its end there is
    // no value, rather than an error.
    return index >= 0 && size_t(index) < rewards.size() ? std::optional(rewards[size_t(index)]) : std::nullopt;
}

std::vector<std::string>* MissionsMgr::GetUserAcceptedRewardBoxes(MissionType type)
{
    InitUserMissionData();
    return OfPeriod(type, Saved().dailyBoxes, Saved().weeklyBoxes);
}

bool MissionsMgr::IsExpRewardBoxAccepted(Id id)
{
    const Config::MissionRewardCell* const box = GetExpRewardBoxConfigData(id);
    return box && std::ranges::count(*GetUserAcceptedRewardBoxes(MissionType(box->reward_type)), id) > 0;
}

bool MissionsMgr::IsExpRewardBoxAcceptable(Id id)
{
    const Config::MissionRewardCell* const box = GetExpRewardBoxConfigData(id);
    // Points are not spent on a box. With boxes at 300 and 600, 650 points make both acceptable,
    // in whichever order they are opened.
    return box && GetUserMissionExp(MissionType(box->reward_type)) >= box->active_exp && !IsExpRewardBoxAccepted(id);
}

int MissionsMgr::GetUserAcceptableRewardBoxNum(MissionType type)
{
    const Boxes* const boxes = GetExpRewardBoxList(type);
    return boxes ? int(std::ranges::count_if(*boxes, [this](const auto* box) { return IsExpRewardBoxAcceptable(*box); })) : 0;
}

bool MissionsMgr::AcceptExpBoxRewards(Id boxId)
{
    CheckToResetMissionData(); // or its own gold would begin the new day in the middle of it
    // Asked again after the possible reset: a box that the page offered yesterday has lost its
    // points and gives nothing today.
    if (!IsExpRewardBoxAcceptable(boxId))
        return false;
    SetExpBoxAcceptedState(boxId); // first: diamonds save the game
    for (const RewordInfo& reward : GetExpBoxRewardsList(boxId))
        GetGiftReward(reward.itemId, reward.count);
    const bool isDaily = GetExpRewardBoxConfigData(boxId)->reward_type == int(Daily);
    ThirdPartTAEventTool::GetInstance().MissionEvent(
        isDaily ? TAEventType::mission_tresure_today : TAEventType::mission_tresure_week, MissionEventType::boxID, boxId);
    UpdateBadge();
    return true;
}

void MissionsMgr::SetExpBoxAcceptedState(Id id)
{
    if (const Config::MissionRewardCell* const box = GetExpRewardBoxConfigData(id))
        SetUserRewardBoxAccepted(MissionType(box->reward_type), id);
}

void MissionsMgr::SetUserRewardBoxAccepted(MissionType type, Id id)
{
    std::vector<std::string>* const opened = GetUserAcceptedRewardBoxes(type);
    // Keeps each id in the list just once, however often the box is marked.
    if (opened && std::ranges::count(*opened, id) == 0)
        opened->push_back(id);
}

void MissionsMgr::GetGiftReward(int id, int num)
{
    PlayerMgr::GetInstance().GetItemToPlayerData(id, num);
}

MissionsMgr::Sprite MissionsMgr::LoadRewardBoxSprite(Id id)
{
    const Config::MissionRewardCell* const box = GetExpRewardBoxConfigData(id);
    return box ? ResourceMgr::GetInstance().LoadSprite(AtlasType::main, box->itemicon) : nullptr;
}

MissionsMgr::Sprite MissionsMgr::LoadRewardBoxBgSprite(Id id)
{
    // A box that is ready, one that is opened and one still locked each have their own background.
    // The last name is also what an unknown id gets.
    const char* const name = IsExpRewardBoxAcceptable(id) ? "h_mission_bonus01"
                             : IsExpRewardBoxAccepted(id) ? "h_mission_bonus03"
                                                          : "h_mission_bonus02";
    return ResourceMgr::GetInstance().LoadSprite(AtlasType::main, name);
}

// ---- A new day, a new week ------------------------------------------------------------------------------------------------

void MissionsMgr::CheckToResetMissionData()
{
    // The time is copied before the resets, because the daily one writes a new time into the save.
    // Read again for the week, it would show today, and the weekly missions would not be renewed.
    // A week cannot change without the day changing, so the first check covers both periods.
    const Ticks last = Saved().lastResetTime, now = Clock::Now();
    if (CSUtils::IsInSameDay(last, now))
        return;
    ResetUserMissionData(Daily);
    if (!CSUtils::IsInSameWeek(last, now))
        ResetUserMissionData(Weekly);
}

void MissionsMgr::ResetUserMissionData(MissionType type)
{
    // Types that are not saved stop here, so the pointers used below are not null.
    if (!SavedList(type))
        return;
    *SavedExp(type) = 0;
    GetUserAcceptedRewardBoxes(type)->clear();
    SavedList(type)->clear();
    // Does more than sort: fetching the emptied list fills it from the table again, with counts at
    // 0 and goals worked out anew.
    ReSortMissionList(type);
    // Written before the events go out, so a listener that leads back to CheckToResetMissionData
    // finds the same day and does not start another reset.
    Saved().lastResetTime = Clock::Now();
    // An empty id tells the listeners that the whole list has changed and not a single mission.
    Send<GameEvent::MissionStateChanged>("");
    Send<GameEvent::MissionExpChanged>(type);
    Send<GameEvent::MissionExpChangedUpdateMissionExp>(type);
    UpdateBadge();
}

int MissionsMgr::GetResetMissionCdSeconds(MissionType type)
{
    // No countdown exists for other types, and -1 cannot be mistaken for one that has run out.
    if (type != Daily && type != Weekly)
        return -1;
    // The day ends at the coming midnight, the week at the one that begins Monday. At 23:59 the
    // daily countdown gives 60 seconds.
    const Ticks now = Clock::Now(), reset = type == Daily ? Calendar::Midnight(now, 1) : Calendar::Midnight(GetNextMondayDate());
    return int((reset - now) / TicksPerSecond);
}

Ticks MissionsMgr::GetNextMondayDate()
{
    const Ticks now = Clock::Now();
    // Needs WeekDay to count from Monday as 0: Thursday, 3, goes 4 days on, and a Monday goes a
    // full 7 to the next one. The time of day is kept, which is why the caller cuts the result
    // back to midnight.
    return now + (7 - Calendar::WeekDay(now)) * TicksPerDay;
}

// ---- Leading the player there ---------------------------------------------------------------------------------------------

bool MissionsMgr::IsNeedShowRedDotTips(MissionType type)
{
    // A box that is ready always shows the dot. Missions waiting to be accepted do so only until
    // the points reach their limit.
    return GetUserAcceptableRewardBoxNum(type) > 0 || (!IsUserMissionExpUpToLimit(type) && GetAcceptableMissionNum(type) > 0);
}

bool MissionsMgr::GetAcceptableMissionWeakGuide() const
{
    return RedDotMgr::GetInstance().GetRedDotResult(RedDotType::Mission);
}

void MissionsMgr::GotoSubMission(Id id)
{
    UIManager& pages = UIManager::GetInstance();
    switch (KindOf(id))
    {
    case MissionsSubType::Unknown:
        // Returns and does not break, so the mission page stays open when there is nowhere to lead
        // the player.
        return;
    case MissionsSubType::SignIn:
        pages.ShowPage("UISignIn");
        break;
    case MissionsSubType::Slot:
        pages.ShowPage("UISlot");
        break;
    case MissionsSubType::PromotePatient:
        Send<GameEvent::ShowFingerGuide>("promote");
        break;
    case MissionsSubType::ClickCarAward:
        LookAtCarPark();
        break;
    default:
        // Nothing is opened for these kinds; closing the mission page below is enough to bring the
        // hospital into view.
        break; // it is done in the hospital itself
    }
    pages.Close("UIMission");
}

void MissionsMgr::LookAtCarPark()
{
    GameSceneEventTarget* const places = GameSceneEventTarget::GetInstance();
    const auto* const middle = places ? places->GetCenterParikingPlace() : nullptr;
    MainCameraCtrl* const camera = GameMgr::GetInstance().GetMainCameraCtrl();
    // Without the parking place or the camera nothing moves, and the page closes all the same. The
    // callback gives the camera back its former state after the look.
    if (middle && camera)
        camera->CameraLookAtTransform(middle->Object(), false, [camera] { camera->CameraRecoverState(); });
}
