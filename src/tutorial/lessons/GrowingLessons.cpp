// From the first coins to a better hospital: a nurse and a cabinet, the mission, the parked car, the reception.

#include "tutorial/lessons/Script.h"

#include "engine/ui/Widgets.h"
#include "progression/missions/RandMissionMgr.h"
#include "roles/RoleBase.h"
#include "roles/RoleMgr.h"
#include "roles/overhead/RoleTitleMgr.h"

namespace
{
constexpr int NurseGrant = 6000, ReceptionGrant = 2000;

SceneObject* ButtonOver(const SceneObject* car)
{
    // No car gives no button, so the guide item can be passed on even after it has been cleared.
    return car ? RoleTitleMgr::GetInstance().GetClickAwardCar(*car) : nullptr;
}

// One that is still coming, or was fined and is leaving, has no button.
SceneObject* ParkedCar()
{
    for (const auto& [id, car] : RoleMgr::GetInstance().GetRoles(RoleType::AwardCar))
        if (car && ButtonOver(&car->Object()))
            return &car->Object();
    return nullptr;
}

class RecruitNurseGuideHandler : public UnbrokenScript
{
public:
    RecruitNurseGuideHandler() : UnbrokenScript(GuideType::RecruitNurse) {}

private:
    // The values are places in InitGuideSteps, counted from zero: the two choices in the shop are
    // 1 and 3, and the praise after the second purchase is 5. A step put in before them shifts
    // these values, and also the number 4 that UIPlotDialogue compares for this lesson.
    enum Step
    {
        NurseIsChosen = 1,
        CabinetIsChosen = 3,
        CabinetIsPraised = 5
    };

    void InitGuideSteps() override
    {
        TapRoom(DepartmentType::CosPlay, "newguide_11");
        ChooseInShop("newguide_12");
        Buy("guide_03b", OnRight);
        ChooseInShop("newguide_13");
        Buy("guide_14", OnLeft);
        Say("newguide_14", Beams, GoesOn, AtTop);
        Buy("newguide_15", OnLeft);
        Say("newguide_16", Beams);
    }

    void StartGuide() override
    {
        Script::StartGuide();
        Grant(NurseGrant);
    }

    void OnFinishGuideStep(int step) override
    {
        // After step 1 the purchase in step 2 can fall away, and the lesson goes on with the
        // second choice. After step 5 the upgrade in step 6 can, which leaves the closing words.
        // After step 3 the purchase, its praise and the upgrade go together, so step 7 follows.
        if (step == NurseIsChosen || step == CabinetIsPraised)
            SkipIfTooDear(1);
        else if (step == CabinetIsChosen)
            SkipIfTooDear(3); // no upgrade either
    }

    void EndGuide() override
    {
        Script::EndGuide();
        RecoverCamera();
    }
};

class RandMissionGuideHandler : public UnbrokenScript
{
public:
    RandMissionGuideHandler() : UnbrokenScript(GuideType::RandMission) {}

private:
    void InitGuideSteps() override
    {
        Say("newguide_36", Talks, GoesOn, AtTop);                                      // at the bottom she would hide the mission
        Press("UIMainMenu", "btn_rewardbox", Direction::Down, "newguide_37", OnRight); // the mission's own button lies there
    }

    void EndGuide() override
    {
        Script::EndGuide();
        // Without a parked car the chain stops here.
        SceneObject* const car = ParkedCar();
        if (!car)
            return;
        // The car's lesson finds its button through this item, so it is set before the camera sets
        // out.
        Guide().SetCurrentGuideItem(car);
        Guide().StartGuideAt(*car, GuideType::ClickAwardCar);
    }
};

class ClickAwardCarGuideHandler : public UnbrokenScript
{
public:
    ClickAwardCarGuideHandler() : UnbrokenScript(GuideType::ClickAwardCar) {}

private:
    enum Step
    {
        // The car is step 0, its button step 1 and the reward step 2. The closing words, step 3,
        // need no name here.
        CarIsShown,
        CarIsFined,
        RewardIsTaken
    };

    void InitGuideSteps() override
    {
        Show(GuideObjType::Patient, "ClickCar", "newguide_38", Frowns, Arrow);
        RegisterUIGuideStep("UIRoleTitle", "ClickCarClick", AtBottom, GuideMaskType::Circle, Direction::Up, "newguide_39", Talks,
            OnLeft, GoesOn, TouchButton, Hand);
        Press("UIMainMenu", "btn_rewardbox", Direction::Down, "newguide_40", OnRight);
        Say("newguide_41", Beams);
    }

    static SceneObject* ButtonOverCar() { return ButtonOver(Guide().GetCurrentGuideItem()); }

    static void EnableClickBtn(bool enable)
    {
        // The button may be gone by now; then there is nothing to switch.
        if (SceneObject* const button = ButtonOverCar())
            button->Get<Button>()->SetInteractable(enable);
    }

    SceneObject* GetNormalUIWidget(const std::string& uiName, const std::string& widget) override
    {
        // The button hangs over one particular car, so in this step it is found through the guide
        // item and not by the names given at registration. Other steps use the usual search.
        return GetCurrentGuideStep() == CarIsFined ? ButtonOverCar() : Script::GetNormalUIWidget(uiName, widget);
    }

    void OnStartGuideStep(int step) override
    {
        // The button is dead while the car is only being shown, and comes alive with the step that
        // asks for the press.
        if (step == CarIsShown || step == CarIsFined)
            EnableClickBtn(step == CarIsFined);
    }

    void OnFinishGuideStep(int step) override
    {
        // With the mission completed, the end of step 1 changes nothing, and the camera and item
        // are let go after step 2. Otherwise step 2 is skipped and both are let go at once, since
        // its end will not come.
        if (step == CarIsFined && !RandMissionMgr::GetInstance().IsCurMissionCompleted()) // its reward was taken long ago
            SkipNextStep();
        else if (step != RewardIsTaken)
            return;
        RecoverCamera();
        Guide().SetCurrentGuideItem(nullptr);
    }

    void EndGuide() override
    {
        Script::EndGuide();
        // StartGuideAt refuses while a lesson runs, so it is called after the base class has done
        // its part. Without a reception nothing follows from here.
        if (SceneObject* const reception = DepartmentMgr::GetInstance().GetDepartmentTransform(DepartmentType::Reception))
            Guide().StartGuideAt(*reception, GuideType::UpgradeReception);
    }
};

class UpgradeReceptionGuideHandler : public UnbrokenScript
{
public:
    UpgradeReceptionGuideHandler() : UnbrokenScript(GuideType::UpgradeReception) {}

private:
    enum Step
    {
        RoomIsOpened,
        PieceIsChosen
    };

    void InitGuideSteps() override
    {
        TapRoom(DepartmentType::Reception, "newguide_42");
        ChooseInShop("newguide_43");
        Buy("newguide_44", OnRight);
        Say("newguide_45", Beams);
    }

    void StartGuide() override
    {
        Script::StartGuide();
        // Here the grant depends on what the player has; once the room is opened, the same sum
        // comes without a condition.
        GrantIfPoorerThan(ReceptionGrant);
    }

    void OnFinishGuideStep(int step) override
    {
        if (step == RoomIsOpened)
            Grant(ReceptionGrant);
        else if (step == PieceIsChosen)
            SkipIfTooDear(2);
    }

    void EndGuide() override
    {
        Script::EndGuide();
        RecoverCamera();
        Guide().SetCurrentGuideItem(nullptr);
    }
};

// The handlers cannot be named outside this namespace, so a new lesson here needs such an object
// as well.
const KnownLesson<RecruitNurseGuideHandler> recruitNurse;
const KnownLesson<RandMissionGuideHandler> randMission;
const KnownLesson<ClickAwardCarGuideHandler> clickAwardCar;
const KnownLesson<UpgradeReceptionGuideHandler> upgradeReception;
} // namespace
