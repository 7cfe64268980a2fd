// A lesson takes all input, so one that cannot go on is a dead game. Whatever it waits for is asked for again, or done without.

#include "tutorial/GuideMgr.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "core/MainCameraCtrl.h"
#include "engine/device/Device.h"
#include "engine/ui/Widgets.h"
#include "hud/UnaskedPages.h"
#include "tutorial/BaseGuideHandler.h"
#include "tutorial/UIPlotDialogue.h"
#include "ui/UIManager.h"

namespace
{
// Seconds. Past them the next step is shown without its target, and a tap ends it.
constexpr float LongestWaitForPage = 3, LongestWaitForScene = 30;
constexpr float LongestFirstVisit = 90;
constexpr Rect PlainView{{0.15f, 0.5f}, {0.7f, 0.4f}}; // shares of the screen: above Mia, clear of the edges
constexpr const char* Shop = "UIFurnitureLevelUp";

MainCameraCtrl* Eyes()
{
    return MainCameraMgr::GetInstance().Controller();
}

// On its way it locks all buttons, and what has opened by itself must be there to take.
bool IsFree(const MainCameraCtrl& camera)
{
    return !camera.HasLookTarget() && !UnaskedPages::GetInstance().IsOpen();
}

// A busy camera ignores a look, and one on its way can be called off: so it is asked in every frame in which it is free.
// "Then" must end the wait. It is told false when the place is gone.
void Look(const Lifetime& wait, SceneObject* place, bool isZoomIn, bool autoReset, const std::function<void(bool seen)>& then)
{
    const Owner owner(wait);
    const auto ask = [=, place = Ref<SceneObject>(place)]
    {
        MainCameraCtrl* const camera = Eyes();
        if (!camera || !place || !place->IsActive())
            then(false);
        else if (IsFree(*camera))
            camera->CameraLookAtTransform(*place, isZoomIn, Owned(owner, [then] { then(true); }), autoReset);
    };
    Timers::EveryFrame(owner, ask);
    ask();
}

void FreeCamera()
{
    if (MainCameraCtrl* const camera = Eyes())
        camera->CameraRecoverState();
}

// Between two steps Mia is away, and a tap would open what the next step does not expect.
SceneObject& MakeShield()
{
    UIManager& pages = UIManager::GetInstance();
    SceneObject& shield = World::Create("guide_shield");
    PlaceInLayer(shield, PageType::Guide);
    shield.Add<Canvas>().SetOrder(int(PageType::Guide) - 1);
    Image& image = shield.Add<Image>();
    image.takesHits = true;
    image.filter = [&pages](Vec2)
    {
        const auto* const dialogue = pages.GetPage<UIPlotDialogue>();
        return GuideMgr::GetInstance().IsGuide() && !(dialogue && dialogue->IsShowingStep());
    };
    return shield;
}
} // namespace

// ---- The camera -------------------------------------------------------------------------------------------------------------

void GuideMgr::StartGuideAt(SceneObject& place, GuideType type)
{
    const bool isTurn = !m_firstCure.Token() || type == GuideType::CuredFirstPatient;
    if (IsGuideFinished(type) || IsGuide() || m_approach.Token() || !isTurn)
        return;
    m_approach.Begin();
    Look(m_approach, &place, false, true,
        [this, type](bool seen)
        {
            m_approach.End();
            if (seen || type == GuideType::CuredFirstPatient) // a coin picks itself up in time, but the next lesson pays
                StartGuide(type);
            if (!IsCurrentGuideType(type))
                FreeCamera();
        });
}

// Another lesson was faster.
void GuideMgr::CancelApproach()
{
    if (!m_approach.Token())
        return;
    m_approach.End();
    FreeCamera();
}

void GuideMgr::ContinueGuideAt(SceneObject* place, bool isZoomIn, bool autoReset)
{
    if (!m_parking.Token())
        return;
    Look(m_parking, place, isZoomIn, autoReset,
        [this](bool seen)
        {
            if (!seen)
                FreeCamera();
            ContinueGuide();
        });
}

// ---- While a lesson runs ----------------------------------------------------------------------------------------------------

void GuideMgr::BeginWatch()
{
    if (!UIManager::GetInstance().GetUiRoot().Layer(PageType::Guide)->Find("guide_shield"))
        MakeShield();
    m_lesson.Begin();
    Timers::EveryFrame(m_lesson,
        [this]
        {
            CloseStrayPages();
            KeepTargetInView();
        });
}

// One that was on its way when the lesson began would cover the target, and its own button lies in the dark.
void GuideMgr::CloseStrayPages() const
{
    const BaseGuideHandler& lesson = *GetCurrentGuideHandler();
    const GuideStepData* step = lesson.GetCurrentGuideStepData();
    for (int index = lesson.GetCurrentGuideStep(); step && !step->uiName;) // Mia talks of the page that she last pointed at
        step = lesson.GetStepData(--index);
    const auto closeIfStray = [&](UIBase* page)
    {
        if (page && page->GetPageName() != m_watchTarget && !(step && step->uiName == page->GetPageName()))
            page->CloseMe();
    };
    UIManager& pages = UIManager::GetInstance();
    closeIfStray(pages.GetMaxSortingOrder(PageType::Normal));
    closeIfStray(pages.GetMaxSortingOrder(PageType::PopUp));
    closeIfStray(pages.GetPage(Shop));
}

// The player cannot move the view, but can change the window.
void GuideMgr::KeepTargetInView() const
{
    const GuideStepData* const step = ShownStep();
    SceneObject* const target = step && IsSceneObj(step->objType) ? GetGuideWidget(*step) : nullptr;
    MainCameraCtrl* const camera = Eyes();
    if (!target || !target->IsActive() || !camera || camera->HasLookTarget() || !Camera::Main())
        return;
    if (PlainView.Contains(CSUtils::Convert3DWorldPosToScreenPos(target->Position()) / Device::ScreenSize()))
        return;
    camera->CameraLookAtTransform(*target, false);
    UIManager::LockUI(false);
}

void GuideMgr::LimitParking()
{
    const GuideStepData* const next = GetNextGuideStepData();
    m_parking.Begin();
    Timers::After(next && IsSceneObj(next->objType) ? LongestWaitForScene : LongestWaitForPage, m_parking,
        [this]
        {
            FreeCamera();
            UIManager::LockUI(false);
            ContinueGuide();
        });
}

// ---- The first patient's visit ----------------------------------------------------------------------------------------------

void GuideMgr::AwaitFirstCure()
{
    UIManager::LockUI(true);
    m_firstCure.Begin();
    AwaitFirstCureFor(LongestFirstVisit);
}

void GuideMgr::AwaitFirstCureFor(float seconds)
{
    Timers::After(seconds, m_firstCure,
        [this]
        {
            if (m_approach.Token())
                return AwaitFirstCureFor(1);
            m_firstCure.End();
            UIManager::LockUI(false);
            FreeCamera();
            Send<GameEvent::EndGuide>(GuideType::CuredFirstPatient); // the buttons come back
        });
}
