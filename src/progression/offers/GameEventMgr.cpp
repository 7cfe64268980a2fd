/*
 * Brings timed offers onto buttons of the main menu, pays them out, and watches the buffs that run
 * for a while. Each configured type has a timer that puts it into a queue; a slower common timer
 * takes one from the queue and gives it a free button. An offer slides in, moves up when one
 * before it goes, and shrinks when it leaves, after which its button is free again. Buffs live in
 * PlayerMgr as end times, and a check each second stops those that are over and renews their
 * countdowns.
 */
#include "progression/offers/GameEventMgr.h"

#include "core/CSUtils.h"
#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "core/ResourceMgr.h"
#include "data/EventConfig.h"
#include "engine/ui/Widgets.h"
#include "hospital/player/PlayerMgr.h"
#include "hud/UIMainMenu.h"
#include "hud/UIMoneyGroup.h"
#include "hud/UnaskedPages.h"
#include "progression/offers/UIGameEvent.h"
#include "roles/RoleMgr.h"
#include "tutorial/GuideMgr.h"
#include "ui/ButtonCtrl.h"
#include "ui/UIManager.h"

#include <cmath>

namespace
{
constexpr float SecondsBetweenOffers = 5;
constexpr float HiddenX = 150, ShownX = -85, Yspace = 185;
constexpr float ShowTweenTime = 0.4f, HideTweenTime = 0.2f, UpMoveTime = 0.2f;
constexpr float SamePlace = 0.1f;

// Ties a buff to the field with its end time, the event that announces it and the method that
// stops it. TimeUpdate and EndOf work from this table alone, so a new buff needs a row here.
struct Buff
{
    GameEventType type;
    Ticks EventRevenuesInfo::*end;
    GameEvent start;
    void (PlayerMgr::*stop)();
};
// clang-format off
constexpr Buff Buffs[] = {
    {GameEventType::DoubleRevenues, &EventRevenuesInfo::DoubleRevenuesTime, GameEvent::StartDoubleRevenues, &PlayerMgr::StopDoubleRevenues},
    {GameEventType::AutoClick,      &EventRevenuesInfo::AutoClickTime,      GameEvent::StartAutoClick,      &PlayerMgr::StopAutoClick},
    {GameEventType::ReduceRevenues, &EventRevenuesInfo::ReduceRevenuesTime, GameEvent::StartReduceRevenues, &PlayerMgr::StopReduceRevenues},
    {GameEventType::SpeedCureTime,  &EventRevenuesInfo::SpeedCureTime,      GameEvent::StartSpeedCureTime,  &PlayerMgr::StopSpeedCureTime},
};
// clang-format on

Ticks EndOf(GameEventType type) // 0 while it is off
{
    // Types without a row, such as AddMoney, give 0 and so never count as running.
    const auto buff = std::ranges::find(Buffs, type, &Buff::type);
    return buff == std::end(Buffs) ? 0 : PlayerMgr::GetInstance().EventRevenuesInfo().*buff->end;
}

Tween& Slide(GameEventInfo& offer, Vec3 to, float seconds)
{
    SceneObject& button = offer.Btn->Object();
    // The movement before must stop, or both would set the position. The new one starts from
    // wherever the button is now.
    offer.move.Stop();
    return offer.move = Tweens::Value(Owner(offer), 0, 1, seconds,
               [&button, from = button.LocalPosition(), to](float share) { button.SetLocalPosition(glm::mix(from, to, share)); });
}

void UpdateArrivalInterval()
{
    if (auto* const bar = UIManager::GetInstance().GetPage<UIMoneyGroup>(); bar && bar->Root()) // else it asks when it comes
        bar->UpdateAutoCreateRoleInterval();
}
} // namespace

void GameEventMgr::Init()
{
    EventBus::Register(GameEvent::DoubleOfflineReward, this, &GameEventMgr::OnDoubleOfflineReward);
    EventBus::Register(GameEvent::StartDoubleRevenues, this, &GameEventMgr::OnStartDoubleRevenues);
    EventBus::Register(GameEvent::StartAutoClick, this, &GameEventMgr::OnStartAutoClick);
    EventBus::Register(GameEvent::StopAutoClick, this, &GameEventMgr::OnStopAutoClick);
}

void GameEventMgr::StartGameEvent()
{
    uiMainMenu = UIManager::GetInstance().GetPage<UIMainMenu>()->Root();
    StopGameEvent();
    // Rows without a positive cd get no timer. The rest are rounded to whole milliseconds: a cd of
    // 1.5 becomes 90000 and then 90 seconds.
    for (const auto& [key, row] : Config::EventConfig::getInstace().AllData)
        if (const auto type = GameEventType(row.type); row.cd > 0)
            eventTimeIDisposable[type] = Timers::Every(
                float(std::llround(double(row.cd) * 60000)) / 1000, uiMainMenu, [this, type] { AddEventQueue.push_back(type); });
    // StopGameEvent leaves this timer alone, so a restart must not add a second one. Its condition
    // keeps front() away from an empty queue and holds offers back during a guide.
    if (!addEventQueueIDisposable.IsActive())
        addEventQueueIDisposable = Timers::Every(
            SecondsBetweenOffers, uiMainMenu,
            [this]
            {
                const GameEventType type = AddEventQueue.front();
                AddEventQueue.pop_front();
                AddActiveEvent(type);
            },
            [this] { return !AddEventQueue.empty() && !GuideMgr::GetInstance().IsGuide(); });
    if (TimeUpdateIDisposable.IsActive())
        return;
    TimeUpdateIDisposable = Timers::Every(1, uiMainMenu, [this] { TimeUpdate(); });
    // InitGameEvent is set only after this first round, which therefore sends the start event of
    // each buff that is already running. Later rounds do not repeat it.
    TimeUpdate();
    InitGameEvent = true;
}

// Ends only the timers that fill the queue. What is already queued or shown stays, and the
// countdowns go on.
void GameEventMgr::StopGameEvent()
{
    for (auto& [type, timer] : eventTimeIDisposable)
        timer.Cancel();
}

// ---- Offers come and go -----------------------------------------------------------------------------------------------------

int GameEventMgr::GetGameEventTypeID(GameEventType type)
{
    for (const auto& [key, row] : Config::EventConfig::getInstace().AllData)
        if (row.type == int(type))
            return CSUtils::Str2Int(key);
    return -1;
}

const Config::EventCell* GameEventMgr::GetGameEventTypeEventCell(GameEventType type)
{
    return Config::EventConfig::getInstace().getCell(GetGameEventTypeID(type));
}

void GameEventMgr::AddActiveEvent(GameEventType type)
{
    // One that is leaving does not count, so the same type may come back while its old button
    // shrinks. A buff that is still running is not offered at all.
    const auto isShown = [type](const auto& offer) { return offer->GameEventType == type && !offer->IsLeaving(); };
    if (std::ranges::any_of(m_activeEvts, isShown) || IsRunning(type))
        return;
    // Chosen before the new offer joins, so it cannot be the new one. The pointer stays good while
    // the vector grows, because the offers are held by unique_ptr.
    GameEventInfo* oldest = nullptr;
    if (m_activeEvts.size() >= GameDefine::MaxShowEventCount)
        oldest = std::ranges::min_element(m_activeEvts, {}, &GameEventInfo::CreatTime)->get();
    if (!m_evtBtns.empty())
    {
        GameEventInfo& offer = *m_activeEvts.emplace_back(std::make_unique<GameEventInfo>());
        offer.CreatTime = float(Clock::GameTime());
        offer.GameEventType = type;
        offer.Btn = m_evtBtns.front();
        m_evtBtns.pop_front();
    }
    // The new offer is placed while the oldest still counts. With three shown before it, it slides
    // in at -555, and once the oldest has been sent away it moves up to -370.
    UpdateEventButtons();
    if (!oldest)
        return;
    oldest->CreatTime = -1; // this one alone: the new one may be of its kind
    UpdateEventButtons();
}

int GameEventMgr::RemoveActiveEvent(GameEventType type)
{
    // A negative time marks an offer as leaving. It remains in the list, and in the returned size,
    // until its button has shrunk.
    for (const auto& offer : m_activeEvts)
        if (offer->GameEventType == type)
            offer->CreatTime = -1;
    UpdateEventButtons();
    return int(m_activeEvts.size());
}

// ---- Their buttons ----------------------------------------------------------------------------------------------------------

void GameEventMgr::RegisterEventBtns(const std::vector<Button*>& buttons)
{
    for (Button* button : buttons)
    {
        m_evtBtns.emplace_back(button);
        button->Object().SetActive(true);
        ButtonCtrl::GetInstance().RegistBtnAndClick(
            &button->Object(), "", [this](const std::string& name) { EventBtnClick(name); });
    }
    UpdateEventButtons();
}

void GameEventMgr::UpdateEventButtons()
{
    // Nothing is erased inside this loop: HideEventBtn removes an offer only when its tween has
    // ended. Calling this again is harmless for buttons on their way, as Show and Hide check the
    // state. The type needs a config row, since its icon is read from there.
    for (const auto& offer : m_activeEvts)
        if (offer->IsLeaving())
            HideEventBtn(*offer);
        else
        {
            ShowEventBtn(*offer);
            const std::string& icon = GetGameEventTypeEventCell(offer->GameEventType)->eventButtonIcon;
            offer->Btn->Get<Image>()->SetSprite(ResourceMgr::GetInstance().LoadSprite(AtlasType::events, icon));
        }
}

// Counts the standing offers ahead of this one in the list. Those that slide in or leave are
// passed over.
int GameEventMgr::GetShowBeforeEventBtnCount(const GameEventInfo& offer) const
{
    int count = 0;
    for (const auto& other : m_activeEvts)
    {
        if (other.get() == &offer)
            break;
        count += !other->IsLeaving() && other->EventBtnState == EventBtnState::Show;
    }
    return count;
}

float GameEventMgr::GetEventBtnPosY(const GameEventInfo& offer) const
{
    // Buttons stack downwards: the first stands at 0, the third at -370.
    return -Yspace * float(GetShowBeforeEventBtnCount(offer));
}

void GameEventMgr::ShowEventBtn(GameEventInfo& offer)
{
    if (offer.EventBtnState != EventBtnState::Hide)
        return;
    offer.EventBtnState = EventBtnState::ShowMoving;
    const float y = GetEventBtnPosY(offer);
    offer.Btn->Object().SetLocalScale(Vec3(1));
    offer.Btn->Object().SetLocalPosition({HiddenX, y, 0});
    Slide(offer, {ShownX, y, 0}, ShowTweenTime).SetEase(Ease::OutBack).OnComplete([this, &offer] { UpMove(offer); });
}

void GameEventMgr::HideEventBtn(GameEventInfo& offer)
{
    // An offer still sliding in is left alone here; UpMove sends it away on arrival. The new state
    // also keeps a second call from starting the tween again.
    if (offer.EventBtnState != EventBtnState::Show)
        return;
    offer.EventBtnState = EventBtnState::HideScale;
    offer.move.Stop();
    // Taken out of the offer, because the last step below destroys the offer. The button has to go
    // back to the free ones before that.
    SceneObject& button = offer.Btn->Object();
    Tweens::Value(Owner(offer), 1, 0, HideTweenTime, [&button](float size) { button.SetLocalScale(Vec3(size)); })
        .OnComplete(
            [this, &offer, &button]
            {
                button.SetLocalPosition({HiddenX, button.LocalPosition().y, 0});
                m_evtBtns.push_back(offer.Btn);
                std::erase_if(m_activeEvts, [gone = &offer](const auto& other) { return other.get() == gone; });
            });
    // Runs 0.4 seconds later, when the 0.2 seconds of shrinking are over, so the others close a
    // gap that is already empty.
    Timers::After(ShowTweenTime, uiMainMenu, [this] { ForcedUpMove(); });
}

void GameEventMgr::ForcedUpMove()
{
    for (const auto& offer : m_activeEvts)
        if (offer->EventBtnState == EventBtnState::Show) // one that slides in looks for its place when it has arrived
            UpMove(*offer);
}

void GameEventMgr::UpMove(GameEventInfo& offer)
{
    // Reached both on arrival and from ForcedUpMove, so from here on the offer counts for those
    // behind it.
    offer.EventBtnState = EventBtnState::Show;
    if (offer.IsLeaving()) // it was sent away on its way in
        return HideEventBtn(offer);
    if (const float y = GetEventBtnPosY(offer); std::abs(y - offer.Btn->Object().LocalPosition().y) > SamePlace)
        Slide(offer, {ShownX, y, 0}, UpMoveTime);
}

// ---- Taking one -------------------------------------------------------------------------------------------------------------

void GameEventMgr::EventBtnClick(const std::string& name)
{
    // Offers are told apart by the name of their button object, so these names must differ. A
    // button without an offer does nothing.
    for (const auto& offer : m_activeEvts)
        if (offer->Btn->Object().Name() == name && !offer->IsLeaving()) // one that shrinks has been paid
            return UIManager::GetInstance().ShowPage<UIGameEvent>(Offer{GetGameEventTypeID(offer->GameEventType)});
}

void GameEventMgr::OnDoubleOfflineReward(const Payload& payload)
{
    if (const int* const gold = payload.Get<int>(0))
        UnaskedPages::GetInstance().Add("UIGameEvent", Offer{GetGameEventTypeID(GameEventType::OffLineRewards), *gold});
}

void GameEventMgr::AddRevenues(int eventID, int num)
{
    const Offer offer{eventID, num};
    if (!offer.Row())
        return;
    PlayerMgr& player = PlayerMgr::GetInstance();
    const int amount = offer.Amount();
    switch (offer.Type())
    {
    case GameEventType::DoubleRevenues:
        player.AddDoubleRevenues(float(amount));
        break;
    case GameEventType::AutoClick:
        player.AddAutoClick(float(amount));
        break;
    case GameEventType::AddMoney:
    case GameEventType::OffLineRewards:
        player.AddGold(amount);
        break;
    case GameEventType::AddDiamond:
        player.AddDiamond(amount);
        break;
    case GameEventType::AddPatient:
        for (int patient = 0; patient < amount; ++patient)
            RoleMgr::GetInstance().AddPatientQueueNum();
        break;
    default:
        // Other types pay nothing, so they must not be reported as processed either.
        return;
    }
    Send<GameEvent::ProcessGameEvent>(int(offer.Type()));
}

// ---- Buffs ------------------------------------------------------------------------------------------------------------------

bool GameEventMgr::IsRunning(GameEventType buff) const
{
    // Asks only whether an end time is set, not whether it has passed. A buff thus counts as
    // running until TimeUpdate stops it.
    return EndOf(buff) > 0;
}

int GameEventMgr::SecondsLeft(GameEventType buff) const
{
    // An end that is past or 0 is raised to the present, which leaves 0 seconds. An end 90 seconds
    // ahead gives 90.
    return CSUtils::Saturated((std::max(EndOf(buff), Clock::Now()) - Clock::Now()) / TicksPerSecond);
}

void GameEventMgr::TimeUpdate()
{
    for (const Buff& buff : Buffs)
    {
        if (!IsRunning(buff.type))
            continue;
        if (EndOf(buff.type) < Clock::Now())
            (PlayerMgr::GetInstance().*buff.stop)();
        else if (!InitGameEvent)
            EventBus::Send(buff.start);
    }
    // A second pass, so that a buff stopped above loses its countdown in the same round.
    for (const Buff& buff : Buffs)
        ShowCountdown(buff.type);
}

void GameEventMgr::Bind(GameEventType buff, SceneObject* countdown, const char* text)
{
    countdowns[buff] = {countdown, countdown->Find(text)->Get<Label>()};
    // Hidden until the next ShowCountdown finds the buff running.
    countdown->SetActive(false);
}

void GameEventMgr::ShowCountdown(GameEventType buff)
{
    const Countdown* const countdown = countdowns.Find(buff);
    if (!countdown)
        return;
    countdown->object->SetActive(IsRunning(buff));
    if (IsRunning(buff))
        countdown->text->SetText(CSUtils::ChageSecondsToMinutes(SecondsLeft(buff)));
}

void GameEventMgr::SetAutoTimeObj(SceneObject* obj, Image* img_speaker_auto, Label* promoteAutoTex)
{
    Bind(GameEventType::AutoClick, obj, "txt_time");
    m_img_speaker_auto = img_speaker_auto;
    m_promoteAutoText = promoteAutoTex;
}

void GameEventMgr::SetSpeakerAutoImageAni()
{
    // May be called again and again: the endless swing is started once, while the text below
    // follows the current state.
    if (!tweenSpeakerAuto.IsRunning())
        tweenSpeakerAuto =
            Tweens::LocalMoveTo(m_img_speaker_auto->Object(), Tweens::Axis::Y, 25, 0.3f).SetLoops(-1, Tween::Loop::ThereAndBack);
    TextExtension::SetText(m_promoteAutoText.Get(), RoleMgr::GetInstance().IsCanCreatePatient() ? "h_tip16" : "h_tip17");
}

void GameEventMgr::OnStartAutoClick(const Payload&)
{
    ShowCountdown(GameEventType::AutoClick);
    UpdateArrivalInterval();
}

void GameEventMgr::OnStopAutoClick(const Payload&)
{
    UpdateArrivalInterval();
    // The tween loops without end, so it has to be stopped here.
    tweenSpeakerAuto.Stop();
}
