/*
 * Decides what the loudspeaker announces, and when. A timer starts rounds that look for reasons to
 * speak, and game events report others; both end in ShowSpeakerMsg, which starts the announcement
 * or puts it in the queue. Start opens the bar and lets SpeakerMsg roll the text, and the event
 * SpeakerMsgFinished comes back to close the bar and note the time. That time governs both the
 * short pause after each announcement and the longer one for its kind. Reasons are tested again
 * just before speaking, since they may have passed while a message waited.
 */
#include "hud/SpeakerMgr.h"

#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "data/EventConfig.h"
#include "engine/time/Clock.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "progression/RedDotMgr.h"
#include "progression/trophies/TrophyMgr.h"
#include "roles/RoleMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "staff/scores/TrashMgr.h"
#include "tutorial/GuideMgr.h"

#include <algorithm>

namespace
{
constexpr double PauseAfterEach = 5;                      // seconds
constexpr float OpenSeconds = 0.3f;                       // for the bar to open or close
// The counts are compared with "greater than", so the third piece or car is the first to be
// mentioned.
constexpr int Bearable = 2;                               // pieces of trash or parked cars, not worth a word
constexpr const char* UpgradePage = "UIFurnitureLevelUp"; // lies where the loudspeaker would be read

// Gives the first row with this type, or null if the table has none. The row is bound by
// reference, so the address is that of the table's own row and not of a local copy.
const Config::MsgInfoCell* RowOf(SpeakerMsgType type)
{
    for (const auto& [key, row] : Config::MsgInfoConfig::getInstace().AllData)
        if (row.type == int(type))
            return &row;
    return nullptr;
}

// Without an event target in the scene the answer is no. Unkown is left out, as it is no place
// where patients could queue.
bool IsAnybodyWaiting()
{
    const auto* const places = GameSceneEventTarget::GetInstance();
    return places && std::ranges::any_of(MembersOf(DepartmentType{}), [&](const auto& member)
                         { return member.first != DepartmentType::Unkown && places->WaitQueueLength(member.first) > 0; });
}

// Whether there is still a reason to say it.
bool IsUnconditionalMsg(const SpeakerMsgData& msg)
{
    // The kinds that concern a department are false without a param, so a message sent without one
    // is dropped instead of reading an empty optional. Kinds not listed here count as having a
    // reason, and only their row and cooldown hold them back.
    switch (msg.type)
    {
    case SpeakerMsgType::Unknown:
        return false;
    case SpeakerMsgType::NoPatientQueue: // never said, since it has no row
        return !IsAnybodyWaiting();
    case SpeakerMsgType::MissionReward:
        return RedDotMgr::GetInstance().GetRedDotResult(RedDotType::Mission);
    case SpeakerMsgType::TrophyReward:
        // A single trophy to collect is not announced; two are.
        return TrophyMgr::GetInstance().GetAvailableItemCount() > 1;
    case SpeakerMsgType::TooManyTrash: // that of the first lesson is gone before the loudspeaker may speak
        return TrashMgr::GetInstance().GetTrashCount() > Bearable;
    case SpeakerMsgType::IllegalParking:
        return RoleMgr::GetInstance().GetAwardCarCount() > Bearable;
    case SpeakerMsgType::SpyAppearance:
        return RoleMgr::GetInstance().GetSpyCount() > 0;
    case SpeakerMsgType::MachineDamage:
        return msg.param && DepartmentDataMgr::GetInstance().GetDepartmentDeviceIsError(*msg.param);
    case SpeakerMsgType::UnlockDepart:
        return msg.param && DepartmentMgr::GetInstance().DepartmentCanUnlock(*msg.param) == DepartmentLockType::CanUnLock;
    default:
        return true;
    }
}
} // namespace

void SpeakerMgr::Init()
{
    EventBus::Register(UIEvent::UIViewOpened, this, &SpeakerMgr::OnUIViewOpened);
    EventBus::Register(UIEvent::UIViewClosed, this, &SpeakerMgr::OnUIViewClosed);
    EventBus::Register(GameEvent::SpeakerMsgFinished, this, &SpeakerMgr::OnSpeakerMsgFinished);
    EventBus::Register(GameEvent::DepartmentDeviceError, this, &SpeakerMgr::OnDepartmentDeviceError);
    EventBus::Register(GameEvent::CreateSpy, this, &SpeakerMgr::OnCreateSpy);
    // A round of CheckAll takes longer than the one second between ticks, so updateFinish serves
    // as the condition that keeps a second round from starting beside it.
    Timers::Every(
        1, Owner::Process(), [this] { CheckAll(); }, [this] { return updateFinish; });
}

void SpeakerMgr::SetSpeakerComponent(SpeakerMsg* speaker)
{
    m_speaker = speaker;
    // A new bar has nothing rolling, and the end of the old one's text may never be reported. If
    // the flag stayed set, IsFree would refuse from then on. The queue is kept for the new bar.
    m_msgRunning = false;
    if (!speaker)
        return;
    // A width of zero is the closed state from which Start opens the bar.
    speaker->Object().SetLocalScale({0, 1, 1});
    speaker->Reset();
}

void SpeakerMgr::ShowBeside(const Payload& page, bool show)
{
    if (m_speaker && page.Get(0, std::string()) == UpgradePage)
        m_speaker->Object().SetActive(show);
}

// ---- Looking around -----------------------------------------------------------------------------------------------------------

// One thing after the other, so that no frame has to do it all.
void SpeakerMgr::CheckAll()
{
    constexpr float Step = 0.3f;
    using Check = void (SpeakerMgr::*)();
    using enum SpeakerMsgType;
    // FilterQueue comes first, so messages whose reason has gone do not block a new one of their
    // kind. ShowNext comes last, after the checks have had their chance to speak or to queue. With
    // eight checks and 0.3 seconds after each, a round takes about 2.4 seconds.
    constexpr Check checks[] = {&SpeakerMgr::FilterQueue, &SpeakerMgr::CheckFor<NoPatientQueue>, &SpeakerMgr::CheckUnlock,
        &SpeakerMgr::CheckFor<MissionReward>, &SpeakerMgr::CheckFor<TrophyReward>, &SpeakerMgr::CheckFor<TooManyTrash>,
        &SpeakerMgr::CheckFor<IllegalParking>, &SpeakerMgr::ShowNext};
    updateFinish = false;
    Routine round{Owner::Process()};
    // During a lesson the round is just one frame long. It still has to run, because its end is
    // what sets updateFinish again.
    if (GuideMgr::GetInstance().IsGuide())
        round.WaitFrame();
    else
        for (const Check check : checks)
            round.Do([this, check] { (this->*check)(); }).WaitSeconds(Step);
    round.OnEnd([this](bool) { updateFinish = true; }).Start();
}

// The type is a template argument so that each check has the same signature and fits into the
// table of CheckAll. It suits only kinds whose reason needs no department.
template <SpeakerMsgType Type> void SpeakerMgr::CheckFor()
{
    if (IsUnconditionalMsg({Type, {}}))
        ShowSpeakerMsg(Type);
}

void SpeakerMgr::CheckUnlock()
{
    const DepartmentMgr& departments = DepartmentMgr::GetInstance();
    if (departments.IsAllDepartmentsUnlocked())
        return;
    // Only the first department still closed is proposed, in the order of the list. If it cannot
    // be unlocked yet, the later ones are not tried; Start or FilterQueue then drops the message.
    for (const DepartmentType department : DepartmentDataMgr::GetInstance().GetAllDepartmentTypes())
        if (!departments.IsDepartmentUnlock(department))
            return ShowSpeakerMsg(SpeakerMsgType::UnlockDepart, department);
}

void SpeakerMgr::OnDepartmentDeviceError(const Payload& payload)
{
    ShowSpeakerMsg(SpeakerMsgType::MachineDamage, payload.Get(0, DepartmentType::Unkown));
}

void SpeakerMgr::OnCreateSpy(const Payload&)
{
    Timers::After(1, Owner::Process(), [this] { ShowSpeakerMsg(SpeakerMsgType::SpyAppearance); });
}

// ---- Whose turn it is ---------------------------------------------------------------------------------------------------------

bool SpeakerMgr::IsFree() const
{
    // Real time starts near zero and m_lastMsgTime at 0, so the pause also covers the first five
    // seconds of the game.
    return !m_msgRunning && Clock::RealTime() - m_lastMsgTime >= PauseAfterEach;
}

bool SpeakerMgr::IsCoolingDown(SpeakerMsgType type) const
{
    const double* const last = m_lastMsgDict.Find(type);
    const Config::MsgInfoCell* const row = RowOf(type);
    // The row gives the cooldown in minutes: with cd 2 and an end at second 100, the kind is free
    // again at second 220. A kind never said, or one without a row, is not cooling down.
    return last && row && Clock::RealTime() < *last + row->cd * 60;
}

bool SpeakerMgr::IsValid(const SpeakerMsgData& msg) const
{
    return RowOf(msg.type) && !IsCoolingDown(msg.type) && IsUnconditionalMsg(msg);
}

void SpeakerMgr::ShowSpeakerMsg(SpeakerMsgType type, std::optional<DepartmentType> param)
{
    // When the way is free, Start may still refuse, and the message is then not kept. Otherwise it
    // is queued, also during lessons. Only the type is compared, so a second broken machine does
    // not join the queue while the first one waits, even if it stands in another department.
    if (IsFree() && !GuideMgr::GetInstance().IsGuide())
        Start({type, param});
    else if (std::ranges::none_of(m_msgQueue, [type](const SpeakerMsgData& msg) { return msg.type == type; }))
        m_msgQueue.push_back({type, param});
}

void SpeakerMgr::FilterQueue()
{
    std::erase_if(m_msgQueue, [](const SpeakerMsgData& msg) { return !IsUnconditionalMsg(msg); });
}

void SpeakerMgr::ShowNext()
{
    // A message that is cooling down keeps its place and lets younger ones pass.
    const auto next = std::ranges::find_if(m_msgQueue, [this](const SpeakerMsgData& msg) { return !IsCoolingDown(msg.type); });
    // IsFree is asked before anything is taken out, as ShowSpeakerMsg would otherwise put the
    // message back at the end of the queue and it would lose its turn.
    if (!IsFree() || next == m_msgQueue.end())
        return;
    // It has to be a copy, since erasing the element would leave a reference dangling.
    const SpeakerMsgData msg = *next;
    m_msgQueue.erase(next);
    ShowSpeakerMsg(msg.type, msg.param);
}

// ---- Saying it ----------------------------------------------------------------------------------------------------------------

void SpeakerMgr::Start(const SpeakerMsgData& msg)
{
    if (!m_speaker || !IsValid(msg))
        return;
    // IsValid has made sure that there is a row, so the pointer can be followed.
    const Config::MsgInfoCell& row = *RowOf(msg.type);
    std::string text = LanguageMgr::GetInstance().GetLanguageText(row.desc);
    if (msg.param)
        text = FormatText(text, {DepartmentDataMgr::GetInstance().GetDepartmentName(*msg.param)});
    // Set before the bar opens and not when the text starts, or another message could begin in the
    // 0.3 seconds between.
    m_msgRunning = true;
    m_curMsgType = msg.type;
    Tweens::ScaleTo(m_speaker->Object(), Tweens::Axis::X, 1, OpenSeconds)
        .SetEase(Ease::InOutSine)
        .OnComplete([speaker = m_speaker, text, loop = row.loop] { speaker->ShowRollingMsg(text, loop); });
}

void SpeakerMgr::OnSpeakerMsgFinished(const Payload&)
{
    if (m_speaker)
        Tweens::ScaleTo(m_speaker->Object(), Tweens::Axis::X, 0, OpenSeconds)
            .SetEase(Ease::InOutSine)
            .OnComplete([speaker = m_speaker] { speaker->Reset(); });
    m_msgRunning = false;
    // The time is taken when the bar begins to close. Of the five seconds of pause, 0.3 go to
    // closing, and the cooldown too counts from the end of the announcement, not from its start.
    m_lastMsgTime = Clock::RealTime();
    m_lastMsgDict.Set(std::exchange(m_curMsgType, SpeakerMsgType::Unknown), m_lastMsgTime);
}
