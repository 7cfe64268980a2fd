// The first minute: Mia welcomes the director, the hall is cleaned, the first patient comes, is cured, and pays.

#include "tutorial/lessons/Script.h"

#include "roles/RoleBase.h"
#include "roles/RoleMgr.h"
#include "staff/scores/TrashMgr.h"

namespace
{
// Null when no piece is left. Asked anew each time, since the pieces vanish as the player cleans.
TrashItem* FirstTrash()
{
    return TrashMgr::GetInstance().GetFirstTrashItem();
}

class WelcomeGuideHandler : public Script
{
public:
    WelcomeGuideHandler() : Script(GuideType::WelcomeNew) {}

private:
    void InitGuideSteps() override
    {
        Say("newguide_01", Beams);
        Say("newguide_02", Talks);
    }

    // The trash is ordered as soon as the welcome starts, so that it can lie there by the time the
    // talk ends.
    void StartGuide() override
    {
        Script::StartGuide();
        Send<GameEvent::GuideCreateTrash>();
    }

    void EndGuide() override
    {
        Script::EndGuide();
        // The pieces may be gone before the talk is over, so new ones are ordered once more. Only
        // if there is still none is the cleaning lesson left out and the stream of patients
        // started directly.
        if (!FirstTrash())
            Send<GameEvent::GuideCreateTrash>();
        if (TrashItem* const trash = FirstTrash())
            Guide().StartGuideAt(trash->Object(), GuideType::CleanTrash);
        else
            Send<GameEvent::StartCreatePatient>(); // nobody else would open the doors
    }
};

class CleanTrashGuideHandler : public Script
{
public:
    CleanTrashGuideHandler() : Script(GuideType::CleanTrash) {}

private:
    // One name for each call in InitGuideSteps, in the same order. The comparison with DoorsOpen
    // below also relies on the three pieces coming first.
    enum Step
    {
        FirstPiece,
        SecondPiece,
        LastPiece,
        DoorsOpen,
        PatientIsHere,
        Welcome
    };

    void InitGuideSteps() override
    {
        Tap(GuideObjType::Trash, "Trash1", "newguide_03", Talks, Parks);
        Tap(GuideObjType::Trash, "Trash2", "newguide_04", Talks, Parks);
        Tap(GuideObjType::Trash, "Trash3", "newguide_05", Talks, GoesOn);
        Say("newguide_06", Beams, Parks);
        Show(GuideObjType::Patient, "CosPlay", "newguide_07", Talks, Arrow);
        Say("newguide_08", Talks);
    }

    // Steps 0 to 2 take whichever piece is first now, whatever name the step was registered with;
    // from DoorsOpen on the target is the first patient.
    SceneObject* GetSceneGuideObject(const GuideStepData&) override
    {
        if (GetCurrentGuideStep() < DoorsOpen)
            return ObjectOf(FirstTrash());
        return ObjectOf(RoleMgr::GetInstance().GetFirstRoleByType(RoleType::Patient));
    }

    // Waits a frame before following, so that FollowPatient reads the patient from the guide and
    // not the target before him.
    void OnStartGuideStep(int step) override
    {
        if (step == PatientIsHere) // the camera still has its last target in this frame
            Timers::NextFrame(Owner::Process(), FollowPatient);
    }

    static void FollowPatient() // until he is cured
    {
        MainCameraCtrl* const camera = MainCameraMgr::GetInstance().Controller();
        if (SceneObject* const patient = Guide().GetCurrentGuideTarget(); patient && camera)
            camera->CameraLookAtTransform(*patient, true, {}, false);
        // Outside the condition on purpose: the lock set at the end of DoorsOpen must go even if
        // the patient or the camera is missing.
        UIManager::LockUI(false);
    }

    void OnFinishGuideStep(int step) override
    {
        Script::OnFinishGuideStep(step);
        // Only the first two pieces park and need this push. The third goes on by itself, as the
        // line after it has no target in the scene.
        if (step == FirstPiece || step == SecondPiece) // the tapped piece goes in the next frame, just before this
            Timers::NextFrame(Guide().Parking(), [] { Guide().ContinueGuideAt(ObjectOf(FirstTrash())); });
        else if (step == DoorsOpen)
        {
            // Start and pause go out back to back, so that the stream does not keep running during
            // the lesson. The player is then locked out until the camera follows the patient.
            Send<GameEvent::StartCreatePatient>(); // the bar fills once
            Send<GameEvent::PauseCreatePatient>();
            UIManager::LockUI(true);
        }
        else if (step == Welcome)
            Send<GameEvent::GuidePatientGetDownWaitFinish>("");
    }

    // Starts no lesson itself, unlike the welcome: the next one has to wait for the cure.
    void EndGuide() override
    {
        Script::EndGuide();
        Guide().AwaitFirstCure();
    }
};

class CureFirstPatientGuideHandler : public Script
{
public:
    CureFirstPatientGuideHandler() : Script(GuideType::CuredFirstPatient) {}

private:
    static constexpr int Coin = 0;

    void InitGuideSteps() override
    {
        Tap(GuideObjType::Trash, "CureMoney", "guide_06", Talks, GoesOn);
        Say("guide_08", Talks);
    }

    // The coin must have been set as the guide item beforehand. If it is gone or inactive there is
    // nothing to tap, so the base start is skipped and the end of this lesson is announced
    // instead.
    void StartGuide() override
    {
        const SceneObject* const coin = Guide().GetCurrentGuideItem();
        if (coin && coin->IsActive())
            Script::StartGuide();
        else
            Send<GameEvent::EndGuide>(Type()); // whoever was faster knows it already
    }

    // The player has to be able to tap the coin, so a lock left by somebody else is lifted here.
    void OnStartGuideStep(int step) override
    {
        if (step == Coin)
            UIManager::LockUI(false);
    }

    // Only the coin step does anything at its end; after the closing line even the base version is
    // left out. The patient is released before the base version runs.
    void OnFinishGuideStep(int step) override
    {
        if (step != Coin)
            return;
        Send<GameEvent::GuidePatientGetDownWaitFinish>("");
        Script::OnFinishGuideStep(step);
    }

    void EndGuide() override
    {
        Script::EndGuide();
        RecoverCamera();
        UIManager::LockUI(false);
        Guide().SetCurrentGuideItem(nullptr);
        // Must stay last: camera, lock and guide item are cleared first, or this clean-up would
        // undo what the next lesson sets.
        Guide().StartGuide(GuideType::RecruitNurse);
    }
};

const KnownLesson<WelcomeGuideHandler> welcome;
const KnownLesson<CleanTrashGuideHandler> cleanTrash;
const KnownLesson<CureFirstPatientGuideHandler> firstCure;
} // namespace
