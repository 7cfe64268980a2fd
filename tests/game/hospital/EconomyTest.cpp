/*
 * Drives the player's money, experience, moods, buffs, staff and furniture through the managers
 * and compares the results with figures worked out by hand. Tests often write a starting value
 * straight into the record through data, then call player or departments and read the outcome
 * back. What was announced on the event bus is gathered as text in the shared story, which Story()
 * hands over and empties. Each comparison therefore covers only the events since the previous one,
 * and their order counts.
 */
#include "HospitalTest.h"

#include "core/GameEvent.h"
#include "data/ItemConfig.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/PowerUpMgr.h"
#include "hospital/departments/StaffConfigDataMgr.h"
#include "hospital/player/ItemMgr.h"
#include "hospital/player/LevelMgr.h"
#include "progression/collection/IllustrateMgr.h"

#include <climits>

using enum DepartmentType;

class EconomyTest : public HospitalTest
{
protected:
    // Writes down every event of a kind: name, then its numbers.
    template <auto Event> struct Listener
    {
        // The bus gets this object's address, so a listener has to stay where it was built until
        // its destructor unregisters it.
        explicit Listener(std::string name, std::string& story) : name(std::move(name)), story(story)
        {
            EventBus::Register(Event, this, &Listener::Hear);
        }
        ~Listener() { EventBus::Unregister(Event, this, &Listener::Hear); }
        // Appends one event as its name, its numbers and "; ", so spending 500 gold reads "gold
        // -500; " and an untouched story means that no listener heard anything.
        void Hear(const Payload& payload)
        {
            story += name;
            // Tries int, then int64_t, then float. The L tells a 64-bit number from an int, floats
            // get six decimals, and a value of another type leaves no trace in the story.
            for (size_t i = 0; i < payload.Count(); ++i)
                if (const auto* number = payload.Get<int>(i))
                    story += " " + std::to_string(*number);
                else if (const auto* large = payload.Get<int64_t>(i))
                    story += " " + std::to_string(*large) + "L";
                else if (const auto* part = payload.Get<float>(i))
                    story += " " + std::to_string(*part);
            story += "; ";
        }
        const std::string name;
        std::string& story;
    };
    // Returns the text and leaves story empty in one step, so a second call in a row gives "".
    std::string Story() { return std::exchange(story, ""); }
    std::string story;
    PlayerData& data = player.GetData();
};

TEST_F(EconomyTest, AFortuneNeverTurnsIntoADebt)
{
    // 100 more gold would pass the limit by 90, and 5 more diamonds by 4. The second gift of gold
    // then meets a purse that is already full.
    data.gold = INT_MAX - 10;
    data.diamond = INT_MAX - 1;
    player.AddGold(100);
    player.AddDiamond(5);
    player.AddGold(INT_MAX);
    EXPECT_EQ(player.Gold(), INT_MAX);
    EXPECT_EQ(player.Diamond(), INT_MAX);
    // The count of gold gained has to stop at the limit too, as 100 and INT_MAX together do not
    // fit into an int.
    EXPECT_EQ(HistoryMgr::GetInstance().GetHistoryCount(HistoryType::GoldMoney), INT_MAX);
    EXPECT_TRUE(player.ConsumeGold(INT_MAX, false));
    EXPECT_FALSE(player.ConsumeGold(1, false));
    EXPECT_EQ(player.Gold(), 0);
}

TEST_F(EconomyTest, EveryChangeIsToldAfterItHappened)
{
    const Listener<GameEvent::GoldChanged> gold("gold", story);
    const Listener<GameEvent::DiamondChanged> diamond("diamond", story);
    const Listener<GameEvent::PlayerLevelUp> level("level", story);
    const Listener<GameEvent::ExpChanged> exp("exp", story);
    const Listener<GameEvent::HappyChanged> happy("happy", story);
    const Listener<GameEvent::CleanChanged> clean("clean", story);
    const Listener<GameEvent::StarChanged> star("star", story);
    const auto happyAt = [&](int value) { data.happy = value; };
    const auto cleanAt = [&](int value) { data.clean = value; };

    // A new player has 2000 gold, so 2001 is refused. The story afterwards holds the 500 alone: a
    // refusal announces nothing.
    EXPECT_FALSE(player.ConsumeGold(2001, true));
    EXPECT_TRUE(player.ConsumeGold(500, false));
    EXPECT_EQ(Story(), "gold -500; ");
    // Spending nothing succeeds and is announced, while a negative price, or one diamond from an
    // empty purse, fails silently.
    EXPECT_TRUE(player.ConsumeDiamond(0));
    EXPECT_FALSE(player.ConsumeDiamond(-5));
    EXPECT_FALSE(player.ConsumeDiamond(1));
    EXPECT_EQ(Story(), "diamond 0; ");

    // Adding 0 is silent. Of the 30, the step to level 2 takes 10 and 20 stay in playerExp; the
    // level is announced before the experience, which is told as the full 30.
    player.AddExp(0);
    player.AddExp(30); // worth two levels
    EXPECT_EQ(Story(), "level 2; exp 30L; ");
    EXPECT_EQ(data.playerExp, 20);
    // At level 100 further experience brings neither a level nor an event.
    data.playerLv = 100;
    player.AddExp(5);
    EXPECT_EQ(Story(), "");

    departments.BuyDepartmentDevice(CosPlay, 5); // praise + 5
    // The bonus makes 50 into 55, which is returned although only 10 fit below 10000. The event
    // carries those 10 and the value before, 9990; once full, the call returns 0 and is silent.
    happyAt(9990);
    EXPECT_EQ(player.AddHappy(50, CosPlay), 55);
    EXPECT_EQ(player.AddHappy(50, CosPlay), 0);
    EXPECT_EQ(Story(), "happy 10 9990; ");
    // Taking 30 from 20 stops at zero, so the event says -20, and the second call has nothing left
    // to take.
    happyAt(20);
    player.MinusHappy(30, 0);
    player.MinusHappy(30, 0);
    EXPECT_EQ(Story(), "happy -20 20; ");

    // Unlike happiness, the event names the whole 5 asked for, though 9998 leaves less room than
    // that.
    cleanAt(9998);
    player.AddClean(5);
    player.AddClean(5);
    EXPECT_EQ(Story(), "clean 5; ");
    // The second argument is the floor: 300 less 400 stops at 100, hence -200. Already at the
    // floor, the last call is silent, but taking 0 is announced.
    cleanAt(300);
    player.MinusClean(0, 0);
    player.MinusClean(400, 100);
    player.MinusClean(400, 100);
    EXPECT_EQ(Story(), "clean 0; clean -200; ");

    // The return value is the number of stars reached, at most 3, while the event carries the
    // number added. A full count is still announced, with 0.
    EXPECT_EQ(player.AddStar(4), 3);
    EXPECT_EQ(player.AddStar(1), 3);
    EXPECT_EQ(Story(), "star 3; star 0; ");
}

TEST_F(EconomyTest, DiamondsAreSavedBeforeAnybodyHearsOfThem)
{
    // Reads the store while the event is being delivered, so saved shows what had been written by
    // that moment. If the event came before the save, the 7 would be missing from it.
    struct Reader
    {
        std::string saved;
        void Read(const Payload&) { saved = SaveStore::Read("PlayerData"); }
    } reader;
    EventBus::Register(GameEvent::DiamondChanged, &reader, &Reader::Read);
    player.AddDiamond(7);
    EXPECT_NE(reader.saved.find("\"diamond\":7"), std::string::npos);
}

TEST_F(EconomyTest, MoreOfABuffIsAddedToWhatIsLeft)
{
    // The expectations compare exact ticks, so Clock::Now() has to give the same value throughout
    // the test.
    const Ticks now = Clock::Now(), minute = 60 * TicksPerSecond;
    const Listener<GameEvent::StartDoubleRevenues> start("start", story);
    Ticks& end = player.EventRevenuesInfo().DoubleRevenuesTime;
    // Five minutes left and ten more make fifteen. A buff that ended a day ago, or whose end is 0
    // (now - now), counts from now instead, so that time long past does not swallow the ten
    // minutes.
    for (const auto& [left, after] : {std::pair{5 * minute, 15 * minute}, {-TicksPerDay, 10 * minute}, {-now, 10 * minute}})
    {
        end = now + left;
        player.AddDoubleRevenues(10);
        EXPECT_EQ(end, now + after);
    }
    player.AddEventRevenuesInfo(10, GameEventType::AddMoney);
    EXPECT_EQ(Story(), "start; start; start; ");
    // Parts of a minute count: 0.5 gives thirty seconds.
    player.AddSpeedCureTime(0.5f);
    EXPECT_EQ(player.EventRevenuesInfo().SpeedCureTime, now + minute / 2);
    EXPECT_EQ(HistoryMgr::GetInstance().GetHistoryCount(HistoryType::SpeedCureBuff), 1);
}

// ---- Departments ----------------------------------------------------------------------------------------------------------

TEST_F(EconomyTest, ANewHospital)
{
    // Collected in the order of the dictionary, so the comparison below fixes the order of the
    // departments as well as which are open.
    std::vector<DepartmentType> open;
    for (const auto& [department, record] : *player.CurrentHospitalData().DepartmentDataDic)
    {
        EXPECT_FALSE(record.ConfigID.empty());
        if (record.UnLock)
            open.push_back(department);
    }
    EXPECT_EQ(open, (std::vector{CosPlay, Toilet, ToolRoom, Reception, DeanOffice}));
    EXPECT_EQ(departments.GetDepartmentDoctorID(CosPlay), 120);
    // 0 stands for a post that nobody holds.
    EXPECT_EQ(departments.GetDepartmentNurseID(CosPlay), 0);
    EXPECT_EQ(departments.GetDepartmentOtherNurseID(Reception, 1), 250);
    EXPECT_EQ(departments.GetDepartmentCleanerID(ToolRoom, 1), 200);
    EXPECT_GT(departments.GetDepartmentRoleTypeID(DeanOffice, RoleType::Dean, 1), 0);
    EXPECT_TRUE(departments.IsHaveDepartmentFurnitureType(Poor, 1)); // free, though the room is still locked
    EXPECT_FALSE(departments.IsHaveDepartmentFurnitureType(CosPlay, 2));
    EXPECT_TRUE(IllustrateMgr::GetInstance().IsHaveIllustrate("1003"));

    // What a later start finds open stays as it is.
    departments.SetDepartmentDoctorID(CosPlay, 121);
    // The fixture has already called this once. If a second call filled the posts afresh, doctor
    // 120 would be back.
    departments.InitHospitalData();
    EXPECT_EQ(departments.GetDepartmentDoctorID(CosPlay), 121);
}

TEST_F(EconomyTest, BonusesOfEverythingOwnedAddUp)
{
    const PowerUpMgr& bonuses = PowerUpMgr::GetInstance();
    const Listener<GameEvent::UpdateDepartmentPowerUp> listener("bonus", story);
    const auto buy = [&](int type, int levels)
    {
        for (int level = 0; level < levels; ++level)
            departments.BuyDepartmentDevice(CosPlay, type);
    };
    buy(4, 3); // cure -0.1 s three times
    // The event carries the running total of the bonus, not the step just bought.
    EXPECT_EQ(Story(), "bonus 4 2 -0.100000; bonus 4 2 -0.200000; bonus 4 2 -0.300000; ");
    buy(2, 3);                                       // pay 10, 20, 30
    buy(8, 2);                                       // pay 5, 10, praise 5, 5
    departments.SetDepartmentDoctorID(CosPlay, 121); // cure -0.1 s, pay 30
    // 10 + 20 + 30 from one piece, 5 + 10 from another and 30 from the doctor.
    EXPECT_EQ(bonuses.GetPowerUp(CosPlay, PowerUpType::AddDepartmentPay), 105);
    EXPECT_EQ(bonuses.GetPowerUp(CosPlay, PowerUpType::AddHappy), 10);
    // Written as the same chain of additions because EXPECT_EQ compares floats exactly, and a
    // plain -0.4f might be rounded differently.
    EXPECT_EQ(bonuses.GetPowerUp(CosPlay, PowerUpType::AddCureSpeed), -0.1f + -0.1f + -0.1f + -0.1f);
    EXPECT_EQ(bonuses.GetPowerUp(Poor, PowerUpType::AddCureSpeed), 0);

    EXPECT_EQ(departments.GetDepartmentPayMoney(CosPlay), 80 + 105);
    EXPECT_FLOAT_EQ(departments.GetDepartmentCureTime(CosPlay), 4.6f);
    player.AddSpeedCureTime(1);
    // The running buff halves the time: 4.6 / 2.
    EXPECT_FLOAT_EQ(departments.GetDepartmentCureTime(CosPlay), 2.3f);
    EXPECT_FLOAT_EQ(departments.GetDepartmentTalkTime(CosPlay), 1.5f);

    Story();
    // Three levels are owned already, so twenty more would make 23 if purchases did not stop at
    // 12.
    buy(4, 20); // to the last level, and no further
    EXPECT_EQ(departments.GetDepartmentFurnitureTypeLevel(CosPlay, 4), 12);
    ExpectErrors(1);
    buy(0, 1); // no such thing: it would spoil the record
    EXPECT_FALSE(departments.IsHaveDepartmentFurnitureType(CosPlay, 0));
}

TEST_F(EconomyTest, WhatTheNextLevelBringsIsShownBeforeItIsBought)
{
    const PowerUpMgr& bonuses = PowerUpMgr::GetInstance();
    const auto text = [](const std::vector<PowerUpData>& list)
    {
        // Five characters are enough to compare: 30.000000 becomes "30.00".
        std::string all;
        for (const PowerUpData& one : list)
            all += std::string(NameOf(one.PowerUpType)) + " " + std::to_string(one.DataNum).substr(0, 5) + "; ";
        return all;
    };
    departments.BuyDepartmentDevice(CosPlay, 2);
    departments.BuyDepartmentDevice(CosPlay, 2);
    // The levels pay 10, 20 and 30, and two are owned. The first flag moves on to the next level,
    // the second leaves out the levels below: 10 + 20 now, 60 with the next, 30 for the next
    // alone, 20 for the present one alone.
    EXPECT_EQ(text(bonuses.GetFurniturePowerUp(CosPlay, 2, false, false)), "AddDepartmentPay 30.00; ");
    EXPECT_EQ(text(bonuses.GetFurniturePowerUp(CosPlay, 2, true, false)), "AddDepartmentPay 60.00; ");
    EXPECT_EQ(text(bonuses.GetFurniturePowerUp(CosPlay, 2, true, true)), "AddDepartmentPay 30.00; ");
    EXPECT_EQ(text(bonuses.GetFurniturePowerUp(CosPlay, 2, false, true)), "AddDepartmentPay 20.00; ");
    EXPECT_EQ(text(bonuses.GetFurniturePowerUp(CosPlay, 3, false, false)), "");

    EXPECT_EQ(text(bonuses.GetStaffPowerUpData(CosPlay, 130, false, false)), "");
    EXPECT_EQ(text(bonuses.GetStaffPowerUpData(CosPlay, 130, true, true)), "AddHappy 10.00; AddDepartmentPay 25.00; ");
    // With 131 hired, asking with 130 still gives the total up to the nurse in the post, not the
    // figures of 130.
    departments.SetDepartmentNurseID(CosPlay, 131);
    EXPECT_EQ(text(bonuses.GetStaffPowerUpData(CosPlay, 130, false, false)), "AddHappy 20.00; AddDepartmentPay 55.00; ");
    const int top = StaffConfigDataMgr::GetInstance().GetStaffID(CosPlay, RoleType::Nurse, 10, 1);
    departments.SetDepartmentNurseID(CosPlay, top);
    EXPECT_EQ(text(bonuses.GetStaffPowerUpData(CosPlay, 130, true, false)), "");
}

TEST_F(EconomyTest, RewardsGrowWithWhatTheHospitalEarns)
{
    const DepartmentMgr& hospital = DepartmentMgr::GetInstance();
    // All that is open earns, but it is shared among the departments that cure.
    const int pay = hospital.GetAllUnlockDepartsAverageCurePayMoney();
    EXPECT_EQ(pay, 80);
    // The pharmacy adds 40 to the earnings but does not cure, so the divisor stays 1: (80 + 40) /
    // 1.
    departments.SetDepartmentUnlock(Pharmacy);
    EXPECT_EQ(hospital.GetAllUnlockDepartsAverageCurePayMoney(), 120);
    // Frog earns 100 and also cures, so the sum is now shared by two: 220 / 2.
    departments.SetDepartmentUnlock(Frog);
    EXPECT_EQ(hospital.GetAllUnlockDepartsAverageCurePayMoney(), 110);

    // With an empty purse the balance shows the rewards alone: 10 * 110 * 2 = 2200, then 6 * 110 =
    // 660 on top. The unknown item 999 adds nothing.
    data.gold = 0;
    EXPECT_TRUE(player.GetItemToPlayerData(100, 2)); // ten cures, twice
    EXPECT_EQ(player.Gold(), 2200);
    EXPECT_FALSE(player.GetItemToPlayerData(999, 2));
    LevelMgr::GetInstance().ClaimLevelUpReward(2); // six cures and a diamond
    EXPECT_EQ(player.Gold(), 2860);
    EXPECT_EQ(player.Diamond(), 1);
}

TEST_F(EconomyTest, CanUpgradeMeansThatThePlayerCanPay)
{
    data.gold = 149;
    EXPECT_FALSE(departments.IsDepartmentCanUpgrade(CosPlay));
    data.gold = 150;
    EXPECT_TRUE(departments.IsDepartmentCanUpgrade(CosPlay));
    EXPECT_FALSE(departments.IsDepartmentCanUpgrade(Frog)); // locked
    // Buys all the furniture, surplus purchases being ignored, so that only staff is left to pay
    // for.
    for (const int type : furniture.FurnitureConfigAllTypes(CosPlay))
        for (int level = 0; level < 12; ++level)
            departments.BuyDepartmentDevice(CosPlay, type);
    data.gold = 5999;
    EXPECT_FALSE(departments.IsDepartmentCanUpgrade(CosPlay));
    data.gold = 6000; // a nurse
    EXPECT_TRUE(departments.IsDepartmentCanUpgrade(CosPlay));
}
