/*
 * Holds the steps of one tutorial and walks through them. Init has InitGuideSteps fill the list
 * through the Register methods, and StartGuide and StartNextGuideStep move m_curGuideStep along
 * it. Each step started finds its target, sets the finger, opens the dialogue, runs the
 * OnStartGuideStep hook and is then announced by an event. Stepping past the end of the list sends
 * EndGuide instead. Targets are looked up when asked for, not when a step is registered, so the
 * pages and objects need not exist until then.
 */
#include "tutorial/BaseGuideHandler.h"

#include "core/GameEvent.h"
#include "hospital/departments/DepartmentMgr.h"
#include "services/CrashlyticsMgr.h"
#include "tutorial/GuideFingerMgr.h"
#include "tutorial/GuideMgr.h"
#include "tutorial/UIPlotDialogue.h"
#include "ui/UIManager.h"

namespace
{
// Describes a step for the crash log. Enums are written as their numbers, and a missing page or
// widget as an empty Json value, which keeps it distinct from a name.
Json ToJson(const GuideStepData& step)
{
    Json json;
    json.Set("uiName", step.uiName ? Json(*step.uiName) : Json());
    json.Set("widget", step.widget ? Json(*step.widget) : Json());
    json.Set("objType", int(step.objType));
    json.Set("fingerDir", int(step.fingerDir));
    json.Set("IsArrowFinger", step.IsArrowFinger);
    json.Set("maskType", int(step.maskType));
    json.Set("completeType", int(step.completeType));
    json.Set("talking", step.talking);
    json.Set("roleName", step.roleName);
    json.Set("roleAction", step.roleAction);
    json.Set("leftTalkRole", step.leftTalkRole);
    json.Set("bgLayer", step.bgLayer);
    json.Set("isDynamic", step.isDynamic);
    json.Set("isUpRole", step.isUpRole);
    json.Set("autoNext", step.autoNext);
    return json;
}

// Dims the background only for a step that asks for it and has no mask of its own. Without a
// current step it is not dimmed either.
void SetBackdrop(UIBase& dialogue)
{
    const GuideStepData* const step = GuideMgr::GetInstance().GetCurrentGuideStepData();
    const bool isDimmed = step && step->maskType == GuideMaskType::None && step->bgLayer;
    if (!isDimmed)
        dialogue.HideBgLayer();
    dialogue.EnableBgShadeInOut(isDimmed);
}
} // namespace

// The list is built on the first call, so entries can be added during static initialisation,
// whatever order the source files are initialised in.
std::vector<BaseGuideHandler::Make>& BaseGuideHandler::Known()
{
    static std::vector<Make> all;
    return all;
}

// ---- The steps --------------------------------------------------------------------------------------------------------------

void BaseGuideHandler::Init()
{
    // The steps are appended, so a second run would double them. The flag is set before the call,
    // which also stops an Init from inside InitGuideSteps.
    if (!std::exchange(m_inited, true))
        InitGuideSteps();
}

// Sets what the kinds of step have in common; the Register methods then overwrite what differs.
// Use the returned reference before adding another step, as a growing list may move its elements.
GuideStepData& BaseGuideHandler::AddStep(std::string talking, std::string roleAction, bool isUpRole, bool autoNext)
{
    GuideStepData& step = m_guideSteps.emplace_back();
    step.talking = std::move(talking);
    step.roleName = "h_name_npc_01";
    step.roleAction = std::move(roleAction);
    step.leftTalkRole = step.bgLayer = true;
    step.isUpRole = isUpRole;
    step.autoNext = autoNext;
    return step;
}

void BaseGuideHandler::RegisterTalkGuideStep(std::string talk, std::string roleAction, bool isUpRole, bool bgLayer, bool autoNext)
{
    AddStep(std::move(talk), std::move(roleAction), isUpRole, autoNext).bgLayer = bgLayer;
}

void BaseGuideHandler::RegisterUIGuideStep(std::string uiname, std::string widget, bool isUpRole, GuideMaskType maskType,
    Direction fingerDir, std::string talking, std::string roleAction, bool leftTalkRole, bool autoNext,
    GuideCompleteType completeType, bool isArrowFinger)
{
    GuideStepData& step = AddStep(std::move(talking), std::move(roleAction), isUpRole, autoNext);
    step.uiName = std::move(uiname);
    step.widget = std::move(widget);
    step.objType = GuideObjType::UIWidget;
    step.maskType = maskType;
    step.fingerDir = fingerDir;
    step.IsArrowFinger = isArrowFinger;
    step.leftTalkRole = leftTalkRole;
    step.completeType = completeType;
}

void BaseGuideHandler::RegisterDynamicUIGuideStep(std::string uiname, std::string widget, bool isUpRole, GuideMaskType maskType,
    Direction fingerDir, std::string talking, std::string roleAction, bool leftTalkRole, bool autoNext)
{
    RegisterUIGuideStep(std::move(uiname), std::move(widget), isUpRole, maskType, fingerDir, std::move(talking),
        std::move(roleAction), leftTalkRole, autoNext, GuideCompleteType::TouchButton, false);
    // Relies on the call above having just appended this step. The mark makes GetUIGuideWidget ask
    // the page itself instead of searching by widget name.
    m_guideSteps.back().isDynamic = true;
}

void BaseGuideHandler::RegisterSceneGuideStep(GuideObjType objType, std::string objName, bool isUpRole, GuideMaskType maskType,
    Direction fingerDir, std::string talking, std::string roleAction, bool autoNext, GuideCompleteType completeType,
    bool isArrowFinger)
{
    RegisterUIGuideStep("", std::move(objName), isUpRole, maskType, fingerDir, std::move(talking), std::move(roleAction), true,
        autoNext, completeType, isArrowFinger);
    // RegisterUIGuideStep has marked the step as a UI widget; without this line it would be looked
    // up on a page. For a department, objName must be the name of a DepartmentType value, because
    // GetSceneGuideObject converts it back.
    m_guideSteps.back().objType = objType;
}

// An index outside the list gives null instead of failing. With three steps, 0 to 2 are valid and
// 3 gives null.
const GuideStepData* BaseGuideHandler::GetStepData(int step) const
{
    return step >= 0 && step < int(m_guideSteps.size()) ? &m_guideSteps[size_t(step)] : nullptr;
}

// ---- Their targets ----------------------------------------------------------------------------------------------------------

SceneObject* BaseGuideHandler::GetSceneGuideObject(const GuideStepData& step)
{
    // Other scene kinds do not use the step's name at all: their target is whatever GuideMgr holds
    // as the current item.
    if (step.objType != GuideObjType::Department)
        return GuideMgr::GetInstance().GetCurrentGuideItem();
    const auto department = FromName<DepartmentType>(step.widget.value_or(""));
    return department ? DepartmentMgr::GetInstance().GetDepartmentTransform(*department) : nullptr;
}

SceneObject* BaseGuideHandler::GetUIGuideWidget(const GuideStepData& step)
{
    if (!step.uiName || !step.widget)
        return nullptr;
    return step.isDynamic ? GetDynamicUIWidget(step) : GetNormalUIWidget(*step.uiName, *step.widget);
}

SceneObject* BaseGuideHandler::GetNormalUIWidget(const std::string& uiName, const std::string& widget)
{
    return UIManager::GetInstance().GetWidget(uiName, widget);
}

SceneObject* BaseGuideHandler::GetDynamicUIWidget(const GuideStepData& step) const
{
    // The page picks the widget by guide type and step number, so inserting a step shifts the
    // numbers that the page has to answer for. A page without a root gives no target.
    UIBase* const page = UIManager::GetInstance().GetPage(*step.uiName);
    return page && page->Root() ? page->GetGuideWidget(m_type, m_curGuideStep) : nullptr;
}

// ---- One after the other ----------------------------------------------------------------------------------------------------

void BaseGuideHandler::StartGuide()
{
    m_curGuideStep = 0;
    // A guide without steps shows nothing and sends no event.
    if (const GuideStepData* const first = GetCurrentGuideStepData())
        StartGuideStep(*first);
}

void BaseGuideHandler::StartNextGuideStep()
{
    // Moves on before looking: after the last of three steps the index becomes 3, no step is found
    // and the guide is announced as over. The index stays there until EndGuide or StartGuide
    // resets it.
    ++m_curGuideStep;
    if (const GuideStepData* const step = GetCurrentGuideStepData())
        StartGuideStep(*step);
    else
        Send<GameEvent::EndGuide>(m_type);
}

void BaseGuideHandler::StartGuideStep(const GuideStepData& step)
{
    // Copied because the hook may move the guide on; the hook and the event still name the step
    // that was started here.
    const int index = m_curGuideStep;
    ShowSceneGuide(step);
    OnStartGuideStep(index);
    Send<GameEvent::StartGuideStep>(m_type, index);
}

// The try block spans the whole body, so a failure in the target, the finger or the dialogue is
// logged with the step's data and then passed on. The hook and the event in StartGuideStep are
// skipped in that case.
void BaseGuideHandler::ShowSceneGuide(const GuideStepData& step)
try
{
    SceneObject* const target = GuideMgr::GetInstance().GetGuideWidget(step);
    // A step of kind None has no target by design. For any other a missing one is reported, yet
    // the step goes on, so its dialogue still opens.
    if (!target && step.objType != GuideObjType::None)
        GuideMgr::GetInstance().WarnOfMissingTarget();
    GuideFingerMgr& fingers = GuideFingerMgr::GetInstance();
    const GuideStepData* const before = GetPreGuideStepData();
    if (step.fingerDir == Direction::None)
        fingers.StopAllFingers();
    else if (!before || !before->PointsLike(step))
    {
        fingers.StopAllFingers();
        fingers.ShowFinger(target, step.fingerDir, !GuideMgr::IsSceneObj(step.objType), step.IsArrowFinger);
    }
    // SetBackdrop reads the current step from GuideMgr, not the step passed in here, so GuideMgr
    // must already be on this guide.
    UIManager::GetInstance().ShowPage<UIPlotDialogue>("", SetBackdrop);
}
catch (const std::exception& error)
{
    CrashlyticsMgr::GetInstance().LogException(error, ToJson(step).Write());
    throw;
}

void BaseGuideHandler::OnFinishGuideStep(int)
{
    UIManager::GetInstance().Close<UIPlotDialogue>();
    GuideFingerMgr::GetInstance().StopAllFingers();
}

void BaseGuideHandler::EndGuide()
{
    // The steps and m_inited stay as they are, so StartGuide can run the same guide again without
    // another Init.
    m_curGuideStep = 0;
    m_guideFinished = true;
}
