/*
 * Shows mission points as a filling bar with boxes along it, and lets the player look into a box
 * or open it. InitWithMissionType draws one period; later changes arrive as events and pass
 * through it again, so that the bar is always set from the points in MissionsMgr. Accepting a
 * mission books its points first and lets the bar follow when the flying stars land. A tapped box
 * that is ready leads to UIGetMissionExpReward, a locked one to the bubble, and an opened one to
 * nothing. Accepting on that page sends an event by which the box redraws itself.
 */
#include "progression/missions/MissionExpReward.h"

#include "core/AnimationTools.h"
#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "core/ResourceMgr.h"
#include "core/SoundMgr.h"
#include "engine/ui/Widgets.h"
#include "progression/missions/MissionsMgr.h"
#include "progression/missions/UIMission.h"
#include "ui/PromptText.h"
#include "ui/UIManager.h"
#include "ui/VerticalScrollMove.h"

static const NamedComponent<MissionExpReward> barClass("MissionExpReward");
static const NamedComponent<MissionExpRewardItem> boxClass("MissionExpRewardItem");
static const NamedComponent<BubbleTips> bubbleClass("BubbleTips");
static const NamedPage<UIGetMissionExpReward> opening;

namespace
{
// One for each of item0 to item4, in rising order. They only place the bar's fill; whether a box
// opens is decided by active_exp in the table, so the two have to be changed together.
constexpr int PointsOfBoxes[] = {300, 600, 900, 1200, 1500};
constexpr float SecondsForWholeBar = 3;
constexpr float WaitingScale = 1.1f; // of a box that can be opened
constexpr float LeastBubbleHeight = 115;

MissionsMgr& Missions()
{
    return MissionsMgr::GetInstance();
}
} // namespace

// ---- The bar --------------------------------------------------------------------------------------------------------------

void MissionExpReward::Init(UIMission& page)
{
    m_page = &page;
    m_exp = Object().Find("icon_exp/txt_exp")->Get<Label>();
    m_sliceBar = Object().Find("slider_exp")->Get<Slider>();
    m_bubbleTips = Object().Find("bubble")->Get<BubbleTips>();
    // The positions of the boxes are measured from here, so this point is the zero of the bar.
    const float start = Object().Find("slider_base")->LocalPosition().x;
    for (size_t i = 0; i < std::size(PointsOfBoxes); ++i)
    {
        SceneObject& box = *Object().Find("item" + std::to_string(i));
        m_rewardItems.emplace_back(box.Get<MissionExpRewardItem>())->RegisterCompents(page);
        m_sliderPointList.push_back(box.LocalPosition().x - start);
    }
    // The bar ends half a box beyond the last one's position: with that box at 500 and 80 wide,
    // the full length is 540. CalculateSliderValue divides by this last entry.
    m_sliderPointList.back() += m_rewardItems.back()->Get<UiRect>()->Size().x / 2;

    EventBus::Register(GameEvent::MissionGetRewardFinish, this, &MissionExpReward::OnMissionGetRewardFinish);
    EventBus::Register(GameEvent::MissionExpRewardBoxAccepted, this, &MissionExpReward::OnMissionExpRewardBoxAccepted);
    EventBus::Register(GameEvent::MissionExpChangedUpdateMissionExp, this, &MissionExpReward::OnMissionExpChanged);
}

// Takes the first box that the points do not exceed and the same share of the way to it, measured
// from the bar's start. With boxes at 100, 200, 300, 400 and 540, 450 points choose the second:
// 200 * 450 / 600 = 150, and 150 / 540 gives about 0.28. Negative points count as 0, and more than
// the last box asks for fills the bar.
float MissionExpReward::CalculateSliderValue(int curNum) const
{
    for (size_t i = 0; i < m_sliderPointList.size(); ++i)
        if (curNum <= PointsOfBoxes[i])
            return m_sliderPointList[i] * (float(std::max(curNum, 0)) / float(PointsOfBoxes[i])) / m_sliderPointList.back();
    return 1;
}

void MissionExpReward::InitWithMissionType(MissionType type)
{
    // A tween still running would go on writing its own values over those set below.
    m_sliderTween.Stop();
    const int points = Missions().GetUserMissionExp(type);
    const float share = CalculateSliderValue(points);
    // The exchange stores the new period and compares it with the old one in one step, so a change
    // of period jumps. On a rise the boxes are left alone for now; when the tween ends it calls
    // this method again, finds the share no longer above the bar, and comes to the full redraw
    // below.
    if (std::exchange(m_type, type) == type && share > m_sliceBar->Value())
        return AniUpdate(type, share);
    // A type without boxes gives null, and the smaller of the two sizes keeps the index within
    // both lists.
    if (const MissionsMgr::Boxes* const boxes = Missions().GetExpRewardBoxList(type))
        for (size_t i = 0; i < std::min(boxes->size(), m_rewardItems.size()); ++i)
            m_rewardItems[i]->InitWithTypeId(MissionsMgr::GetExpRewardBoxId(*(*boxes)[i]));
    m_exp->SetText(std::to_string(points));
    m_sliceBar->SetValue(share);
}

void MissionExpReward::AniUpdate(MissionType type, float end)
{
    // The total is copied into the lambda, which outlives this call. The number shown on the way
    // is an estimate from the share, 0.5 of 1500 being 750; the redraw at the end puts the exact
    // points there.
    const auto fill = [this, total = float(Missions().GetTotalRewardExpNum(type))](float share)
    {
        m_sliceBar->SetValue(share);
        m_exp->SetText(std::to_string(int(share * total)));
    };
    // The time goes with the distance, so the speed stays the same: from 0.25 to 0.5 takes 0.75
    // seconds. The caller comes here only for a rise, which keeps the duration above zero.
    const float now = m_sliceBar->Value();
    m_sliderTween = Tweens::Value(Owner(this), now, end, (end - now) * SecondsForWholeBar, fill);
    m_sliderTween.OnComplete([this, type] { InitWithMissionType(type); });
}

MissionExpRewardItem* MissionExpReward::GetRewardBoxItem(const std::string& boxId) const
{
    // Just the boxes of the period on the bar are searched; the id of any other gives null.
    const auto found = std::ranges::find_if(m_rewardItems, [&](const auto& box) { return box->GetRewardId() == boxId; });
    return found != m_rewardItems.end() ? found->Get() : nullptr;
}

// The points are the player's at once; the bar waits until their stars have arrived.
void MissionExpReward::OnMissionGetRewardFinish(const Payload& payload)
{
    const std::string id = payload.Get(0, std::string());
    // A second event for the same mission ends here, because the first one has left it Accepted.
    if (!Missions().IsMissionAcceptable(id))
        return;
    const MissionType type = MissionsMgr::GetMissionType(id);
    // The index is looked up before accepting, which sorts the list anew. It stands while the
    // events inside that call are sent, and -1 takes it back directly afterwards.
    Missions().SetAcceptIndex(type, Missions().GetUserMissionItemIndexWithID(type, id));
    // The true holds back the event that moves the bar; the callback of the star flight sends it
    // instead. That callback carries nothing but the type, so it does not depend on this object.
    Missions().AcceptSubMissionRewards(id, true);
    Missions().SetAcceptIndex(type, -1);
    UIAnimationTool::GetInstance().ImageFlyAni(m_page->GetScrollPagePos(), *m_exp->Object().Parent(),
        ResourceMgr::GetInstance().LoadSprite(AtlasType::main, "h_mission_icon"),
        [type] { Send<GameEvent::MissionExpChangedUpdateMissionExp>(type); });
}

void MissionExpReward::OnMissionExpRewardBoxAccepted(const Payload& payload)
{
    // The default is a question mark and not an empty text, since a box that has not been set up
    // yet has an empty id and would match.
    if (MissionExpRewardItem* const box = GetRewardBoxItem(payload.Get(0, std::string("?"))))
        box->UpdateAccepteState();
}

void MissionExpReward::OnMissionExpChanged(const Payload& payload)
{
    // Points of the other period need no redraw now: they are read afresh when that period is
    // chosen.
    if (payload.Get(0, MissionType::Achieve) == m_type)
        InitWithMissionType(m_type);
}

// ---- A box ----------------------------------------------------------------------------------------------------------------

void MissionExpRewardItem::RegisterCompents(UIMission& page)
{
    m_popbase = Object().Find("popbase");
    m_btnBox = m_popbase->Find("box");
    m_btnBox->Get<Button>()->SetOnClick([this, &page] { OnBtnBox(page); }); // without a bounce, which would end its wiggle
}

Image* MissionExpRewardItem::GetboxIcon() const
{
    return m_btnBox->Get<Image>();
}

void MissionExpRewardItem::InitWithTypeId(const std::string& id)
{
    // Stored first, because UpdateAccepteState asks for everything by this id. The id must have a
    // row in the reward table, as those from GetExpRewardBoxId do.
    m_id = id;
    GetboxIcon()->SetSprite(MissionsMgr::LoadRewardBoxSprite(id));
    Object()
        .Find("expmount/itemmount")
        ->Get<Label>()
        ->SetText(std::to_string(MissionsMgr::GetExpRewardBoxConfigData(id)->active_exp));
    UpdateAccepteState();
}

void MissionExpRewardItem::UpdateAccepteState()
{
    // At most one of the two is true, since a box that has been accepted is no longer acceptable.
    // With both false the box is locked and stands plain, at its normal size.
    const bool isOpened = Missions().IsExpRewardBoxAccepted(m_id), waits = Missions().IsExpRewardBoxAcceptable(m_id);
    m_popbase->Find("popgot")->SetActive(isOpened);
    m_popbase->Get<Image>()->SetSprite(Missions().LoadRewardBoxBgSprite(m_id));
    m_popbase->SetLocalScale(Vec3(waits ? WaitingScale : 1));
    GetboxIcon()->colour = CSUtils::ColorFromHex(isOpened ? "B4B4B4" : "FFFFFF");
    ShowEffectNode(waits);
}

void MissionExpRewardItem::ShowEffectNode(bool show)
{
    m_popbase->Find("node_effect")->SetActive(show);
    WiggleWhileWaiting(*m_btnBox, show);
    // The box hangs under popbase, which is enlarged as well, so the two multiply: while it waits,
    // the box appears at 1.1 * 1.1 = 1.21 of its size.
    m_btnBox->SetLocalScale(Vec3(show ? WaitingScale : 1));
}

void MissionExpRewardItem::OnBtnBox(UIMission& page)
{
    // Leaving here also skips the sound, so an opened box stays silent.
    if (!page.IsOpen() || Missions().IsExpRewardBoxAccepted(m_id))
        return;
    if (Missions().IsExpRewardBoxAcceptable(m_id))
    {
        UIManager::GetInstance().ShowPage<UIGetMissionExpReward>(m_id);
        page.HideBubble();
    }
    else
        page.ShowBubble(m_id);
    SoundMgr::Play(SoundName::button);
}

// ---- A look into a locked one ---------------------------------------------------------------------------------------------

void MissionExpReward::ShowBubble(const std::string& boxId)
{
    if (!UpdateBubblePos(boxId))
        return;
    SceneObject& bubble = m_bubbleTips->Object();
    // An animation left from the last showing must not go on changing the bubble while it is
    // filled and popped up again.
    Tweens::Stop(bubble);
    m_bubbleTips->InitWithRewardBoxId(boxId);
    bubble.GetOrAdd<Canvas>().SetOrder(m_page->GetSortingOrder() + 1); // it hangs over the list
    AutoAdjustBubbleOutOfWindow();
    UIAnimationTool::GetInstance().TopAni(bubble, Vec3(1));
}

bool MissionExpReward::UpdateBubblePos(const std::string& boxId)
{
    const MissionExpRewardItem* const box = GetRewardBoxItem(boxId);
    SceneObject& bubble = m_bubbleTips->Object();
    // Moves along the bar alone; height and depth stay as they were laid out.
    if (box)
        bubble.SetPosition({box->Object().Position().x, bubble.Position().y, bubble.Position().z});
    else
        HideBubble();
    return box;
}

void MissionExpReward::AutoAdjustBubbleOutOfWindow()
{
    const UiRect& bubble = *m_bubbleTips->Get<UiRect>();
    // Finds the right edge from the pivot: at x 300, with pivot 0.5 and a width of 400, it lies at
    // 300 + 200 = 500. The bubble is flipped when that passes half the interface's width, so its
    // position has to be set before this runs.
    const float fromMiddle = bubble.Object().LocalPosition().x;
    m_bubbleTips->SetFlippedX(fromMiddle + (1 - bubble.Pivot().x) * bubble.Size().x > InterfaceWidth / 2);
}

VerticalScrollMove& BubbleTips::RewardsList() const
{
    return *Object().Find("content_scroll")->Get<VerticalScrollMove>();
}

// Anew each time: what gold is worth changes as the hospital grows.
void BubbleTips::InitWithRewardBoxId(const std::string& id)
{
    // Stored before the rows are made, because a row does not get the id handed to it but asks the
    // mission page for the bubble's box.
    m_id = id;
    RewardsList().RemoveAllItems();
    RewardsList().InitListData<BubbleItemCell>(int(MissionsMgr::GetExpBoxRewardsList(id).size()));
    // Comes last, since the height follows from the rows that are now in the list.
    ResetBubbleHeight();
}

void BubbleTips::ResetBubbleHeight()
{
    UiRect& rect = *Get<UiRect>();
    // The list is smaller than the bubble by its margins, which its SizeDelta holds as a negative
    // number: -40 stands for margins of 40.
    const float margins = -RewardsList().Get<UiRect>()->SizeDelta().y;
    // Rows of 80 leave 115 - 80 = 35 to spare, so the bubble is 115 high plus margins and the
    // viewport moves down by 17.5. Rows of 150 leave nothing to spare, and the viewport stays at
    // 0.
    const float rows = RewardsList().GetGridHeight(), spare = std::max(LeastBubbleHeight - rows, 0.f);
    rect.SetSize({rect.Size().x, rows + spare + margins});
    RewardsList().Object().Find("Viewport")->Get<UiRect>()->SetAnchoredPosition({0, -spare / 2}); // one alone stands in the
                                                                                                  // middle
}

void BubbleTips::SetFlippedX(bool flippedX)
{
    const Vec3 scale(flippedX ? -1 : 1, 1, 1);
    Object().SetLocalScale(scale);
    // The list is mirrored a second time inside the mirrored bubble, and -1 * -1 makes its text
    // run the right way again.
    RewardsList().Object().SetLocalScale(scale);
}

void BubbleItemCell::updateItem(int index)
{
    ItemCell::updateItem(index);
    InitWithBoxId(UIManager::GetInstance().GetPage<UIMission>()->GetBuubleRewardBoxId());
}

void BubbleItemCell::InitWithBoxId(const std::string& id)
{
    // The index counts the rewards that the box really has; one beyond them leaves the cell as it
    // is.
    if (const auto reward = MissionsMgr::GetExpBoxRewardWithIndex(id, m_index))
        RewardTile::Item(reward->itemId, reward->count).ShowOn(*_go, "icon", "count", "name");
}

// ---- Opening one ----------------------------------------------------------------------------------------------------------

void UIGetMissionExpReward::RegisterComponents()
{
    RewardPage::RegisterComponents();
    SceneObject& tile = *gameObject->Find("bgImage/Scroll View/cell");
    // The sample tile is moved into the scrolled content, with its local placement kept, before it
    // is registered.
    tile.SetParent(gameObject->Find("bgImage/Scroll View/Viewport/Content"), SceneObject::Keep::Local);
    RegisterTiles(tile, "Image", "Text");
}

void UIGetMissionExpReward::RegisterEvents()
{
    EventBus::Register(GameEvent::MissionStateChanged, this, &UIGetMissionExpReward::OnMissionStateChanged);
}

// A new day or week locks the box again, and what the page shows could not be had any more.
void UIGetMissionExpReward::OnMissionStateChanged(const Payload& payload)
{
    // An empty id is what a reset sends, whereas a change of one mission names it. If the other
    // period was reset, this box is still acceptable and the page stays.
    if (payload.Get(0, std::string()).empty() && !Missions().IsExpRewardBoxAcceptable(m_boxId))
        CloseMe();
}

void UIGetMissionExpReward::Refresh()
{
    const std::string* const id = m_pageData.As<std::string>();
    // Set before the base class refreshes, because ListRewards reads it.
    m_boxId = id ? *id : "";
    TextExtension::SetText(RegistCompent<Label>("bgImage/txt_title_nane"), "freeSpinText1");
    RewardPage::Refresh();
}

std::vector<RewardTile> UIGetMissionExpReward::ListRewards() const
{
    std::vector<RewardTile> tiles;
    for (const auto& [itemId, count] : MissionsMgr::GetExpBoxRewardsList(m_boxId))
        tiles.push_back(RewardTile::Item(itemId, count));
    return tiles;
}

void UIGetMissionExpReward::OnBtnOK()
{
    // The page closes whatever the outcome. If the box can no longer be accepted, no rewards fly
    // and no event or message follows.
    CloseMe();
    if (!Missions().AcceptExpBoxRewards(m_boxId))
        return;
    FlyRewardsToBar();
    // Sent after the box has been marked as accepted, so the box on the bar reads its new state
    // when it redraws.
    Send<GameEvent::MissionExpRewardBoxAccepted>(m_boxId);
    PromptText::CreatePromptText("qm_bonusmission40");
}
