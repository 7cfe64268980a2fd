// What Mia explains when it first happens: the emergency room, a star, complaints, a broken machine.

#include "tutorial/lessons/Script.h"

#include "core/LanguageMgr.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "roles/RoleBase.h"
#include "roles/RoleMgr.h"

namespace
{
// Gold added to what the player owns: the first sum in any case, the second only to a player who
// has less than that.
constexpr int CasualtyGrant = 6000, HandymanGrant = 2000;

class UnlockDepartCasualtyGuideHandler : public Script
{
public:
    UnlockDepartCasualtyGuideHandler() : Script(GuideType::UnlockDepartCasualty) {}

private:
    // Positions in the order of the calls in InitGuideSteps, counted from 0: Buy is the sixth
    // call, hence 5, and the ambulance follows as 6. A step added or moved there shifts these
    // numbers.
    enum Step
    {
        NurseIsHired = 5,
        AmbulanceIsShown
    };

    void InitGuideSteps() override
    {
        Say("newguide_17", Beams);
        TapRoom(DepartmentType::Casualty, "newguide_18");
        Unlock("newguide_19");
        TapRoom(DepartmentType::Casualty, "newguide_20");
        ChooseInShop("newguide_12");
        // Parks, because the next step needs an ambulance to point at and there may be none yet;
        // LookForAmbulance goes on when it has found one.
        Buy("guide_03b", OnLeft, Parks);
        // Each of the two stands still until its step is done.
        Show(GuideObjType::Patient, "Ambulance", "newguide_22", Talks, Arrow, Parks);
        Show(GuideObjType::Stretcher, "Stretcher", "newguide_23", Talks, Arrow);
    }

    // Null while no role of that type is about; the callers below use that as their test.
    static SceneObject* First(RoleType type) { return ObjectOf(RoleMgr::GetInstance().GetFirstRoleByType(type)); }

    // Rooms are found by the base class. The other two steps mean roles that come and go, so they
    // are looked up at the moment of asking. The ambulance step is registered as a Patient, which
    // is why everything but a Stretcher ends at the ambulance.
    SceneObject* GetSceneGuideObject(const GuideStepData& step) override
    {
        if (step.objType == GuideObjType::Department)
            return Script::GetSceneGuideObject(step);
        return First(step.objType == GuideObjType::Stretcher ? RoleType::Stretcher : RoleType::Ambulance);
    }

    void StartGuide() override
    {
        Script::StartGuide();
        Grant(CasualtyGrant);
    }

    // Both steps of interest park, so the lesson stands until somebody continues it. After the
    // ambulance this method does so only if there is no stretcher.
    void OnFinishGuideStep(int step) override
    {
        Script::OnFinishGuideStep(step);
        if (step == NurseIsHired)
            LookForAmbulance();
        else if (step == AmbulanceIsShown && !First(RoleType::Stretcher))
            Guide().ContinueGuide();
    }

    // Asks again after each delay of 1 until an ambulance exists, and only then hands it to the
    // guide as the next target. Static, so that it can pass itself to the timer without a handler
    // object.
    static void LookForAmbulance() // none comes while the hospital is full
    {
        if (SceneObject* const ambulance = First(RoleType::Ambulance))
            Guide().ContinueGuideAt(ambulance, true);
        else
            Timers::After(1, Guide().Parking(), LookForAmbulance);
    }

    void EndGuide() override
    {
        Script::EndGuide();
        RecoverCamera();
    }
};

// Begins at the face in the top bar, then opens the page that it is about. That stays open for the player's choice.
class PraiseScript : public UnbrokenScript
{
protected:
    PraiseScript(GuideType type, const char* page) : UnbrokenScript(type), page(page) {}
    void ExplainPraise(const char* line, const char* mood) { Explain("UIMoneyGroup", "happy_bg", line, mood, OnRight, Parks); }
    void ExplainOnPage(const char* widget, const char* line) { Explain(page, widget, line, Talks, OnLeft, GoesOn); }

private:
    // Step 0 parks, and its end opens the page whose widgets the next steps point at. Script's
    // version is not called, in keeping with UnbrokenScript, so a subclass with its own override
    // must open the page itself.
    void OnFinishGuideStep(int step) override
    {
        if (step == 0)
            UIManager::GetInstance().ShowPage(page);
    }

    // Only the pointer is kept, so the name must live as long as the handler; the subclasses pass
    // string literals.
    const char* page;
};

class HighRankBuffGuideHandler : public PraiseScript
{
public:
    HighRankBuffGuideHandler() : PraiseScript(GuideType::HighRankBuff, "UIGetBuff") {}

private:
    void InitGuideSteps() override
    {
        ExplainPraise("guide_39", Beams);
        ExplainOnPage("txt_reward_bg", "guide_40");
        ExplainOnPage("item_bg", "guide_41");
    }
};

class LowRankBuffGuideHandler : public PraiseScript
{
public:
    LowRankBuffGuideHandler() : PraiseScript(GuideType::LowRankDeBuff, "UIGetDebuff") {}

private:
    // Unlike its happy counterpart it ends with a plain line, which needs no widget on the page.
    void InitGuideSteps() override
    {
        ExplainPraise("guide_42", Frowns);
        ExplainOnPage("txt_debuff_bg", "guide_43");
        Say("guide_44", Talks);
    }
};

class FixEquipmentGuideHandler : public Script
{
public:
    FixEquipmentGuideHandler() : Script(GuideType::FixEquipment) {}

private:
    // Steps 0 and 2 in the order of InitGuideSteps; the tap on the tool room lies between them as
    // 1.
    enum Step
    {
        MachineIsShown,
        HandymanIsChosen = 2
    };

    void InitGuideSteps() override
    {
        // The line has a place for the room's name, so it is translated and filled in here, and
        // the step gets the finished text where the others pass a key.
        const std::string alarm = FormatText(LanguageMgr::GetInstance().GetLanguageText("guide_24"),
            {DepartmentDataMgr::GetInstance().GetDepartmentName(DepartmentType::CosPlay)});
        TapRoom(DepartmentType::CosPlay, alarm, Gasps);
        TapRoom(DepartmentType::ToolRoom, "guide_25");
        ChooseInShop("guide_50");
        Buy("guide_59", OnRight);
        Say("guide_26", Beams);
    }

    // A player with enough gold gets nothing, unlike in the casualty lesson, where the grant is
    // unconditional.
    void StartGuide() override
    {
        Script::StartGuide();
        GrantIfPoorerThan(HandymanGrant);
    }

    void OnFinishGuideStep(int step) override
    {
        Script::OnFinishGuideStep(step);
        // TapRoom parks, so the lesson is sent on by hand to the room of step 1. The next step is
        // used without a null check, which holds as long as a step follows this one.
        if (step == MachineIsShown) // the tap has opened no page
            Guide().ContinueGuideAt(GetSceneGuideObject(*GetNextGuideStepData()));
        else if (step == HandymanIsChosen)
            SkipIfTooDear(1);
    }

    void EndGuide() override
    {
        Script::EndGuide();
        UIManager::LockUI(false);
        RecoverCamera();
    }
};

// Nothing here refers to these objects by name; constructing them at static initialisation is
// their whole use. Each handler class that is to be known has one.
const KnownLesson<UnlockDepartCasualtyGuideHandler> unlockCasualty;
const KnownLesson<HighRankBuffGuideHandler> highRank;
const KnownLesson<LowRankBuffGuideHandler> lowRank;
const KnownLesson<FixEquipmentGuideHandler> fixEquipment;
} // namespace
