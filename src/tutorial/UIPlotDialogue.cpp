/*
 * Shows the current step of a lesson: the line being typed, the figure who speaks it, the box
 * around both and the spotlight on the target. Opening and refreshing lead to ShowGuideDialog,
 * which takes the step from GuideMgr once and keeps it in m_step until HideGuideMask clears it. A
 * late callback then keeps the spotlight on the target and decides whether the page itself takes
 * the taps. A tap leaves as an event, so the page does not advance the lesson on its own.
 */
#include "tutorial/UIPlotDialogue.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "engine/ui/FlatFigure.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/shop/UIFurnitureLevelUp.h"
#include "roles/RoleBase.h"
#include "tutorial/GuideMask.h"
#include "tutorial/GuideMgr.h"
#include "ui/TypeWriter.h"
#include "ui/UIManager.h"

static const NamedPage<UIPlotDialogue> page;
static const NamedComponent<SkeletalTalkRole> skeletalTalkRole("SkeletalTalkRole");

namespace
{
constexpr Vec2 UpBasePos{0, 580}, DownBasePos{0, -437}, LowestBasePos{0, -670};
constexpr float ArrowDip = 20, ArrowSeconds = 0.2f;
constexpr int AfterCameraAndTitles = 250; // in the late phase

// What stands for {0} in the line of the moment.
std::optional<std::string> MissingWord()
{
    // No value means that the line is typed as it stands. An empty word still goes through
    // FormatText, so {0} disappears when the patient or the shop is not there. The step numbers
    // count from zero in the order in which the lesson registers its steps: for RecruitNurse, 4 is
    // the purchase after the second choice in the shop. Reordering a lesson's steps means changing
    // them here too.
    const GuideMgr& guide = GuideMgr::GetInstance();
    const int step = guide.GetCurrentGuideStep();
    const GuideType lesson = guide.GetCurrentGuideType();
    if (lesson == GuideType::FixEquipment && step == 2)
        return LanguageMgr::GetInstance().GetLanguageText("h_name_room07");
    if (lesson == GuideType::HidePatient)
    {
        const SceneObject* const item = guide.GetCurrentGuideItem();
        const RoleBase* const patient = item ? item->Get<RoleBase>() : nullptr;
        return patient ? DepartmentDataMgr::GetInstance().GetDepartmentName(patient->GetRoleData()->BelongDepartmentType) : "";
    }
    const auto* const shop = UIManager::GetInstance().GetPage<UIFurnitureLevelUp>();
    if (lesson == GuideType::UpgradeDepart && (step == 5 || step == 6))
        return shop && shop->Root() ? shop->GetCurrnetItemName() : "";
    if ((lesson == GuideType::UpgradeReception && (step == 1 || step == 2)) || (lesson == GuideType::RecruitNurse && step == 4))
        return shop ? shop->GetGuideItemCellName() : "";
    return std::nullopt;
}

Vec2 MiddleOf(const SceneObject& widget) // in pixels
{
    const auto corners = widget.Get<UiRect>()->WorldCorners();
    return RootCanvas::Get()->ToPixels((corners[0] + corners[2]) / 2.f);
}

// Itself, or the one that stands in its place while it is hidden. What cannot get better has neither.
bool HasButton(const SceneObject& widget)
{
    return std::ranges::any_of(widget.Parent()->Children(), [middle = MiddleOf(widget)](const SceneObject* each)
        { return each->IsActive() && each->Get<Button>() && each->Get<UiRect>()->ContainsScreenPoint(middle); });
}
} // namespace

// ---- The figure -------------------------------------------------------------------------------------------------------------

void SkeletalTalkRole::PlayGuideAnimation(std::string name)
{
    constexpr const char* TalkAniNames[] = {"jiangshu", "zhuli_jiangshu", "zhuli_jiangshu2"};
    // The index drawn now is for the next talk; this one uses the index drawn last time, so the
    // first talk is "jiangshu". The bounds of the draw belong to the length of the list. Another
    // clip name is played as given.
    if (name.empty() || name == TalkAniNames[0])
        name = TalkAniNames[std::exchange(m_talkIndex, CSUtils::RandomInt(0, 2))];
    PlayAnimationOnce(name, [this](const std::string&) { PlayLoopAnimation("idle"); });
}

void SkeletalTalkRole::PlayAnimation(const std::string& name, bool loop, Completed onComplete)
{
    FlatFigure& figure = *Get<FlatFigure>();
    // The figure is listened to once, however many clips follow; a second listener would answer
    // the same end twice.
    if (!std::exchange(m_isListening, true))
        figure.ListenToEnds(
            [this](const std::string& clip)
            {
                // The callback is taken out before it runs, because it may start the next clip and
                // so write m_cb itself, as the return to "idle" does.
                if (const Completed completed = std::exchange(m_cb, {}))
                    completed(clip);
            });
    figure.SetUpPose();
    figure.Play(name, loop);
    m_cb = std::move(onComplete);
}

// ---- Coming and going -------------------------------------------------------------------------------------------------------

void UIPlotDialogue::RegisterComponents()
{
    m_uiView->isAtOnce = true;
    m_imgArrow = RegistCompent<UiRect>("base/img_arrow");
    m_baseNode = RegistCompent<UiRect>("base");
    m_roleNode = RegistCompent<UiRect>("base/role");
    m_skeletalRole = RegistCompent<SkeletalTalkRole>("base/role/spine_role");
    m_roleName = RegistCompent<Label>("base/role/name_bg/txt_name");
    m_typeWriter = RegistCompent<TypeWriter>("base/txt_content");
    m_guideMask = RegistCompent<GuideMask>("img_black_mask");
    // The layout is remembered before anything moves. PutBox and PlaceSpeaker reckon from these
    // values each time, so shifts and scales do not add up from step to step.
    m_leftRolePos = m_roleNode->AnchoredPosition();
    m_lineSize = m_typeWriter->Get<UiRect>()->SizeDelta();
    m_lineRest = m_typeWriter->Get<UiRect>()->AnchoredPosition();
    m_roleScale = m_skeletalRole->Object().LocalScale().x;
    m_arrowRest = m_imgArrow->AnchoredPosition();
    // Late in the frame, so that the spotlight is laid where the target stands after the camera
    // has moved.
    Timers::Late(AfterCameraAndTitles, Owner(gameObject), [this] { FollowTarget(); });
}

void UIPlotDialogue::OnOpened()
{
    UIBase::OnOpened();
    // The shift is read anew on each call, so the arrow follows when PutBox changes it, without a
    // new tween.
    const auto dip = [this](float down) { m_imgArrow->SetAnchoredPosition(m_arrowRest + m_arrowShift - Vec2(0, down)); };
    m_arrowMove = Tweens::Value(Owner(m_imgArrow), 0, ArrowDip, ArrowSeconds, dip);
    m_arrowMove.SetEase(Ease::OutSine).SetLoops(-1, Tween::Loop::ThereAndBack);
    ShowGuideDialog(); // a frame later the box would flicker between two lines
}

void UIPlotDialogue::Refresh()
{
    UIBase::Refresh();
    Send<GameEvent::BeginPlotDialog>(m_pageData);
    if (GuideMgr::GetInstance().IsGuide())
        ShowGuideDialog();
    else
        CloseMe();
}

void UIPlotDialogue::OnClosed()
{
    UIBase::OnClosed();
    // This also forgets the step. Otherwise ShowGuideDialog would take the same step for one
    // already shown when the page opens again.
    HideGuideMask();
    StopArrowMovement();
    m_bgShadeInOut = true;
    // PlaceBox reads this position to learn whether Mia is already at the lowest place, so the
    // next opening must begin from the usual one.
    m_baseNode->SetAnchoredPosition(DownBasePos);
    m_roleName->SetText("");
}

void UIPlotDialogue::StopArrowMovement()
{
    m_arrowMove.Stop();
    m_imgArrow->SetAnchoredPosition(m_arrowRest);
}

// ---- A step -----------------------------------------------------------------------------------------------------------------

void UIPlotDialogue::ShowGuideDialog()
{
    const GuideMgr& guide = GuideMgr::GetInstance();
    const GuideStepData* const step = guide.GetCurrentGuideStepData();
    // A parked lesson still reports the step that is done, and m_step is already cleared by then.
    // Without the check for parking, a refresh would show the finished step again.
    if (!step || step == m_step || guide.IsParked())
        return;
    // The order matters from here on. FollowTarget needs m_step and m_target, PlaceBox needs the
    // side that PlaceSpeaker chose, and it asks for the spotlight that FollowTarget switches on.
    m_step = step;
    m_target = guide.GetGuideWidget(*step);
    TypeLine(step->talking);
    PlaceSpeaker(*step);
    const GuideStepData* const before = guide.GetPreGuideStepData();
    m_guideMask->UpdateTarget(m_target.Get(), step->maskType, !before || !before->PointsLike(*step));
    FollowTarget();
    PlaceBox(*step);
}

// Mia makes way for what she explains: further down, or to the other end of the screen. Once down, she stays off the page.
void UIPlotDialogue::PlaceBox(const GuideStepData& step)
{
    const Vec2 low = m_baseNode->AnchoredPosition() == LowestBasePos ? LowestBasePos : DownBasePos;
    const Vec2 own = step.isUpRole ? UpBasePos : low, other = step.isUpRole ? DownBasePos : UpBasePos;
    const bool isAboutWidget = Spotlight() && step.maskType == GuideMaskType::Rect;
    // A step at the bottom tries down, lowest, up; one at the top tries up and then down. If the
    // target is covered everywhere, the last entry brings the box back to its own place.
    for (const Vec2 place : {own, step.isUpRole ? own : LowestBasePos, other, own})
    {
        // The box is moved before it is judged, since the mask is compared with the nodes where
        // they now stand.
        PutBox(place);
        if (!isAboutWidget || (!m_guideMask->IsCoveredBy(*m_baseNode) && !m_guideMask->IsCoveredBy(*m_roleNode)))
            return;
    }
}

// At the top there is room for the box alone, so that a room below it can be seen: Mia looks out of its end, beside the line.
void UIPlotDialogue::PutBox(Vec2 place)
{
    constexpr float SmallScale = 0.55f, HerEnd = 200;
    constexpr Vec2 SmallRolePos{-382, -46}; // on the left
    const bool isSmall = place == UpBasePos;
    // With Mia on the right at the top, side is -1 and taken is 200: she stands at x 382, the line
    // loses 200 and moves 100 to the left, and the arrow moves 200 to the left. On the left, the
    // line moves 100 to the right and the arrow stays.
    const float side = m_isLeft ? 1 : -1, taken = isSmall ? HerEnd : 0;
    m_baseNode->SetPivot({0.5f, isSmall ? 0.5f : 1});
    m_baseNode->SetAnchoredPosition(place);
    m_roleNode->SetAnchoredPosition((isSmall ? SmallRolePos : m_leftRolePos) * Vec2(side, 1));
    // The size is set on the node and the mirroring on the figure inside it, so neither overwrites
    // the other.
    m_roleNode->Object().SetLocalScale(Vec3(isSmall ? SmallScale : 1));
    UiRect& line = *m_typeWriter->Get<UiRect>();
    line.SetSizeDelta(m_lineSize - Vec2(taken, 0));
    line.SetAnchoredPosition(m_lineRest + Vec2(side * taken / 2, 0));
    m_arrowShift = {m_isLeft ? 0 : -taken, 0};
}

void UIPlotDialogue::TypeLine(const std::string& key)
{
    std::string line = LanguageMgr::GetInstance().GetLanguageText(key);
    if (const auto word = MissingWord())
        line = FormatText(line, {*word});
    m_typeWriter->Get<Label>()->SetFont(LocalizationMgr::GetFont(LanguageMgr::GetInstance().GetSystemLanguage()));
    m_typeWriter->StartTyper(line);
}

void UIPlotDialogue::PlaceSpeaker(const GuideStepData& step)
{
    TextExtension::SetText(m_roleName.Get(), step.roleName);
    // In RecruitNurse she stands on the right, whatever leftTalkRole says.
    m_isLeft = step.leftTalkRole && !GuideMgr::GetInstance().IsCurrentGuideType(GuideType::RecruitNurse);
    m_skeletalRole->Object().SetLocalScale(m_roleScale * Vec3(m_isLeft ? 1 : -1, 1, 1));
    m_skeletalRole->PlayGuideAnimation(step.roleAction);
}

// Where there is nothing to see or nothing to press, Mia only talks, and the whole page takes the tap that goes on.
void UIPlotDialogue::FollowTarget()
{
    if (!m_step)
        return;
    // Follow comes first: only when it succeeds is m_target dereferenced. The answer is worked out
    // anew on each call, so a button that appears or vanishes during the step switches between
    // spotlight and plain talk.
    const bool isLit = m_guideMask->Follow() && (m_step->completeType != GuideCompleteType::TouchButton || HasButton(*m_target));
    m_guideMask->Object().SetActive(isLit);
    gameObject->Get<Image>()->takesHits = !isLit;
}

const GuideMask* UIPlotDialogue::Spotlight() const
{
    return m_step && m_guideMask->IsActive() ? m_guideMask.Get() : nullptr;
}

bool UIPlotDialogue::OffersTarget() const
{
    if (!Spotlight() || !m_target)
        return false;
    if (m_step->completeType != GuideCompleteType::TouchButton)
        return true;
    // A real hit test at the middle, so a button that lies under something else does not count.
    // The hit may be a part of the button, such as its text, hence the search through the parents.
    const SceneObject* const hit = Pointer::HitAt(MiddleOf(*m_target));
    return hit && hit->GetInParents<Button>();
}

void UIPlotDialogue::ResetGuideMask()
{
    m_guideMask->ResetMask();
}

void UIPlotDialogue::HideGuideMask()
{
    // With no step, FollowTarget returns early and leaves the mask off, and IsShowingStep turns
    // false, which lets the shield between two steps take the taps.
    m_step = nullptr;
    m_guideMask->Object().SetActive(false);
}

// ---- Taps -------------------------------------------------------------------------------------------------------------------

void UIPlotDialogue::OnTouchUp(SceneObject&)
{
    if (!m_step)
        return;
    // A tap on the target goes to the scene even while the line is still being typed. Elsewhere
    // the first tap ends the typing, and only the next one reports a click on the dialogue.
    SceneObject* const target = GuideMgr::GetInstance().TargetAt(Pointer::Position());
    if (target && m_step->completeType == GuideCompleteType::ClickTarget)
        Send<SceneEvent::ClickUp>(target);
    else if (m_typeWriter->isActive())
        m_typeWriter->StopTyper();
    else
        Send<GameEvent::GuideClickPlotDialog>();
}
