/*
 * Counts what the player does and turns the counts into trophy levels with rewards. BuildTrophies
 * makes one trophy for each pair of logic and type in the table; the handlers set up in
 * RegisterEvents raise the saved counts through AddTrophyCount, and levels, percentages and
 * pictures follow from them. The claimed level is saved beside the count, and ClaimTrophyReward
 * pays the finished levels above it. A TrophyId finds a trophy by key or by its place in the list;
 * ResortTrophys changes the places, so an index holds only until the next sort.
 */
#include "progression/trophies/TrophyMgr.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "core/ResourceMgr.h"
#include "data/StaffConfig.h"
#include "data/TrophyConfig.h"
#include "hospital/player/ItemMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "patients/Patient.h"
#include "progression/RedDotMgr.h"
#include "progression/collection/IllustrateMgr.h"
#include "progression/missions/MissionsMgr.h"
#include "progression/rewards/RewardPages.h"
#include "roles/RoleMgr.h"
#include "services/CrashlyticsMgr.h"
#include "services/ThirdPartTAEventTool.h"

#include <tuple>

namespace
{
// Type 3 with subtype 2 gives 3_2. The same text finds the trophy in the dictionary and its record
// in the saved game, so another format would lose the records.
std::string KeyOf(int type, int subType)
{
    return std::to_string(type) + "_" + std::to_string(subType);
}

// Returns the saved record itself, so callers write straight into it.
TrophyData& SavedOf(const TrophyItem& trophy)
{
    return PlayerMgr::GetInstance().GetTrophyItem(trophy.Key());
}

void Track(TAEventType event, const TrophyItem& trophy, int level)
{
    const std::string name =
        std::string(NameOf(TrophyType(trophy.type))) + "_" + std::string(NameOf(DepartmentType(trophy.subType)));
    ThirdPartTAEventTool::GetInstance().TrophyEvent(event, name, level);
}
} // namespace

std::string TrophyItem::Key() const
{
    return KeyOf(type, subType);
}

TrophyId::TrophyId(int index)
{
    const TrophyMgr& all = TrophyMgr::GetInstance();
    if (index >= 0 && index < all.GetShowTrophyCount())
        item = all.m_trophyDict.Find(all.m_trophyKeys[size_t(index)]);
}

TrophyId::TrophyId(const std::string& key) : item(TrophyMgr::GetInstance().m_trophyDict.Find(key)) {}

// ---- The list -------------------------------------------------------------------------------------------------------------

void TrophyMgr::Init()
{
    RegisterEvents();
    BuildTrophies();
}

void TrophyMgr::BuildTrophies()
{
    for (const auto& [id, row] : Config::TrophyConfig::getInstace().AllData)
    {
        const std::string key = KeyOf(row.logic, row.type);
        // Add tells whether the key is new, so each key enters the list once. Name, icon and
        // descriptions come from its first row; later rows add only a level.
        if (m_trophyDict.Add(key, {row.logic, row.type, row.name_lan, row.icon, row.desc_lan, row.desc02_lan}))
            m_trophyKeys.push_back(key);
        // Level n is read back as levelList[n - 1], so the table has to bring the rows of a trophy
        // in order of level, from 1 without gaps.
        m_trophyDict[key].levelList.push_back({row.level, row.rare, row.cond01, row.money, row.diamond, row.item});
    }
}

void TrophyMgr::ResortTrophys()
{
    // The ranks are worked out before the sort and compared from left to right, highest first: a
    // waiting reward, then the percentage, then the level. Waiting trophies all get 0 as
    // percentage, so among them the level decides; equals keep their places. A trophy at 60 stands
    // before one at 40, but behind one whose reward waits.
    OrderedMap<std::string, std::tuple<bool, int, int>> ranks;
    for (const std::string& key : m_trophyKeys)
    {
        const bool waits = IsTrophyRewardAvailable(key);
        ranks.Set(key, {waits, waits ? 0 : GetUnifiedTrophyPercent(key), GetTropyLevel(key)});
    }
    std::ranges::stable_sort(m_trophyKeys, [&](const std::string& a, const std::string& b) { return ranks[a] > ranks[b]; });
}

int TrophyMgr::GetAvailableItemCount() const
{
    // Counts trophies, not levels: one with three unclaimed levels adds 1.
    return int(std::ranges::count_if(m_trophyKeys, [this](const std::string& key) { return IsTrophyRewardAvailable(key); }));
}

// ---- Counts and levels ----------------------------------------------------------------------------------------------------

void TrophyMgr::AddTrophyCount(int type, int subType, int count)
{
    AddTrophyCount(KeyOf(type, subType), count);
}

void TrophyMgr::AddTrophyCount(const std::string& key, int count)
{
    const TrophyId trophy(key);
    // A key without a trophy ends here, so the handlers may report things that have none.
    if (count <= 0 || !trophy.item)
        return;
    const int levelBefore = GetTropyLevel(trophy);
    int& saved = SavedOf(*trophy.item).count;
    saved = CSUtils::AddSaturated(saved, count);
    // An unchanged level sends the trophy's place in the list. A changed one sends type and
    // subtype, and only once even if the count has jumped over several levels.
    if (GetTropyLevel(trophy) == levelBefore)
        return Send<GameEvent::TrophyAddCount>(int(std::ranges::find(m_trophyKeys, key) - m_trophyKeys.begin()));
    Send<GameEvent::TrophyAccomplish>(trophy.item->type, trophy.item->subType);
    Track(TAEventType::trophy_unlock, *trophy.item, levelBefore);
}

int TrophyMgr::GetTrophyCount(TrophyId trophy) const
{
    return trophy.item ? SavedOf(*trophy.item).count : 0;
}

// Gives the level being worked on, not the last one finished. With conditions 10, 50 and 100 for
// levels 1 to 3, a count of 9 gives 0, 10 gives 2, 50 gives 3, and 100 gives 4 before the cut to
// the highest level. The last row that fits wins, so conditions must rise with the level.
int TrophyMgr::GetTrophyLevelWithCount(TrophyId trophy, int count) const
{
    int level = 0;
    if (trophy.item && count > 0)
        for (const TrophyLevelItem& step : trophy.item->levelList)
            if (step.condition <= count)
                level = step.level + 1;
    return std::min(level, GetTrophyMaxLevel(trophy));
}

int TrophyMgr::GetTrophyLevel(TrophyId trophy, bool isComplete) const
{
    const int level = GetTropyLevel(trophy);
    // With isComplete, the level in progress becomes the last finished one: 2 turns into 1, and 0
    // stays 0. The highest level has no next one to work on and is returned as it is.
    return isComplete && !IsTrophyMaxLevel(trophy) ? std::max(level - 1, 0) : level;
}

int TrophyMgr::GetTrophyCondition(TrophyId trophy) const
{
    // Level 0 takes the first row as level 1 does, so a trophy without a finished level aims at
    // the first condition.
    return trophy.item ? trophy.item->levelList[size_t(std::max(GetTropyLevel(trophy), 1) - 1)].condition : 0;
}

int TrophyMgr::GetUnifiedTrophyPercent(TrophyId trophy) const
{
    if (!trophy.item)
        return 0;
    // At level 2 with conditions 10 and 50, a count of 30 gives 30 / 50, so 60: the count runs on
    // from level to level and does not start again at 0. Fractions are cut off.
    return IsTrophyMaxLevel(trophy) ? 100 : int(float(GetTrophyCount(trophy)) / float(GetTrophyCondition(trophy)) * 100);
}

int TrophyMgr::GetTrophyRare(TrophyId trophy, bool isComplete) const
{
    const int level = GetTrophyLevel(trophy, isComplete);
    return level > 0 ? trophy.item->levelList[size_t(level - 1)].rare : 0;
}

// ---- Rewards --------------------------------------------------------------------------------------------------------------

int TrophyMgr::GetTrophyClaimedLevel(TrophyId trophy) const
{
    return trophy.item ? SavedOf(*trophy.item).claimedLevel : 0;
}

bool TrophyMgr::IsTrophyRewardAvailable(TrophyId trophy) const
{
    const int claimed = GetTrophyClaimedLevel(trophy);
    // The level in progress is one ahead of the finished one, hence the + 1. Level 2 with nothing
    // claimed has a reward waiting; level 2 with 1 claimed has none.
    return claimed < GetTrophyMaxLevel(trophy) && claimed + 1 < GetTropyLevel(trophy);
}

// Adds up the levels from first to last, both included and cut to those that exist. Negative
// amounts count as 0, an item id of 0 or less as no item, and a last below first gives an empty
// reward.
TrophyReward TrophyMgr::GetRewardOfLevels(TrophyId trophy, int first, int last) const
{
    TrophyReward reward;
    for (int level = std::max(first, 1); level <= std::min(last, GetTrophyMaxLevel(trophy)); ++level)
    {
        const TrophyLevelItem& step = trophy.item->levelList[size_t(level - 1)];
        reward.gold += std::max(step.money, 0);
        reward.diamonds += std::max(step.diamond, 0);
        if (step.item > 0)
            reward.items.push_back(step.item);
    }
    return reward;
}

// Pays the finished, unclaimed levels up to lastLevel in one go. The result is true also when all
// was claimed before; false means no level yet or an exception.
bool TrophyMgr::ClaimTrophyReward(TrophyId trophy, int lastLevel)
{
    const int level = GetTropyLevel(trophy);
    // An id without a trophy has to end here too, since the code below dereferences item.
    if (level == 0)
        return false;
    try
    {
        if (GetTrophyClaimedLevel(trophy) < level)
            PayLevels(trophy, std::min(lastLevel, GetTrophyLevel(trophy, true)));
        return true;
    }
    catch (const std::exception& error)
    {
        const auto index = std::ranges::find(m_trophyKeys, trophy.item->Key()) - m_trophyKeys.begin();
        CrashlyticsMgr::GetInstance().LogException(error, "index = " + std::to_string(index));
        return false;
    }
}

// Marked as claimed first: the gold may raise a trophy, and diamonds save the game.
void TrophyMgr::PayLevels(TrophyId trophy, int lastLevel)
{
    int& claimed = SavedOf(*trophy.item).claimedLevel;
    // Has to be worked out before claimed is raised, as claimed refers to the saved value and sets
    // the start of the range. With 1 claimed and a lastLevel of 3, levels 2 and 3 are paid as one
    // sum.
    const TrophyReward reward = GetRewardOfLevels(trophy, claimed + 1, lastLevel);
    // A lower lastLevel must not make paid levels claimable again.
    claimed = std::max(claimed, lastLevel);
    ItemMgr::GiveRewards(reward.gold, reward.diamonds);
    for (const int item : reward.items)
        ItemMgr::GetInstance().GetItemToUserData(item);
    Send<GameEvent::GetTrophyReward>(trophy.item->type, trophy.item->subType);
    Track(TAEventType::trophy_reward, *trophy.item, lastLevel);
}

// ---- Looks ----------------------------------------------------------------------------------------------------------------

std::string TrophyMgr::GetTrophyName(TrophyId trophy) const
{
    return trophy.item ? LanguageMgr::GetInstance().GetLanguageText(trophy.item->name) : "";
}

Colour TrophyMgr::GetItemTitleTxtColor(TrophyId trophy) const
{
    constexpr const char* byRarity[] = {"6F6F6F", "6F6F6F", "03A227", "036FA1", "A1039D", "BA7203"};
    // The table covers rarities 0 to 5, where 0 stands for no level yet; a rarity in the trophy
    // table has to stay within it.
    return CSUtils::ColorFromHex(byRarity[GetTrophyRare(trophy, false)]);
}

TrophyMgr::Sprite TrophyMgr::LoadItemSprite(const std::string& icon)
{
    return ResourceMgr::GetInstance().LoadSprite(AtlasType::trophy, icon);
}

TrophyMgr::Sprite TrophyMgr::LoadItemSprite(TrophyId trophy, bool)
{
    return trophy.item ? LoadItemSprite(trophy.item->icon) : nullptr;
}

TrophyMgr::Sprite TrophyMgr::LoadByRarity(const char* stem, TrophyId trophy, bool isComplete) const
{
    // Before the first level the rarity is 0, which borrows the pictures of rarity 1.
    return LoadItemSprite(Config::Numbered(stem, std::max(GetTrophyRare(trophy, isComplete), 1)));
}

TrophyMgr::Sprite TrophyMgr::LoadItemBgSprite(TrophyId trophy, bool isComplete) const
{
    return LoadByRarity("h_trophy_base", trophy, isComplete);
}

TrophyMgr::Sprite TrophyMgr::LoadItemLvBgSprite(TrophyId trophy, bool isComplete) const
{
    if (IsTrophyMaxLevel(trophy))
        return ResourceMgr::GetInstance().LoadSprite(AtlasType::main, "h_rarepatent_icon");
    return LoadByRarity("h_trophy_level", trophy, isComplete);
}

TrophyMgr::Sprite TrophyMgr::LoadItemProgressBarSprite(TrophyId trophy) const
{
    return LoadByRarity("h_trophy_bar", trophy, false);
}

// ---- What is counted. Not all of it has a trophy ----------------------------------------------------------------------------

void TrophyMgr::RegisterEvents()
{
    using enum GameEvent;
    using Mgr = TrophyMgr;
    const auto listen = [this](GameEvent event, void (Mgr::*method)(const Payload&)) { EventBus::Register(event, this, method); };
    listen(CurePatient, &Mgr::OnCurePatient);
    listen(RecruitRole, &Mgr::OnRecruitRole);
    listen(PromotePatient, &Mgr::OnPromotePatient);
    listen(UpdateRedDotState, &Mgr::OnNewIllustrate);
    listen(GoldChanged, &Mgr::OnGoldChanged);
    listen(DepartmentUpdate, &Mgr::OnDepartmentUpdate);
    listen(ProcessGameEvent, &Mgr::CountOne<TrophyType::FinishEvent>);
    listen(DailySignIn, &Mgr::CountOne<TrophyType::SignIn>);
    listen(SlotOnce, &Mgr::CountOne<TrophyType::SlotReward>);
    listen(PlayVideoComplete, &Mgr::CountOne<TrophyType::WatchAd>);
    listen(MissionGetRewardFinish, &Mgr::OnMissionGetRewardFinish);
    listen(MissionExpRewardBoxAccepted, &Mgr::OnMissionExpRewardBoxAccepted);
    listen(GetRewardFinish, &Mgr::OnGetRewardFinish);
    listen(CleanTrash, &Mgr::CountOne<TrophyType::CleanTrash>);
    listen(FinishFixDepartmentDevice, &Mgr::CountOne<TrophyType::FixEquipment>);
    listen(RemoveGhost, &Mgr::CountOne<TrophyType::CatchGhost>);
    listen(GetClickCarAward, &Mgr::CountOne<TrophyType::ClickCarAward>);
}

// Raises the count of the type and then that of the department's own trophy. All names no single
// department, so it is left out of the second step.
void TrophyMgr::CountBoth(TrophyType type, DepartmentType department)
{
    Count(type);
    if (department != DepartmentType::All)
        AddTrophyCount(int(type), int(department), 1);
}

void TrophyMgr::OnCurePatient(const Payload& payload)
{
    const Patient* const patient = payload.Object<Patient>(0);
    if (!patient || payload.Get(1, CureResultType::Failed) != CureResultType::Success)
        return;
    const DepartmentType department = patient->GetRoleData()->BelongDepartmentType;
    CountBoth(TrophyType::CurePatient, department);
    if (RoleMgr::IsHidePatient(patient))
        CountBoth(TrophyType::CureHidePatient, department);
}

void TrophyMgr::OnRecruitRole(const Payload& payload)
{
    const Config::StaffCell* const staff = Config::StaffConfig::getInstace().getCell(payload.Get(0, -1));
    const DepartmentType department = payload.Get(1, DepartmentType::Unkown);
    if (staff && staff->roletype == int(RoleType::Nurse))
        CountBoth(TrophyType::EmployNurse, department);
    if (staff && staff->roletype == int(RoleType::Doctor))
        CountBoth(TrophyType::EmployDoctor, department);
    // Outside both tests, so a recruit of another role, or with an id the table lacks, counts here
    // as well.
    Count(TrophyType::EmployStaff);
}

void TrophyMgr::OnPromotePatient(const Payload& payload)
{
    CountBoth(TrophyType::PromotePatient, payload.Get(0, DepartmentType::Unkown));
}

// The man and the woman of one rare kind count once, for whoever comes first.
void TrophyMgr::OnNewIllustrate(const Payload& payload)
{
    // The same event is sent with a red dot type alone, as the sign-in page does; only the form
    // with Illustrate and an id is of use here.
    if (payload.Count() != 2 || payload.Get(0, RedDotType::Unkonwn) != RedDotType::Illustrate)
        return;
    const int id = payload.Get(1, -1);
    if (!RoleMgr::IsHidePatient(id))
        return;
    const int other = RoleMgr::GetOppositeSexTypeHidePatient(id);
    // An id of -1 means that there is no counterpart, so the kind counts at once. Otherwise the
    // second of a pair adds nothing.
    if (other == -1 || !IllustrateMgr::GetInstance().IsHaveIllustrate(other))
        Count(TrophyType::HidePatientTypeNum);
}

void TrophyMgr::OnGoldChanged(const Payload& payload)
{
    // AddTrophyCount drops amounts of 0 or less, so only gains are added up.
    AddTrophyCount(int(TrophyType::GoldMoney), int(DepartmentType::All), payload.Get(0, 0));
}

void TrophyMgr::OnDepartmentUpdate(const Payload& payload)
{
    // Only a 1 as third value means new; without that value the update counts as an upgrade.
    const bool isNew = payload.Get(2, 0) == 1;
    CountBoth(isNew ? TrophyType::UnlockFurniture : TrophyType::UpgradeFurniture, payload.Get(0, DepartmentType::Unkown));
}

void TrophyMgr::OnMissionGetRewardFinish(const Payload& payload)
{
    const MissionType period = MissionsMgr::GetMissionType(payload.Get(0, std::string()));
    if (period == MissionType::Daily)
        Count(TrophyType::DailyMission);
    if (period == MissionType::Weekly)
        Count(TrophyType::WeeklyMission);
}

void TrophyMgr::OnMissionExpRewardBoxAccepted(const Payload& payload)
{
    const Config::MissionRewardCell* const box = MissionsMgr::GetExpRewardBoxConfigData(payload.Get(0, std::string()));
    // A box that is not in the table, or belongs to another period than these two, counts for
    // nothing.
    if (box && box->reward_type == int(MissionType::Daily))
        Count(TrophyType::DailyRewardBox);
    if (box && box->reward_type == int(MissionType::Weekly))
        Count(TrophyType::WeeklyRewardBox);
}

void TrophyMgr::OnGetRewardFinish(const Payload& payload)
{
    // The event carries the kind of reward, and only the timed chest counts here; a missing kind
    // reads as Null.
    if (payload.Get(0, RewardType::Null) == RewardType::TimeTuresure)
        Count(TrophyType::OnlineRewardBox);
}
