/*
 * Runs one lesson at a time and moves it from step to step by events. A touch that fits the shown
 * step goes through CompleteStep to OnEndGuideStep, which starts the next step at once or parks
 * the lesson. A parked lesson goes on through ContinueGuide when the awaited page opens, or
 * through ContinueGuideAt when a patient, a stretcher or the dialogue calls for it. The EndGuide
 * event records the lesson as done, saves, and lets its handler lead on to another.
 */
#include "tutorial/GuideMgr.h"

#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "patients/Patient.h"
#include "services/ThirdPartTAEventTool.h"
#include "tutorial/BaseGuideHandler.h"
#include "tutorial/GuideFingerMgr.h"
#include "tutorial/GuideMask.h"
#include "tutorial/UIPlotDialogue.h"
#include "ui/UIManager.h"

using enum GuideType;

namespace
{
constexpr int CuresBeforeReception = 5;
constexpr float CureToLessonSeconds = 2; // its coin is pointed at after 1.1

UIPlotDialogue* Dialogue()
{
    // Null also while the page has no root, so callers ask anew each time and must be ready for
    // null.
    auto* const page = UIManager::GetInstance().GetPage<UIPlotDialogue>();
    return page && page->Root() ? page : nullptr;
}
} // namespace

void GuideMgr::Init()
{
    const auto listen = [this](auto event, void (GuideMgr::*method)(const Payload&)) { EventBus::Register(event, this, method); };
    listen(GameEvent::StartGuide, &GuideMgr::OnStartGuide);
    listen(GameEvent::EndGuide, &GuideMgr::OnEndGuide);
    listen(GameEvent::StartGuideStep, &GuideMgr::OnStartGuideStep);
    listen(GameEvent::EndGuideStep, &GuideMgr::OnEndGuideStep);
    listen(GameEvent::GuidePatientGetDownWait, &GuideMgr::OnGuidePatientGetDownWait);
    listen(GameEvent::GuideStretcherStartWait, &GuideMgr::OnGuideStretcherStartWait);
    listen(GameEvent::CurePatient, &GuideMgr::OnCurePatient);
    listen(SceneEvent::ClickUp, &GuideMgr::OnSceneClickUp);
    listen(UIEvent::UIViewOpened, &GuideMgr::OnPageReady);
    listen(UIEvent::ClickBtn, &GuideMgr::OnClickBtn);
    listen(GameEvent::RemoveGhost, &GuideMgr::OnRemoveGhost);
    listen(GameEvent::GuideClickPlotDialog, &GuideMgr::OnClickPlotDialog);
    // The static KnownLesson objects have filled this list before. Each lesson is made once here
    // and used again for every start.
    for (const BaseGuideHandler::Make make : BaseGuideHandler::Known())
    {
        const std::shared_ptr<BaseGuideHandler> lesson = make();
        m_guideHandlerDict.Add(lesson->Type(), lesson);
    }
}

// ---- Where the lesson stands ------------------------------------------------------------------------------------------------

bool GuideMgr::IsGuideFinished(GuideType type) const
{
    // With lessons switched off each one counts as finished, and that is what keeps StartGuide
    // from starting any.
    return !GameDefine::EnableGuideStep || PlayerMgr::GetInstance().GetData().guideDict.Contains(type);
}

bool GuideMgr::IsGuideFinished() const
{
    // Already true on the last step, because the handler only asks whether another step follows.
    // No lesson counts as finished too.
    return !IsGuide() || GetCurrentGuideHandler()->IsGuideFinished();
}

void GuideMgr::ResetGuideFlag()
{
    PlayerMgr::GetInstance().GetData().guideDict.Clear();
}

BaseGuideHandler* GuideMgr::GetGuideHandler(GuideType type) const
{
    const auto* const found = m_guideHandlerDict.Find(type);
    return found ? found->get() : nullptr;
}

int GuideMgr::GetCurrentGuideStep() const
{
    return IsGuide() ? GetCurrentGuideHandler()->GetCurrentGuideStep() : -1;
}

const GuideStepData* GuideMgr::GetCurrentGuideStepData() const
{
    return IsGuide() ? GetCurrentGuideHandler()->GetCurrentGuideStepData() : nullptr;
}

const GuideStepData* GuideMgr::GetPreGuideStepData() const
{
    return IsGuide() ? GetCurrentGuideHandler()->GetPreGuideStepData() : nullptr;
}

const GuideStepData* GuideMgr::GetNextGuideStepData() const
{
    return IsGuide() ? GetCurrentGuideHandler()->GetNextGuideStepData() : nullptr;
}

GuideCompleteType GuideMgr::GetCurrentGuideStepCompleteType() const
{
    const GuideStepData* const step = GetCurrentGuideStepData();
    return step ? step->completeType : GuideCompleteType::TouchButton;
}

SceneObject* GuideMgr::GetGuideWidget(const GuideStepData& step) const
{
    BaseGuideHandler* const lesson = GetCurrentGuideHandler();
    if (!lesson)
        return nullptr;
    return IsSceneObj(step.objType) ? lesson->GetSceneGuideObject(step) : lesson->GetUIGuideWidget(step);
}

SceneObject* GuideMgr::GetCurrentGuideTarget() const
{
    const GuideStepData* const step = GetCurrentGuideStepData();
    return step ? GetGuideWidget(*step) : nullptr;
}

SceneObject* GuideMgr::GetPreGuideTarget() const
{
    const GuideStepData* const step = GetPreGuideStepData();
    // Asks UIManager directly, so a lesson's own way of finding its widgets has no say here.
    return step ? UIManager::GetInstance().GetWidget(step->uiName.value_or(""), step->widget.value_or("")) : nullptr;
}

LayerMask GuideMgr::GetLayerMask(GuideObjType type)
{
    switch (type)
    {
    case GuideObjType::Department:
        return Layers::Mask({"Department"});
    case GuideObjType::Trash:
        return Layers::Mask({"Money"});
    case GuideObjType::Patient:
        return Layers::Mask({"Role"});
    default:
        return 0;
    }
}

void GuideMgr::WarnOfMissingTarget() const
{
    Errors::Warn("未找到新手引导目标节点: " + std::string(NameOf(m_curGuide)) + "->" + std::to_string(GetCurrentGuideStep()));
}

// ---- Its start and its end --------------------------------------------------------------------------------------------------

void GuideMgr::StartGuide(GuideType type)
{
    // While the first cure is awaited, only the lesson about it may start; others are turned away,
    // not queued.
    if (IsGuideFinished(type) || IsGuide() || (m_firstCure.Token() && type != CuredFirstPatient))
        return;
    for (const char* page : {"UIOffline", "UILevelUpRewards", "UIGetBuff", "UIGetRewards"})
        UIManager::GetInstance().Close(page);
    BaseGuideHandler* const lesson = GetGuideHandler(type);
    if (!lesson || IsGuide()) // closing them may have started one
        return;
    lesson->Init();
    m_firstCure.End();
    CancelApproach();
    // Set only once a handler is known to exist: the getters above use the handler without a check
    // whenever a lesson runs. It must also precede the event, as OnStartGuide does nothing without
    // a lesson.
    m_curGuide = type;
    BeginWatch();
    // Comes before the lesson's own start, because OnStartGuide closes all pages and would take
    // away one that the lesson has just opened.
    Send<GameEvent::StartGuide>(type);
    lesson->StartGuide();
}

void GuideMgr::OnStartGuide(const Payload&)
{
    if (!IsGuide())
        return;
    UIManager::GetInstance().CloseAllPages();
    UIManager::GetInstance().Close("UIFurnitureLevelUp");
    // This list differs from the one in OnEndGuide. WelcomeNew pauses the patients and does not
    // resume them at its end; CleanTrash does not pause them, yet sends the resume when it ends.
    // So after WelcomeNew they stay paused until a later lesson such as CleanTrash is over.
    if (m_curGuide != CleanTrash && m_curGuide != CuredFirstPatient)
        Send<GameEvent::PauseCreatePatient>();
}

void GuideMgr::OnEndGuide(const Payload&)
{
    if (!IsGuide())
        return;
    GuideFingerMgr::GetInstance().StopAllFingers();
    UIManager::GetInstance().Close<UIPlotDialogue>();
    // Fetched while m_curGuide still names it, as it is needed after that has been cleared.
    BaseGuideHandler& lesson = *GetCurrentGuideHandler();
    if (m_curGuide == UpgradeDepart)
    {
        m_finishUpgradeDepartGuide = true;
        m_cureCountAfterUpgradeDepartGuide = 0;
    }
    PlayerMgr& player = PlayerMgr::GetInstance();
    player.GetData().guideDict.Set(m_curGuide, true);
    if (m_curGuide != WelcomeNew && m_curGuide != CuredFirstPatient)
        Send<GameEvent::StartCreatePatient>();
    // Must be cleared before the handler's EndGuide, since StartGuide refuses a new lesson while
    // one is running. The conditions above still needed the old value.
    m_curGuide = None;
    m_waitingNextGuide = false;
    m_lesson.End();
    m_parking.End();
    player.InOneSave( // the next lesson may start here and bring a present: neither is in a file without the other
        [&]
        {
            // The mark in guideDict was set above, so this save contains it.
            player.SaveData();
            lesson.EndGuide();
        });
}

void GuideMgr::LeadOnFrom(GuideType finished)
{
    // Only the handler's follow-up runs again: nothing is marked or saved here, and a type without
    // a handler is ignored.
    if (BaseGuideHandler* const lesson = GetGuideHandler(finished))
        lesson->EndGuide();
}

// ---- What completes a step --------------------------------------------------------------------------------------------------

bool GuideMgr::AllowsTapOn(const SceneObject* object) const
{
    return !IsGuide() || (object && ShownStep() && object == GetCurrentGuideTarget());
}

// A piece of trash is small. Whoever hits the light about it, or the finger, means it all the same.
SceneObject* GuideMgr::TargetAt(Vec2 pixels) const
{
    const GuideStepData* const step = ShownStep();
    const GuideMask* const light = step && IsSceneObj(step->objType) && Dialogue() ? Dialogue()->Spotlight() : nullptr;
    SceneObject* const target = light ? GetGuideWidget(*step) : nullptr;
    return target && (light->IsInHole(pixels) || GuideFingerMgr::GetInstance().IsOnFinger(target, pixels)) ? target : nullptr;
}

void GuideMgr::OnSceneClickUp(const Payload& payload)
{
    // ShownStep has to be asked as well, because AllowsTapOn agrees to everything when no lesson
    // runs.
    if (ShownStep() && GetCurrentGuideStepCompleteType() != GuideCompleteType::TouchButton &&
        AllowsTapOn(payload.Object<SceneObject>(0)))
        CompleteStep();
}

// Whichever it is: the spotlight lets the player press one alone.
void GuideMgr::OnClickBtn(const Payload&)
{
    const GuideStepData* const step = ShownStep();
    if (!step || step->completeType == GuideCompleteType::ClickTarget)
        return;
    // A target that cannot be lit is only reported. The step is completed all the same, so the
    // lesson does not get stuck on it.
    if (step->objType != GuideObjType::None && !(Dialogue() && Dialogue()->Spotlight()))
        WarnOfMissingTarget();
    CompleteStep();
}

void GuideMgr::OnClickPlotDialog(const Payload&)
{
    const GuideStepData* const step = ShownStep();
    if (!step)
        return;
    if (step->completeType == GuideCompleteType::TouchAny || (Dialogue() && !Dialogue()->OffersTarget()))
        CompleteStep();
    // Goes by the step that was shown when the tap came, even if CompleteStep has moved the lesson
    // on since.
    if (!step->autoNext)
        CheckGuideJump();
}

void GuideMgr::CompleteStep()
{
    // The waiting flag, the time limit and the mask are settled before the event, because its
    // handler may start the next step. Callers have checked ShownStep, so there is a current step
    // to read.
    m_waitingNextGuide = !GetCurrentGuideStepData()->autoNext;
    if (m_waitingNextGuide)
        LimitParking();
    if (UIPlotDialogue* const dialogue = Dialogue())
        dialogue->HideGuideMask();
    Send<GameEvent::EndGuideStep>(m_curGuide, GetCurrentGuideStep());
}

void GuideMgr::OnEndGuideStep(const Payload&)
{
    const GuideStepData* const step = GetCurrentGuideStepData();
    if (!step)
        return;
    BaseGuideHandler& lesson = *GetCurrentGuideHandler();
    const int index = lesson.GetCurrentGuideStep();
    // Steps are reported from 1 with two digits: index 0 ends in _01, index 8 in _09 and index 9
    // in _10. The index is read beforehand, as OnFinishGuideStep may move it with SkipNextStep.
    ThirdPartTAEventTool::GetInstance().GuideFinishEvent(
        std::string(NameOf(m_curGuide)) + (index < 9 ? "_0" : "_") + std::to_string(index + 1));
    Guard("end of a lesson's step", [&] { lesson.OnFinishGuideStep(index); });
    if (step->autoNext)
        lesson.StartNextGuideStep();
    else if (step == GetCurrentGuideStepData()) // else there was nothing to wait for
        SetWaitTarget();
}

// ---- What a parked lesson waits for -----------------------------------------------------------------------------------------

void GuideMgr::SetWaitTarget()
{
    const GuideStepData* const next = GetNextGuideStepData();
    if (!next)
        return;
    // A step in the scene notes its object and a step on a page notes the page, but only the
    // page's name is compared later, in OnPageReady.
    m_watchTarget = (IsSceneObj(next->objType) ? next->widget : next->uiName).value_or("");
    if (UIPlotDialogue* const dialogue = Dialogue())
        dialogue->ResetGuideMask();
}

void GuideMgr::ContinueGuide()
{
    if (!IsGuide())
        return;
    OnStartGuideStep({}); // already: the dialogue asks whether its step is shown
    GetCurrentGuideHandler()->StartNextGuideStep();
}

void GuideMgr::OnStartGuideStep(const Payload&)
{
    m_waitingNextGuide = false;
    m_watchTarget.clear();
    m_parking.End();
}

void GuideMgr::OnPageReady(const Payload& payload)
{
    const GuideStepData* const next = GetNextGuideStepData();
    if (next && next->objType == GuideObjType::UIWidget && payload.Get(0, std::string()) == m_watchTarget)
        ContinueGuide();
}

// The first patient ever stands still until Mia has shown him. Where she will not, he must not wait for her.
void GuideMgr::OnGuidePatientGetDownWait(const Payload& payload)
{
    Patient* const patient = payload.Object<Patient>(0);
    if (!patient)
        return;
    // Only a parked CleanTrash takes up the patient. In every other case, even in that lesson
    // before it is parked, the event releases him at once.
    if (m_curGuide == CleanTrash && m_waitingNextGuide)
        ContinueGuideAt(&patient->Object(), true);
    else
        Send<GameEvent::GuidePatientGetDownWaitFinish>("");
}

void GuideMgr::OnGuideStretcherStartWait(const Payload&)
{
    // Index 6 is the seventh step. The number is tied to the order in which the lesson registers
    // its steps, and a further step must follow, because the next one is used without a check.
    if (m_curGuide == UnlockDepartCasualty && GetCurrentGuideStep() == 6)
        ContinueGuideAt(GetGuideWidget(*GetNextGuideStepData()), true);
}

void GuideMgr::CheckGuideJump()
{
    // Here the tap on the dialogue itself leads on from the second step, without waiting for a
    // page or a patient. This index also depends on the order of the steps, and a third one must
    // exist.
    if (m_curGuide == CatchGhost && GetCurrentGuideStep() == 1)
        ContinueGuideAt(GetGuideWidget(*GetNextGuideStepData()), false, false);
}

// ---- What happens in the hospital meanwhile ---------------------------------------------------------------------------------

void GuideMgr::OnCurePatient(const Payload&)
{
    if (m_firstCure.Token())
        AwaitFirstCureFor(CureToLessonSeconds);
    if (m_finishUpgradeDepartGuide && GameDefine::EnableGuideStep)
        CountCureAfterUpgradeDepart();
}

void GuideMgr::CountCureAfterUpgradeDepart()
{
    // Cures during a lesson count too, as the increment comes first. The fifth starts the
    // reception's lesson; if another lesson is running then, the next cure after it does, with the
    // count at six or more.
    if (++m_cureCountAfterUpgradeDepartGuide < CuresBeforeReception || IsGuide())
        return;
    // Disarmed before the reception is looked up, so if there is none, this way to the lesson
    // stays closed until UpgradeDepart ends again.
    m_finishUpgradeDepartGuide = false;
    m_cureCountAfterUpgradeDepartGuide = 0;
    if (SceneObject* const reception = DepartmentMgr::GetInstance().GetDepartmentTransform(DepartmentType::Reception))
        StartGuideAt(*reception, UpgradeReception);
}

void GuideMgr::OnRemoveGhost(const Payload&)
{
    // The ghost's removal ends the lesson at whatever step it stands.
    if (m_curGuide == CatchGhost)
        Send<GameEvent::EndGuide>(CatchGhost);
}
