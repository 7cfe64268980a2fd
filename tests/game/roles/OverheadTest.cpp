// Bubbles, bars and numbers: they follow, keep their time, and never act on a widget's next use.
#include "game/PlayedGame.h"

#include "core/GameEvent.h"
#include "engine/ui/Widgets.h"
#include "hospital/player/PlayerMgr.h"
#include "patients/Patient.h"
#include "roles/RoleMgr.h"
#include "roles/overhead/RoleTalkDlg.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "ui/UIManager.h"

// Events reach the fixture through the bus registration made in SetUp, and the patient is made
// without starting its AI, so what appears over it comes from the tests' own calls.
class Overhead : public PlayedGame
{
protected:
    void SetUp() override
    {
        Start();
        StopArrivals();
        patient = &NewPatient();
        EventBus::Register(GameEvent::GetCureReward, this, &Overhead::OnCureReward);
    }
    static Patient& NewPatient()
    {
        return *RoleMgr::GetInstance().CreatePatient(GameSceneEventTarget::GetInstance()->GetBirthEventBehaviour(), false);
    }
    static RoleTitleMgr& Titles() { return RoleTitleMgr::GetInstance(); }
    SceneObject* Shown(const std::string& kind) const // over the patient; of money, the latest
    {
        const SceneObject& container = *UIManager::GetInstance().GetPage("UIRoleTitle")->Root()->Find(kind);
        // Money is looked up as the last child, every other kind by the name of the patient's
        // object. A missing widget and an inactive one both come back as null, so EXPECT_FALSE
        // accepts either.
        SceneObject* const widget = kind == "AddMoeny" ? container.Children().back() : container.Find(patient->Object().Name());
        return widget && widget->IsActive() ? widget : nullptr;
    }
    void OnCureReward(const Payload& payload) { cureRewards += payload.Get(0, 0); }

    Patient* patient = nullptr;
    int cureRewards = 0;
};

TEST_F(Overhead, ASecondEmojiHasItsOwnTwoSeconds)
{
    Titles().AddEmojiEvent(*patient, 8);
    Play(1);
    Titles().AddEmojiEvent(*patient, 23);
    // The second emoji came at 1 s, so this is 2.8 s: the first one's two seconds ran out at 2 and
    // must not have hidden it. At 3.3 s its own are over too.
    Play(1.8f);
    ASSERT_TRUE(Shown("RoleMood"));
    EXPECT_EQ(Shown("RoleMood")->Find("icon")->Get<Image>()->SpriteName(), "emoji23");
    EXPECT_EQ(Shown("RoleMood")->LocalScale(), Vec3(1));
    Play(0.5f);
    EXPECT_FALSE(Shown("RoleMood"));
}

TEST_F(Overhead, OneRingBarOrBubbleAtATime)
{
    Titles().AddStateTitle(*patient, AddStateType::AddHappy, 90, 20, 2);
    Titles().AddCureTime(*patient, 2);
    Play(1);
    // One of two seconds has passed, so the bar stands halfway between 20 and 90, at 55 of 100.
    // The ring asked for meanwhile must stay away.
    EXPECT_NEAR(Shown("AddState")->Get<Slider>()->Value(), 0.55f, 0.03f);
    EXPECT_FALSE(Shown("RoleProgress"));
    Play(1.2f);
    EXPECT_FALSE(Shown("AddState"));

    Titles().AddRoleSelfTalk(*patient, std::string(40, 'a'));
    Play(1.8f);
    EXPECT_TRUE(Shown("RoleTalk"));
    Play(0.5f);
    EXPECT_FALSE(Shown("RoleTalk"));

    Titles().AddCureTime(*patient, 2);
    // With bar and bubble gone the ring is accepted: half full after one of its two seconds, full
    // after two, and still there a second later.
    for (const float share : {0.5f, 1.f, 1.f})
    {
        Play(1);
        EXPECT_NEAR(Shown("RoleProgress")->Child(0)->Get<Image>()->fillAmount, share, 0.04f);
    }
}

TEST_F(Overhead, NothingStaysOverSomebodyWhoHasLeft)
{
    Titles().AddEmojiEvent(*patient, 1);
    Titles().AddRoleSelfTalk(*patient, "Goodbye");
    Titles().AddSpyHpBar(*patient);
    Play(0.1f);
    patient->Recycle();
    for (const char* container : {"RoleMood", "RoleTalk", "SpyHp"})
        EXPECT_FALSE(Shown(container)) << container;
    // Plays past the two seconds of emoji and bubble, so whatever was still due for them comes due
    // inside this test.
    Play(3);
}

TEST_F(Overhead, MoneyIsPaidAtOnceAndRisesForASecond)
{
    const int before = PlayerMgr::GetInstance().Gold();
    Titles().AddMoenyTitle({0, 0, 12}, 12, GameEvent::CleanTrash);
    Titles().AddMoenyTitle({0, 0, 12}, 25, GameEvent::CurePatient);
    EXPECT_EQ(PlayerMgr::GetInstance().Gold(), before + 37);
    // Both payments reach the gold with no time played, but just the CurePatient one raises the
    // reward event: 25, not 37.
    EXPECT_EQ(cureRewards, 25);
    EXPECT_EQ(Shown("AddMoeny")->Get<Label>()->Text(), "+25");
    const float low = Shown("AddMoeny")->LocalPosition().y;
    Play(0.8f);
    EXPECT_GT(Shown("AddMoeny")->LocalPosition().y, low + 50);
    Play(0.4f);
    EXPECT_FALSE(Shown("AddMoeny"));
}

TEST_F(Overhead, TwoBubblesAnswerEachOther)
{
    EXPECT_EQ(Titles().GetDoctorRandomTalking(DepartmentType::Ward), "");
    Patient& other = NewPatient();
    for (Patient* speaker : {patient, &other})
        Titles().AddRoleSelfTalk(*speaker, std::string(4000, 'a'));
    Play(0.1f);
    // The other bubble is taken before the first ends, and its text is read from the same object
    // afterwards. A line under 200 letters can't be the 4000 put there, so it must be a new one.
    SceneObject& answer = *Titles().GetRoleTalkTransform(other);
    Send<GameEvent::EndRoleTalk>(patient->GetID(), other.GetID());
    Play(0.8f);
    EXPECT_FALSE(Titles().GetRoleTalkTransform(*patient)->IsActive());
    const std::string& line = answer.Find("bg/txt")->Get<Label>()->Text();
    EXPECT_TRUE(!line.empty() && line.size() < 200 && !line.starts_with("t_")) << line;
}
