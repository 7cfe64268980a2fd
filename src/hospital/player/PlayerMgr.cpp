/*
 * Holds the one player record, loads and saves it, and changes it through methods that keep its
 * limits and send events. GetData loads on first use. A save first renews the presence stamp, then
 * writes the record together with rewards that are still owed; InOneSave holds such saves back and
 * makes one of them. The stamp, lastOffLineTime, also shows when the clock has gone back, upon
 * which the ends of buffs are moved. Money, scores and buffs are changed first and announced
 * after.
 */
#include "hospital/player/PlayerMgr.h"

#include "core/CSUtils.h"
#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "data/PatientConfig.h"
#include "engine/device/Device.h"
#include "engine/device/SaveBehind.h"
#include "hospital/GameMgr.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/PowerUpMgr.h"
#include "hospital/player/ItemMgr.h"
#include "hospital/player/LevelMgr.h"
#include "hospital/player/SavedGameCheck.h"
#include "hud/UnaskedPages.h"
#include "progression/HistoryMgr.h"
#include "progression/collection/IllustrateMgr.h"
#include "progression/rewards/SlotMgr.h"
#include "progression/trophies/TrophyMgr.h"
#include "roles/RoleMgr.h"
#include "services/CrashlyticsMgr.h"
#include "services/ThirdPartTAEventTool.h"
#include "tutorial/GuideMgr.h"
#include "ui/PromptText.h"
#include "visitors/death/Death.h"

namespace
{
using CSUtils::AddSaturated;

constexpr int MostClean = GameDefine::MaxClean;

// Never below 0: a saved game with debts counts as damaged.
void AddToPurse(int& purse, int amount)
{
    // The sum is clamped, not refused: 30 with -50 added becomes 0, and a sum too large for int
    // stays at the limit.
    purse = std::max(AddSaturated(purse, amount), 0);
}
} // namespace

// ---- The record -----------------------------------------------------------------------------------------------------------

PlayerData& PlayerMgr::GetData()
{
    if (!m_playerData)
        InitOrLoadData();
    return *m_playerData;
}

void PlayerMgr::InitPlayerData()
{
    if (m_playerData)
        *m_playerData = PlayerData(); // others hold on to this object
    else
        m_playerData = std::make_unique<PlayerData>();
}

void PlayerMgr::InitOrLoadData()
{
    // The record has to exist before the next two steps: Load assigns into it, and
    // SetDefaultUserData calls GetData, which would begin loading again if the pointer were still
    // null.
    InitPlayerData();
    SaveStore::Load(GameDefine::PlayerDataSaveName, [this](const std::string& text) { return Load(text); });
    SetDefaultUserData();
}

// Reads into a separate object and moves it over only after both checks, so a bad text leaves the
// present record untouched. The checks throw into the same handler that takes errors from reading:
// they are logged and give false. Empty text gives false without a log entry. The assignment goes
// to the object, not the pointer, so references to the record stay valid.
bool PlayerMgr::Load(const std::string& text)
{
    if (text.empty())
        return false;
    try
    {
        PlayerData loaded;
        Records::FromText(text, loaded);
        if (IsOldPlayerData(loaded))
            throw std::runtime_error("IsOldPlayerData");
        if (!IsPossible(loaded))
            throw std::runtime_error("saved game with impossible numbers");
        *m_playerData = std::move(loaded);
        return true;
    }
    catch (const std::exception& error)
    {
        CrashlyticsMgr::GetInstance().LogException(error);
        return false;
    }
}

void PlayerMgr::SaveData()
{
    // Inside InOneSave a request is only remembered; however many there are, one flag holds them.
    if (m_holdsSaves)
    {
        m_isSaveHeld = true;
        return;
    }
    StampPresence();
    PlayerData& data = GetData();
    // The true amounts are put back once the text is made. With 100 gold, 20 owed and 5 on the
    // floor, the file says 125 while the running game still has 100. The fields are set directly,
    // as AddGold would send events for money that was not yet paid out.
    const int gold = data.gold, diamonds = data.diamond;
    const Reward coins{.gold = GameMgr::MoneyOnTheFloor()};
    for (const Reward& owed : {UnaskedPages::GetInstance().Owed(), SlotMgr::GetInstance().Owed(), coins})
    {
        data.gold = AddSaturated(data.gold, owed.gold); // for the file alone: a game that ends by force would lose it
        data.diamond = AddSaturated(data.diamond, owed.diamonds);
    }
    const std::string text = Records::ToText(data);
    data.gold = gold;
    data.diamond = diamonds;
    SaveBehind::Write(GameDefine::PlayerDataSaveName, text,
        [this](bool saved)
        {
            if (!saved && m_lastSaveWorked) // told once, not every minute
                PromptText::GetInstance().CreatePromptText("qm_tip08");
            // A save that works sets this again, so the next failure after it is told anew.
            m_lastSaveWorked = saved;
        });
}

void PlayerMgr::InOneSave(const std::function<void()>& changes)
{
    // The earlier value is kept for nested calls: an inner one puts back true, and the outer one
    // goes on holding saves.
    const bool isInner = std::exchange(m_holdsSaves, true);
    Guard("changes that are saved together", changes);
    m_holdsSaves = isInner;
    // At the end of an inner call SaveData still finds saves held and sets the flag again, which
    // passes the request on to the outermost call.
    if (std::exchange(m_isSaveHeld, false))
        SaveData();
}

void PlayerMgr::StampPresence()
{
    // Stamping during an absence would overwrite the moment it began, and its length would be
    // lost. A clock that was set back gives HasSlept a negative time and so false; EndAbsence then
    // runs and corrects the dates.
    if (!m_isAway && !HasSlept())
        EndAbsence();
}

Ticks PlayerMgr::EndAbsence()
{
    m_isAway = false;
    // The old stamp is taken out as the new one goes in. If it said 10:00 and it is now 9:00, the
    // ends are moved back by one hour.
    const Ticks now = Clock::Now(), before = std::exchange(GetData().lastOffLineTime, now);
    if (now < before)
        MoveEndsBack(before - now);
    return before;
}

bool PlayerMgr::HasSlept()
{
    // The constant is in minutes, hence the 60 before the ticks.
    return Clock::Now() - GetData().lastOffLineTime >= GameDefine::MinOfflineRewardTime * 60 * TicksPerSecond;
}

// The clock was set back, or summer time is over: whatever runs out at a date keeps the time that it had left.
void PlayerMgr::MoveEndsBack(Ticks by)
{
    ::EventRevenuesInfo& buffs = EventRevenuesInfo();
    HospitalData& hospital = CurrentHospitalData();
    // Pointers to the fields themselves, so that one loop can change dates that live in the record
    // and in the Death roles alike.
    std::vector<Ticks*> ends{&buffs.DoubleRevenuesTime, &buffs.AutoClickTime, &buffs.ReduceRevenuesTime, &buffs.SpeedCureTime,
        &hospital.LastSpyTime, &hospital.LastDeathTime};
    for (const auto& [id, death] : RoleMgr::GetInstance().GetRoles(RoleType::Death))
        ends.push_back(&static_cast<Death&>(*death).GetDeathData().LastKillTime);
    // After a step from 10:00 to 9:00, a buff that ended at 10:20 ends at 9:20 and keeps its
    // twenty minutes. The comparison also keeps a date from falling to 0 or below.
    for (Ticks* const end : ends)
        if (*end > by) // 0 for none
            *end -= by;
    // This date is not shifted but capped: it may not lie beyond the midnight reckoned from the
    // new time, and an earlier one stays.
    Ticks& freeSpin = GetData().nextSpinResetTime;
    freeSpin = std::min(freeSpin, Calendar::Midnight(Clock::Now(), 1));
}

HospitalData& PlayerMgr::CurrentHospitalData()
{
    // GetData comes first because CurrentHospitalID does not load the record and answers 1 while
    // there is none.
    auto& hospitals = GetData().HospitalAllData;
    if (!hospitals)
        hospitals.emplace();
    return (*hospitals)[CurrentHospitalID()];
}

TimeTuresureData& PlayerMgr::TimeTuresure()
{
    auto& chest = GetData().TimeTuresureData;
    return chest ? *chest : chest.emplace();
}

EventRevenuesInfo& PlayerMgr::EventRevenuesInfo()
{
    auto& buffs = GetData().EventRevenuesInfo;
    return buffs ? *buffs : buffs.emplace();
}

OrderedMap<std::string, TrophyData>& PlayerMgr::GetTrophyData()
{
    auto& trophies = GetData().trophy;
    // The map is created before the counting, so that a call of GetTrophyData made meanwhile finds
    // it and does not start over.
    if (!trophies)
    {
        trophies.emplace();
        InitTrophyWithHistoryData();
    }
    return *trophies;
}

// A game from before there were trophies: what was achieved counts all the same.
void PlayerMgr::InitTrophyWithHistoryData()
{
    auto& history = HistoryMgr::GetInstance();
    // Without a department the count goes under All. Cures are therefore entered once as a total
    // and then again for each department.
    const auto add = [](TrophyType type, int count, DepartmentType department = DepartmentType::All)
    { TrophyMgr::GetInstance().AddTrophyCount(int(type), int(department), count); };
    add(TrophyType::CurePatient, history.GetHistoryCount(HistoryType::CurePatient));
    add(TrophyType::PromotePatient, history.GetHistoryCount(HistoryType::PromotePatient));
    for (const DepartmentType department : DepartmentDataMgr::GetInstance().GetAllDepartmentTypes())
        add(TrophyType::CurePatient, history.GetCurePatientsCount(department), department);
    add(TrophyType::GoldMoney, history.GetHistoryCount(HistoryType::GoldMoney));
    add(TrophyType::SlotReward, history.GetHistoryCount(HistoryType::Slot));
    add(TrophyType::SignIn, history.GetHistoryCount(HistoryType::SignIn));
    add(TrophyType::EmployStaff, history.GetHistoryCount(HistoryType::EmployStaff));
    add(TrophyType::BuyFurniture, history.GetHistoryCount(HistoryType::UpgradeFurniture));
    for (const int id : IllustrateMgr::GetInstance().NewIllustrateIdList())
        if (const auto* patient = Config::PatientConfig::getInstace().getCell(id); patient && patient->hide == 1)
            add(TrophyType::HidePatientTypeNum, 1);
}

void PlayerMgr::SetVolume(float volume)
{
    Setting& setting = GetData().setting;
    // One value for both sounds and music; 1.5 becomes 1 and -0.2 becomes 0.
    setting.soundVol = setting.musicVol = std::clamp(volume, 0.f, 1.f);
}

bool PlayerMgr::IsNewPlayer()
{
    return HistoryMgr::GetInstance().GetHistoryCount(HistoryType::CreatePatient) == 0;
}

bool PlayerMgr::IsInGuide()
{
    return !IsInGuideSetp(GuideType::None) && !IsGuideFinished();
}

bool PlayerMgr::IsGuideFinished()
{
    return IsInGuideSetp(GuideType::Finish);
}

bool PlayerMgr::IsInGuideSetp(GuideType guide)
{
    return GetData().guide == guide;
}

// ---- What is told of the player -------------------------------------------------------------------------------------------

void PlayerMgr::SetDefaultUserData()
{
    // Called at the end of InitOrLoadData, so diamonds and level are those of the loaded record,
    // or of a new game if none could be loaded.
    auto& analytics = ThirdPartTAEventTool::GetInstance();
    analytics.SetUserData(UserDataType::clientType, CSUtils::GetDeviceTypeName());
    analytics.SetUserData(UserDataType::version, GameDefine::Version);
    analytics.SetUserData(UserDataType::diamond, GetData().diamond);
    analytics.SetUserData(UserDataType::player_level, GetData().playerLv);
    analytics.SetUserData(UserDataType::channel, "default");
}

void PlayerMgr::SetTaDepartUserData()
{
    auto& analytics = ThirdPartTAEventTool::GetInstance();
    auto& history = HistoryMgr::GetInstance();
    // As two arguments of one call, the counts could be asked for in either order; the separate
    // variable fixes it.
    const auto sum = [&](HistoryType a, HistoryType b)
    {
        const int second = history.GetHistoryCount(b); // first: a new game's save lists its counts as they were asked for
        return AddSaturated(history.GetHistoryCount(a), second);
    };
    analytics.SetUserData(UserDataType::unlockDepartCount, DepartmentMgr::GetInstance().GetAllTpyesUnlockedDepartmentCount());
    analytics.SetUserData(UserDataType::unlockDepItemCount, sum(HistoryType::BuyFurniture, HistoryType::EmployStaff));
    analytics.SetUserData(UserDataType::upgradeDepItemCount, sum(HistoryType::UpgradeFurniture, HistoryType::UpgradeStaff));
}

void PlayerMgr::SendDataLog()
{
    CrashlyticsMgr::GetInstance().Log(Records::ToText(GetData()));
}

// ---- Money ----------------------------------------------------------------------------------------------------------------

void PlayerMgr::AddGold(int amount)
{
    // The event carries the amount asked for, even where the purse stopped at 0. Gold does not
    // save by itself and waits for the next save.
    AddToPurse(GetData().gold, amount);
    Send<GameEvent::GoldChanged>(amount);
}

bool PlayerMgr::ConsumeGold(int amount, bool autoTips)
{
    // Checked before anything changes, so a refusal leaves the purse alone and sends no event.
    if (GetData().gold < amount)
    {
        if (autoTips)
            PromptText::GetInstance().CreatePromptText("h_tip07");
        return false;
    }
    AddGold(-amount);
    return true;
}

void PlayerMgr::AddDiamond(int amount)
{
    AddToPurse(GetData().diamond, amount);
    // Saved before the event, so what listeners change in answer is not in this save. Within
    // InOneSave the request is only noted, and the write comes after those changes.
    SaveData();
    Send<GameEvent::DiamondChanged>(amount);
}

bool PlayerMgr::ConsumeDiamond(int amount)
{
    const int owned = GetData().diamond;
    // A negative price would become a gift through the minus sign below, so it is refused without
    // a message.
    if (amount < 0 || owned < 0)
        return false;
    if (owned < amount)
    {
        PromptText::GetInstance().CreatePromptText("Diamonds_insufficient");
        return false;
    }
    AddDiamond(-amount);
    return true;
}

void PlayerMgr::AddHonor(int amount)
{
    AddToPurse(GetData().honor, amount);
    Send<GameEvent::HonorChanged>(amount);
}

bool PlayerMgr::ConsumeHonor(int amount)
{
    if (GetData().honor < amount)
        return false;
    AddHonor(-amount);
    return true;
}

bool PlayerMgr::GetItemToPlayerData(int itemId, int count)
{
    const ItemMgr& items = ItemMgr::GetInstance();
    if (!items.GetItemData(itemId))
        return false;
    // The product is made in 64 bits and then brought into the range of int: 3 items worth 200
    // each give 600.
    const int amount = CSUtils::Saturated(int64_t(count) * items.GetItemMount(itemId));
    switch (ItemType(items.GetItemType(itemId)))
    {
    case ItemType::CureReward:
    case ItemType::GoldMoney:
        AddGold(amount);
        break;
    case ItemType::Diamond:
        AddDiamond(amount);
        break;
    case ItemType::Hornor:
        AddHonor(amount);
        break;
    case ItemType::NormalPatient:
        for (int patient = 0; patient < amount; ++patient)
            RoleMgr::GetInstance().AddPatientQueueNum();
        break;
    // VIP patients land here too and still give true; ItemMgr::GetItemToUserData creates them
    // after this call.
    default:
        break; // tickets are no possessions
    }
    return true;
}

// ---- Experience and scores ------------------------------------------------------------------------------------------------

bool PlayerMgr::IsMaxLevel()
{
    return GetData().playerLv >= LevelMgr::GetInstance().GetMaxLevel();
}

void PlayerMgr::AddExp(int64_t amount)
{
    // At the highest level experience is dropped, not stored, and no event is sent. The same
    // happens while LevelMgr has not read its table, as the highest level is then 0.
    if (amount <= 0 || IsMaxLevel())
        return;
    PlayerData& data = GetData();
    const int64_t need = LevelMgr::GetInstance().GetLevelUpExp(data.playerLv + 1);
    data.playerExp += amount;
    // With 90 points, 35 more and a need of 100, the level rises and 25 points remain. There is no
    // loop: a remainder that is enough for another level stays until the next call.
    if (data.playerExp >= need)
    {
        ++data.playerLv;
        data.playerExp -= need;
        // Copied, so that the event and both reports name the same level even if a listener
        // changes the record.
        const int level = data.playerLv;
        Send<GameEvent::PlayerLevelUp>(level);
        ThirdPartTAEventTool::GetInstance().LevelUpEvent(level);
        ThirdPartTAEventTool::GetInstance().SetUserData(UserDataType::player_level, level);
    }
    Send<GameEvent::ExpChanged>(amount);
}

namespace
{
// While praise itself is explained, it stands still.
bool IsHappyFrozen()
{
    const GuideType guide = GuideMgr::GetInstance().GetCurrentGuideType();
    return guide == GuideType::HighRankBuff || guide == GuideType::LowRankDeBuff;
}

void ChangeHappy(int& happy, int newHappy)
{
    // The new value is in place before the event, so a listener that reads the record agrees with
    // the difference it is sent. An unchanged value sends nothing.
    const int old = std::exchange(happy, newHappy);
    if (newHappy != old)
        Send<GameEvent::HappyChanged>(newHappy - old, old);
}
} // namespace

int PlayerMgr::AddHappy(int amount, DepartmentType department)
{
    int& happy = GetData().happy;
    if (amount == 0 || happy >= MostHappy || IsHappyFrozen())
        return 0;
    // The result is the sum before clamping: at 9990, with 20 and 5 from the department, praise
    // stops at 10000 and 25 is returned. Praise that was already full returns 0. A fraction in the
    // department's share is cut off.
    const int added = amount + int(PowerUpMgr::GetInstance().GetDepartmentPowerUp(department, PowerUpType::AddHappy));
    ChangeHappy(happy, std::clamp(happy + added, 0, MostHappy));
    return added;
}

void PlayerMgr::MinusHappy(int amount, int limit)
{
    int& happy = GetData().happy;
    // The comparison with the limit is needed: max alone would lift a value that already lies
    // below it. From 5000, taking 300 with a limit of 4800 gives 4800.
    if (amount != 0 && happy > limit && !IsHappyFrozen())
        ChangeHappy(happy, std::max(happy - amount, limit));
}

void PlayerMgr::AddClean(int amount)
{
    int& clean = GetData().clean;
    if (amount == 0 || clean >= MostClean)
        return;
    // The event tells the amount asked for, not the part that fitted: ten short of full, adding 50
    // moves the value by 10 and sends 50.
    clean = std::clamp(clean + amount, 0, MostClean);
    Send<GameEvent::CleanChanged>(amount);
}

void PlayerMgr::MinusClean(int amount, int limit)
{
    int& clean = GetData().clean;
    if (clean <= limit)
        return;
    // Here the event tells the real change as a negative number: 100 less 30 with a limit of 80
    // becomes 80 and sends -20.
    const int old = std::exchange(clean, std::max(clean - amount, limit));
    Send<GameEvent::CleanChanged>(clean - old);
}

int PlayerMgr::AddStar(int amount)
{
    int& star = CurrentHospitalData().Star;
    // Only the top is capped, and the event gets the real difference: one star short of the most,
    // adding 3 sends 1. The count is copied before the event, so the result belongs to this call
    // even if a listener adds stars.
    const int old = std::exchange(star, std::min(star + amount, GameDefine::MaxStarCount));
    const int now = star;
    Send<GameEvent::StarChanged>(now - old);
    return now;
}

void PlayerMgr::AddReduceRevenuesCount()
{
    int& count = CurrentHospitalData().ReduceRevenuesCount;
    // Stays at the highest int instead of wrapping into a negative count.
    count = AddSaturated(count, 1);
}

void PlayerMgr::ResetStarAndDebufCount()
{
    CurrentHospitalData().Star = CurrentHospitalData().ReduceRevenuesCount = 0;
}

// ---- Buffs ----------------------------------------------------------------------------------------------------------------

void PlayerMgr::AddEventRevenuesInfo(float minutes, GameEventType kind)
{
    StampPresence(); // or a clock that has just been set back would take these minutes, too
    ::EventRevenuesInfo& buffs = EventRevenuesInfo();
    // The later of the old end and now is the start, so a buff that is off or over begins now,
    // while 5 minutes left and 10 more make 15. Reckoned in double, so half a minute gives 30
    // seconds.
    const auto extend = [minutes](Ticks& end)
    { end = std::max(end, Clock::Now()) + Ticks(double(minutes) * 60 * double(TicksPerSecond)); };
    switch (kind)
    {
    case GameEventType::DoubleRevenues:
        return extend(buffs.DoubleRevenuesTime);
    case GameEventType::AutoClick:
        return extend(buffs.AutoClickTime);
    case GameEventType::ReduceRevenues:
        return extend(buffs.ReduceRevenuesTime);
    case GameEventType::SpeedCureTime:
        return extend(buffs.SpeedCureTime);
    default:
        return;
    }
}

void PlayerMgr::AddDoubleRevenues(float minutes)
{
    // The end is written before the event, so listeners already find the buff running.
    AddEventRevenuesInfo(minutes, GameEventType::DoubleRevenues);
    Send<GameEvent::StartDoubleRevenues>();
}

void PlayerMgr::AddAutoClick(float minutes)
{
    AddEventRevenuesInfo(minutes, GameEventType::AutoClick);
    Send<GameEvent::StartAutoClick>();
}

void PlayerMgr::AddReduceRevenues(float minutes)
{
    AddEventRevenuesInfo(minutes, GameEventType::ReduceRevenues);
    // Counts calls, not separate spells: minutes added to a running buff raise the history as
    // well.
    HistoryMgr::GetInstance().AddHistoryCount(HistoryType::ReduceRevenueBuff, 1);
    Send<GameEvent::StartReduceRevenues>();
}

void PlayerMgr::AddSpeedCureTime(float minutes)
{
    AddEventRevenuesInfo(minutes, GameEventType::SpeedCureTime);
    HistoryMgr::GetInstance().AddHistoryCount(HistoryType::SpeedCureBuff, 1);
    Send<GameEvent::StartSpeedCureTime>();
}

void PlayerMgr::StopDoubleRevenues()
{
    // Written before the event, so listeners find the buff off. MoveEndsBack passes over a 0, so a
    // clock set back cannot revive it.
    EventRevenuesInfo().DoubleRevenuesTime = 0;
    Send<GameEvent::StopDoubleRevenues>();
}

void PlayerMgr::StopAutoClick()
{
    EventRevenuesInfo().AutoClickTime = 0;
    Send<GameEvent::StopAutoClick>();
}

void PlayerMgr::StopReduceRevenues()
{
    EventRevenuesInfo().ReduceRevenuesTime = 0;
    Send<GameEvent::StopReduceRevenues>();
}

void PlayerMgr::StopSpeedCureTime()
{
    // Minutes that were left are lost: the next AddSpeedCureTime takes the later of 0 and now and
    // so starts afresh.
    EventRevenuesInfo().SpeedCureTime = 0;
    Send<GameEvent::StopSpeedCureTime>();
}
