// Lessons that nothing in the game starts. They run like the others when somebody does.

#include "tutorial/lessons/Script.h"

#include "progression/collection/IllustrateMgr.h"
#include "roles/RoleBase.h"
#include "roles/RoleMgr.h"
#include "staff/cleaners/Cleaner.h"

namespace
{
constexpr int Subsidy = 3000;

// Whoever starts this must first make the ghost the guide item, for step 0 finds its target only
// there.
class CatchGhostGuideHandler : public Script
{
public:
    CatchGhostGuideHandler() : Script(GuideType::CatchGhost) {}

private:
    void InitGuideSteps() override
    {
        Show(GuideObjType::Ghost, "Ghost", "guide_56", Talks, Hand);
        // Parks, and nothing in this class continues it: the cleaner of the next step has to be on
        // the hunt first.
        Say("guide_57", Talks, Parks);
        Show(GuideObjType::Patient, "Cleaner", "guide_58", Talks, Hand);
    }

    // The cleaner's step is registered as a Patient, so all that is not the Ghost ends at the
    // cleaner who is catching one; null if there is none.
    SceneObject* GetSceneGuideObject(const GuideStepData& step) override
    {
        if (step.objType == GuideObjType::Ghost)
            return Guide().GetCurrentGuideItem();
        return ObjectOf(RoleMgr::GetInstance().GetCatchingGhostCleaner());
    }

    // Reports the end of the ghost's step without calling the base version, so the inherited work
    // at the end of a step is left out for all three steps.
    void OnFinishGuideStep(int step) override
    {
        if (step == 0)
            Send<GameEvent::GuideGhostWaitFinish>("");
    }

    void EndGuide() override
    {
        Script::EndGuide();
        RecoverCamera();
        UIManager::LockUI(false);
        // The item is dropped so that no later lesson takes this ghost for its own target.
        Guide().SetCurrentGuideItem(nullptr);
    }
};

class UpgradeDepartGuideHandler : public Script
{
public:
    UpgradeDepartGuideHandler() : Script(GuideType::UpgradeDepart) {}

private:
    // The first Buy comes straight after the room, with no choice of a row before it, so it
    // concerns whatever the shop shows on opening. Only the second purchase has a row chosen for
    // it.
    void InitGuideSteps() override
    {
        Say("guide_09", Talks);
        Say("guide_10", Talks);
        TapRoom(DepartmentType::CosPlay, "guide_11");
        Buy("guide_12", OnLeft);
        ChooseInShop("guide_13");
        Buy("guide_14", OnLeft);
        Say("guide_15", Talks);
        Say("guide_16", Talks);
    }

    // The gold comes after the first line, well before the first purchase at step 3, and
    // regardless of what the player already has.
    void OnFinishGuideStep(int step) override
    {
        if (step == 0)
            Grant(Subsidy);
    }

    void EndGuide() override
    {
        Script::EndGuide();
        RecoverCamera();
    }
};

class UnlockDepartFrogGuideHandler : public UnbrokenScript
{
public:
    UnlockDepartFrogGuideHandler() : UnbrokenScript(GuideType::UnlockDepartFrog) {}

private:
    void InitGuideSteps() override
    {
        TapRoom(DepartmentType::Frog, "guide_17");
        Unlock("guide_18");
        Say("guide_19", Talks);
    }

    // Names Script although the parent is UnbrokenScript; that one changes only the end of a step,
    // so both names lead to the same function.
    void EndGuide() override
    {
        Script::EndGuide();
        RecoverCamera();
    }
};

// Shows the patient who is the guide item, and then his page of the collection.
class PatientScript : public UnbrokenScript
{
protected:
    using UnbrokenScript::UnbrokenScript;

private:
    // Releases the patient first, then opens his page. Without an item, or with one that is no
    // role, the page is left out and the rest of the clean-up still runs.
    void EndGuide() override
    {
        Script::EndGuide();
        Send<GameEvent::GuidePatientGetDownWaitFinish>("");
        const SceneObject* const item = Guide().GetCurrentGuideItem();
        if (const RoleBase* const patient = item ? item->Get<RoleBase>() : nullptr)
            IllustrateMgr::GetInstance().ShowPatientDetails(patient->GetRoleData()->ConfigID);
        RecoverCamera();
        // Only now, because the patient above was found through this item.
        Guide().SetCurrentGuideItem(nullptr);
    }
};

// A single step that finds its target through the base class; the page of the collection follows
// from PatientScript at the end.
class NewDiseasesGuideHandler : public PatientScript
{
public:
    NewDiseasesGuideHandler() : PatientScript(GuideType::NewDiseases) {}

private:
    void InitGuideSteps() override { Show(GuideObjType::Patient, "Poor1111", "guide_37", Talks, Hand); }
};

class HidePatientGuideHandler : public PatientScript
{
public:
    HidePatientGuideHandler() : PatientScript(GuideType::HidePatient) {}

private:
    // One step as well, so a touch ends the lesson and leads directly to the page.
    void InitGuideSteps() override { Show(GuideObjType::Patient, "Any", "guide_38", Talks, Hand); }
};

// Built at static initialisation like those of the other lessons. This makes the handlers known
// but starts none of them.
const KnownLesson<CatchGhostGuideHandler> catchGhost;
const KnownLesson<UpgradeDepartGuideHandler> upgradeDepart;
const KnownLesson<UnlockDepartFrogGuideHandler> unlockFrog;
const KnownLesson<NewDiseasesGuideHandler> newDiseases;
const KnownLesson<HidePatientGuideHandler> hidePatient;
} // namespace
