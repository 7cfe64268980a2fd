/*
 * Shows one visitor's offer and settles the player's answer. Refresh copies the offer from the
 * page data, and SetUI fills texts, picture, buttons and figure from its row in EventConfig.
 * Diamonds and a video watched to its reward both end in GetRevenues, which has GameEventMgr pay,
 * starts the flight to the top bar and takes the offer away; a refusal takes it away unpaid. Row
 * must be found before Type or Amount is asked, and Refresh sees to that by turning away an offer
 * without one.
 */
#include "progression/offers/UIGameEvent.h"

#include "core/CSUtils.h"
#include "core/LanguageMgr.h"
#include "core/MoneyData.h"
#include "core/ResourceMgr.h"
#include "data/EventConfig.h"
#include "engine/ui/FlatFigure.h"
#include "hospital/player/ItemMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/offers/GameEventMgr.h"
#include "progression/rewards/RewardFlight.h"
#include "services/ThirdPartMgr.h"
#include "services/ThirdPartTAEventTool.h"
#include "tutorial/GuideMgr.h"
#include "ui/UIManager.h"

static const NamedPage<UIGameEvent> page;

const Config::EventCell* Offer::Row() const
{
    return Config::EventConfig::getInstace().getCell(eventID);
}

GameEventType Offer::Type() const
{
    return GameEventType(Row()->type);
}

int Offer::Amount() const
{
    // Three sources for one number. The gold of an absence travels in the offer itself, for no row
    // could know it; for AddMoney the row counts cures, which GoldOfCures turns into gold at the
    // moment of asking; for the rest num01 stands as it is.
    if (Type() == GameEventType::OffLineRewards)
        return doubleOfflineRewardNum;
    if (Type() == GameEventType::AddMoney)
        return ItemMgr::GoldOfCures(Row()->num01);
    return Row()->num01;
}

// ---- What is offered --------------------------------------------------------------------------------------------------------

void UIGameEvent::RegisterComponents()
{
    UIBase::RegisterComponents();
    figure = RegistCompent<FlatFigure>("bgImage/man");
    bonus = RegistCompent<Image>("bgImage/img_bonus");
    title = RegistCompent<Label>("bgImage/title");
    speech = RegistCompent<Label>("bgImage/Image/Text1");
    bonusName = RegistCompent<Label>("bgImage/img_bonus/bonus_name");
    bonusNum = RegistCompent<Label>("bgImage/img_bonus/bonus_num");
    price = RegistCompent<Label>("bgImage/buttons/btn_diamond/num");
    RegistBtnAndClick("bgImage/buttons/btn_diamond", [this](const std::string&) { OnDiamond(); });
    RegistBtnAndClick("bgImage/buttons/btn_video", [this](const std::string&) { OnVideo(); });
    RegistBtnAndClick("bgImage/buttons/btn_cancel", [this](const std::string&) { OnCancel(); });
}

void UIGameEvent::Refresh()
{
    UIBase::Refresh();
    const Offer* const shown = m_pageData.As<Offer>();
    // Nothing to show, a row that is not found, or a lesson under way. The canvas flag below is
    // written in both cases, so a page once turned away can be seen again when it is next
    // refreshed with a good offer.
    isTurnedAway = !shown || !shown->Row() || GuideMgr::GetInstance().IsGuide();
    gameObject->Get<Canvas>()->isUnseen = isTurnedAway;
    if (isTurnedAway)
        return CloseMe();
    // A copy, because the answer may come long after and the handlers read this member, not the
    // page data.
    offer = *shown;
    SetUI();
}

void UIGameEvent::OnOpened()
{
    UIBase::OnOpened();
    // Refresh looked for a lesson before the page had opened, so it is asked again here. The
    // closing waits a frame, until the opening is done with.
    if (!isTurnedAway && GuideMgr::GetInstance().IsGuide()) // it began while the page was opening
        Timers::NextFrame(Owner(gameObject), [this] { CloseMe(); });
}

void UIGameEvent::OnClosed()
{
    // Otherwise the next step's timer could still start an animation on a closed page.
    AniIDisposable.Cancel();
    UIBase::OnClosed();
}

void UIGameEvent::SetUI()
{
    // The row is there: Refresh calls this only after finding it.
    const Config::EventCell& row = *offer.Row();
    TextExtension::SetText(title.Get(), row.name_lan);
    TextExtension::SetText(speech.Get(), row.desc_lan);
    TextExtension::SetText(bonusName.Get(), row.eventdesc, std::to_string(row.num01));
    bonus->SetSprite(ResourceMgr::GetInstance().LoadSprite(AtlasType::item, row.icon));
    // These two give a span of time and not a heap of something, so they show no "x" amount; their
    // number still goes into the bonus name above.
    const bool isBuff = offer.Type() == GameEventType::DoubleRevenues || offer.Type() == GameEventType::AutoClick;
    bonusNum->SetText(isBuff ? "" : "x" + MoneyData(offer.Amount()).GetUnitFormat());
    ShowButtons();
    figure->Show(row.spineResPath);
    PlayAni(0);
}

// A label goes with the button's place in the row's list, not with its kind.
void UIGameEvent::ShowButtons()
{
    using enum UIGameEventBtnType;
    const Config::EventCell& row = *offer.Row();
    // With a buttonid of "102,103" the video button has place 0 and takes buttondesc01, cancel has
    // place 1 and takes buttondesc02. Diamond is not in the list, so its place is 2, the list's
    // size, and it is hidden.
    const std::vector<int> wanted = CSUtils::Str2IntList(row.buttonid, ',');
    const std::string labels[] = {row.buttondesc01, row.buttondesc02, row.buttondesc03};
    for (const auto& [kind, name] : {std::pair{BtnDiamond, "btn_diamond"}, {BtnVideo, "btn_video"}, {BtnCancel, "btn_cancel"}})
    {
        SceneObject& button = *GetWidget(name);
        const auto place = size_t(std::ranges::find(wanted, int(kind)) - wanted.begin());
        button.SetActive(place < wanted.size());
        // The list may be longer than the three labels, hence the second bound; a button beyond
        // them stays without words.
        TextExtension::SetText(button.Find("txt")->Get<Label>(), place < std::size(labels) ? labels[place] : "");
    }
    price->SetText("x" + std::to_string(row.diamond));
}

// Plays the row's animations one after another, each looping for its own seconds, then the idle
// one for good. Each step arms the timer for the next: steps 0, 1 and 2 play, and step 3 finds the
// end.
void UIGameEvent::PlayAni(size_t step)
{
    const Config::EventCell& row = *offer.Row();
    const std::pair<std::string, float> steps[] = {
        {row.anima_man01, row.anima_cd01}, {row.anima_man02, row.anima_cd02}, {row.anima_man03, row.anima_cd03}};
    // A refresh starts again from step 0 while an older timer may be waiting; left alone, that one
    // would push its own next step into the new sequence.
    AniIDisposable.Cancel();
    // The end is tested first, since steps[3] does not exist. An empty name ends the sequence
    // early, even if a later one is filled in.
    if (step == std::size(steps) || steps[step].first.empty())
        return figure->Play(row.anima_idle, true);
    figure->Play(steps[step].first, true);
    AniIDisposable = Timers::After(steps[step].second, Owner(gameObject), [this, step] { PlayAni(step + 1); });
}

// ---- The answer -------------------------------------------------------------------------------------------------------------

VideoEventType UIGameEvent::GetVideoEventType(const Offer& of)
{
    if (of.Type() < GameEventType::OffLineRewards || of.Type() > GameEventType::AddPatient)
        return VideoEventType::Unkonwn;
    // Moves the type across by its distance from OffLineRewards: that one gives
    // OffLineRewards_video, the one after it the next value. So both enums must keep the same
    // order from there up to AddPatient; a type outside that range has no video event of its own.
    return VideoEventType(int(VideoEventType::OffLineRewards_video) + int(of.Type()) - int(GameEventType::OffLineRewards));
}

void UIGameEvent::OnDiamond()
{
    // The price and what it buys go into one save. If ConsumeDiamond refuses, nothing is paid out
    // and the page stays open for another answer.
    PlayerMgr::GetInstance().InOneSave(
        [this]
        {
            if (PlayerMgr::GetInstance().ConsumeDiamond(offer.Row()->diamond))
                GetRevenues(offer);
        });
}

void UIGameEvent::OnVideo()
{
    ThirdPartTAEventTool::GetInstance().StartVideoEvent(GetVideoEventType(offer));
    // The offer is copied into the callback, since the page may be showing another one when the
    // video ends. A video that earned nothing leaves page and offer as they were.
    ThirdPartMgr::ShowRewardedAd(Owned(Owner(gameObject),
        [this, asked = offer](bool earned)
        {
            if (earned)
                GetRevenues(asked);
        }));
}

void UIGameEvent::OnCancel()
{
    CloseMe();
    GameEventMgr::GetInstance().RemoveActiveEvent(offer.Type());
}

// Pays first, then shows it. The flight starts from the bonus picture, so it comes before the page
// closes; buffs are paid without one.
void UIGameEvent::GetRevenues(Offer taken)
{
    ThirdPartTAEventTool::GetInstance().EndVideoEvent(GetVideoEventType(taken));
    GameEventMgr::GetInstance().AddRevenues(taken.eventID, taken.doubleOfflineRewardNum);
    const GameEventType type = taken.Type();
    if (type == GameEventType::AddMoney || type == GameEventType::OffLineRewards)
        RewardFlight::Gold(bonus->Object());
    else if (type == GameEventType::AddDiamond)
        RewardFlight::Diamonds(bonus->Object());
    else if (type == GameEventType::AddPatient)
        RewardFlight::Patients(bonus->Object());
    if (offer.eventID == taken.eventID) // else another has come during the video
        CloseMe();
    // Goes by the type that was paid, and so also when the page has moved on to another offer and
    // stays open.
    GameEventMgr::GetInstance().RemoveActiveEvent(type);
}
