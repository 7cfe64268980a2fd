/*
 * Runs a slot machine whose result is fixed before the reels move. Diamonds, a free spin or a
 * video lead to DoGetLotteryOnce, which draws a row, notes it with Owe and has ShowLotteryAction
 * lay out the pictures so that the reels stop on it. The last reel to stop calls Finish, which
 * opens the prize page for a win, and that page pays through TakePrize. isSpinning is set before
 * the draw and cleared in Finish, and it holds on when the page is closed and opened again in
 * between.
 */
#include "progression/rewards/UISlot.h"

#include "core/CSUtils.h"
#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "core/GameTool.h"
#include "core/SoundMgr.h"
#include "engine/ui/FlatFigure.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/RedDotMgr.h"
#include "progression/rewards/RewardFlight.h"
#include "progression/rewards/RewardTiles.h"
#include "services/ThirdPartMgr.h"
#include "services/ThirdPartTAEventTool.h"
#include "tutorial/GuideMgr.h"
#include "ui/PromptText.h"
#include "ui/UIManager.h"

static const NamedPage<UISlot> page;
static const NamedPage<UISlotGetReward> prizePage;

namespace
{
constexpr float CellHeight = 200;
constexpr float SecondsBetweenReels = 0.5f;

int SpinPrice()
{
    // Cut down to whole diamonds: a factor of 1.5 on a cost of 5 gives 7.
    return int(CSUtils::GetCostDiamondScaleFactor() * float(GameDefine::SlotCost));
}
bool HasFreeSpin()
{
    return PlayerMgr::GetInstance().GetData().spinRewardNum > 0;
}
} // namespace

// ---- The machine ------------------------------------------------------------------------------------------------------------

void UISlot::RegisterComponents()
{
    const std::string panel = "Image/bgImage/";
    m_btnClose = RegistBtnAndClick(panel + "btn_close", [this](const std::string&) { CloseMe(); });
    m_btnCoinSlot = RegistBtnAndClick(panel + "buttons/btn_coin_slot", [this](const std::string&) { OnBtnCoinSlot(); });
    m_btnFreeSlot = RegistBtnAndClick(panel + "buttons/btn_free_slot", [this](const std::string&) { OnBtnFreeSlot(); });
    m_imgVideoSlot = m_btnFreeSlot->Object().Find("img_video_slot");
    m_textFreeSlot = m_btnFreeSlot->Object().Find("text_free_slot");
    figure = RegistCompent<FlatFigure>("Image/man");
    for (size_t reel = 0; reel < Reels; ++reel)
        reels[reel].content =
            gameObject->Find(panel + "img_slot_bg/slot_items/img_mask" + std::to_string(reel) + "/node_content");
    // Taken from the first reel and used for all three, so their contents must be laid out alike
    // within their masks.
    m_originPos = reels[0].content->LocalPosition() + Vec3(0, CellHeight, 0);
}

void UISlot::OnFirstShow()
{
    UIBase::OnFirstShow();
    for (Reel& reel : reels)
    {
        const SceneObject& first = *reel.content->Find("itembg");
        // The cell from the scene is the model for the clones. With SlotActItemNum at 20, a reel
        // gets 22 cells.
        for (int cell = 0; cell < GameDefine::SlotActItemNum + 2; ++cell)
            reel.cells.emplace_back((cell == 0 ? first : first.Clone(reel.content.Get())).Find("Image")->Get<Image>());
    }
    m_btnCoinSlot->Object().Find("Text")->Get<Label>()->SetText("x" + std::to_string(SpinPrice()));
}

void UISlot::Refresh()
{
    UIBase::Refresh();
    figure->PlayThenIdle("jiangshu");
    UpdateFreeButton();
    if (isSpinning) // it was closed meanwhile, and goes on
        return;
    for (Reel& reel : reels)
        for (SlotMgr::Picture& picture : reel.lastSeen)
            picture = SlotMgr::GetInstance().getRandomSlotSpriteFrame();
    RewindReels();
    EnableButtons(true);
}

void UISlot::UpdateFreeButton()
{
    m_textFreeSlot->SetActive(HasFreeSpin());
    m_imgVideoSlot->SetActive(!HasFreeSpin());
    m_btnFreeSlot->Get<Image>()->SetStyle(HasFreeSpin() ? "btn.green" : "btn.violet");
}

void UISlot::EnableButtons(bool enable)
{
    for (const Ref<Button>& button : {m_btnClose, m_btnCoinSlot, m_btnFreeSlot})
        button->SetInteractable(enable);
}

void UISlot::ShowSlotItems(bool visible, const std::vector<int>& excludedCells)
{
    // The position starts at 0 again in each reel, so {1} spares the second cell of all three.
    // Spared cells keep the state they had.
    for (const Reel& reel : reels)
        for (int position = 0; const Ref<Image>& cell : reel.cells)
            if (std::ranges::find(excludedCells, position++) == excludedCells.end())
                cell->Object().SetActive(visible);
}

// ---- Paying for a spin ------------------------------------------------------------------------------------------------------

void UISlot::OnBtnCoinSlot()
{
    // The price and the debt for the prize fall into one save. isSpinning is tested before the
    // diamonds go, or a click during a spin would cost them for nothing.
    PlayerMgr::GetInstance().InOneSave(
        [this]
        {
            if (isSpinning || !PlayerMgr::GetInstance().ConsumeDiamond(SpinPrice()))
                return;
            ThirdPartTAEventTool::GetInstance().DiamondEvent(DiamondEventType::buy_Wheel, SpinPrice());
            UpdateFreeButton();
            DoGetLotteryOnce();
        });
}

void UISlot::OnBtnFreeSlot()
{
    if (isSpinning)
        return;
    // The spin waits for the video's callback. Another may have begun by then, which
    // DoGetLotteryOnce tests for.
    if (!HasFreeSpin())
        return ThirdPartMgr::WatchVideo(
            VideoEventType::freewheel_video, Owned(Owner(gameObject), [this] { DoGetLotteryOnce(); }), "no video, no spin");
    SpinMgr::ReduceRewardNum();
    SpinMgr::ForceUpdateNextResetTime();
    UpdateFreeButton();
    DoGetLotteryOnce();
    Send<GameEvent::UpdateRedDotState>(RedDotType::Slot);
    Send<GameEvent::UpdateRedDotState>(RedDotType::SidePanel);
}

// ---- The spin ---------------------------------------------------------------------------------------------------------------

void UISlot::DoGetLotteryOnce()
{
    // Sets the flag and reads its old value in one step, so a second call neither draws nor owes
    // another prize.
    if (std::exchange(isSpinning, true))
        return;
    const SlotMgr::Row& result = SlotMgr::GetInstance().GetRandomSlotResultItem();
    SlotMgr::GetInstance().Owe(result);
    ShowLotteryAction(result);
    EnableButtons(false);
}

// Back to the top, where the same pictures stand: nobody sees the jump.
void UISlot::RewindReels()
{
    for (const Reel& reel : reels)
    {
        for (size_t cell = 0; cell < CellsInView; ++cell)
            reel.cells[cell]->SetSprite(reel.lastSeen[cell]);
        reel.content->SetLocalPosition(m_originPos);
    }
}

// The callbacks hold result by reference until the last reel stops, so it has to be a row that
// lives on, not a temporary.
void UISlot::ShowLotteryAction(const SlotMgr::Row& result)
{
    const SlotMgr& slots = SlotMgr::GetInstance();
    // With 22 cells, firstAtStop is 19 and onTheLine 20, the middle one of the last three.
    // onTheLine equals SlotActItemNum, which must be at least 3, because the loop below leaves the
    // first three cells alone.
    const size_t cells = reels[0].cells.size(), firstAtStop = cells - CellsInView, onTheLine = firstAtStop + 1;
    // Has to come before the loop overwrites lastSeen, since the top cells need the pictures of
    // the previous stop.
    RewindReels();
    for (size_t cell = CellsInView; cell < cells; ++cell)
    {
        // These come from different rows, so a miss does not line up one prize three times.
        std::vector<SlotMgr::Picture> pictures = slots.getRandValidSlotSpriteFrames(Reels);
        if (cell == onTheLine && !SlotMgr::IsMiss(result))
            pictures.assign(Reels, slots.getSlotSpriteFrame(&result));
        for (size_t reel = 0; reel < Reels; ++reel)
        {
            reels[reel].cells[cell]->SetSprite(pictures[reel]);
            if (cell >= firstAtStop)
                reels[reel].lastSeen[cell - firstAtStop] = pictures[reel];
        }
    }
    // For 22 cells this is 19 * 200 = 3800 beyond the start, which puts the last three cells where
    // the first three stood.
    const Vec3 stop = m_originPos + Vec3(0, CellHeight * float(firstAtStop), 0);
    // The delays are 0, 0.5 and 1 second and the durations equal, so the last reel also stops last
    // and may call Finish for all.
    for (size_t reel = 0; reel < Reels; ++reel)
        Tweens::LocalMoveTo(*reels[reel].content, stop, float(GameDefine::SlotActionTime))
            .SetDelay(SecondsBetweenReels * float(reel))
            .SetEase(Ease::InOutSine)
            .OnComplete(
                [=, this, &result]
                {
                    Game::GameTool::PlayScaleAnimale(reels[reel].cells[onTheLine]->Object(), 1.25f, 0.1f, 0.15f);
                    if (reel == Reels - 1)
                        Finish(result);
                });
}

void UISlot::Finish(const SlotMgr::Row& result)
{
    isSpinning = false;
    // In a lesson the prize is paid on the spot, without its page, and SlotOnce is not sent. The
    // next Refresh enables the spin buttons again.
    if (GuideMgr::GetInstance().IsGuide())
    {
        SlotMgr::GetInstance().Pay(result);
        return m_btnClose->SetInteractable(true); // no more spins this time, but a way out
    }
    if (SlotMgr::IsMiss(result))
        PromptText::CreatePromptText("qm_slotfail");
    else
        UIManager::GetInstance().ShowPage<UISlotGetReward>(result);
    EnableButtons(true);
    UpdateFreeButton();
    Send<GameEvent::SlotOnce>("");
}

// ---- The prize --------------------------------------------------------------------------------------------------------------

void UISlotGetReward::RegisterComponents()
{
    UIBase::RegisterComponents();
    RegistBtnAndClick("bgImage/buttons/btn_accept", [this](const std::string&) { OnBtnClose(); });
}

void UISlotGetReward::Refresh()
{
    UIBase::Refresh();
    // Runs before the picture is redrawn, so that the earlier prize flies off from its own
    // picture.
    TakePrize(); // the one before, if it is still shown
    const auto* const won = m_pageData.As<SlotMgr::Row>();
    if (!won)
        return;
    prize = *won;
    RewardTile::Item(won->itemId, won->num).ShowOn(*gameObject->Find("bgImage"), "img_bonus", "bonus_num", "bonus_name");
}

void UISlotGetReward::OnBtnClose()
{
    TakePrize();
    CloseMe();
}

void UISlotGetReward::OnClosed()
{
    TakePrize();
    UIBase::OnClosed();
}

void UISlotGetReward::TakePrize()
{
    // Emptied as it is read, so when OnBtnClose and OnClosed both come here for one prize, the
    // second finds nothing. If Pay finds no debt, say after PayAll, sound and flight are left out.
    const auto taken = std::exchange(prize, std::nullopt);
    if (!taken || !SlotMgr::GetInstance().Pay(*taken))
        return;
    SoundMgr::Play(SoundName::ui_get_reward);
    RewardFlight::Item(taken->itemId, *gameObject->Find("bgImage/img_bonus"));
}
