/*
 * Decides which red dots are lit and switches them. Each condition function is built into a
 * handler class by template, the factory picks the handler for a RedDotType, and registration
 * keeps that handler beside the dot it drives. From then on an UpdateRedDotState event or a direct
 * call goes through UpdateRedDot to the handler, which asks its condition afresh. A dot has to be
 * registered before an update can reach it, and events arrive only after RegisterSystemEvent.
 */
#include "progression/RedDotMgr.h"

#include "core/GameEvent.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/collection/IllustrateMgr.h"
#include "progression/missions/MissionsMgr.h"
#include "progression/offers/GameEventMgr.h"
#include "progression/rewards/UISignIn.h"
#include "progression/trophies/TrophyMgr.h"

#include <algorithm>

namespace
{
// ---- What waits -----------------------------------------------------------------------------------------------------------

bool Nothing()
{
    // Kinds without a condition of their own use this, so an update puts their dot out.
    return false;
}
bool Present()
{
    return !UISignIn::IsSameDay();
}
bool FreeSpin()
{
    return PlayerMgr::GetInstance().GetData().spinRewardNum > 0;
}
bool PresentOrFreeSpin()
{
    return FreeSpin() || Present();
}
bool NewEntry()
{
    return !IllustrateMgr::GetInstance().NewIllustrateIdList().empty();
}
bool TrophyPrize()
{
    return TrophyMgr::GetInstance().GetAvailableItemCount() > 0;
}
bool MissionReward()
{
    MissionsMgr& missions = MissionsMgr::GetInstance();
    // The weekly missions are asked only when the daily ones have nothing to show.
    return missions.IsNeedShowRedDotTips(MissionType::Daily) || missions.IsNeedShowRedDotTips(MissionType::Weekly);
}
bool IdleSpeedUp()
{
    // The condition is negated: the dot is lit while no speed-up time is reported and goes out
    // once one is.
    return !GameEventMgr::GetInstance().IsSpeedCureTime();
}

// ---- Which dot says so ----------------------------------------------------------------------------------------------------

template <bool (*Waits)()> struct LitBy : RedDotHandler
{
    void UpdateRedDot(const Dots& dots) override
    {
        // These kinds have one dot each, so the front one is enough. With an empty list or an
        // unset reference the condition is not even asked.
        if (!dots.empty() && dots.front())
            dots.front()->SetActive(Waits());
    }
};

// Answers GetRedDotResult with the same condition that lights the dot, so the two cannot disagree.
// A kind built on plain LitBy answers false there even while its dot is lit.
template <bool (*Waits)()> struct LitAndToldBy : LitBy<Waits>
{
    bool GetResult() const override { return Waits(); }
};

struct EventRedDotHandler : RedDotHandler
{
    void UpdateRedDot(const Dots&) override {} // an offer's dot comes and goes with its button
};

using SidePanelRedDotHandler = LitAndToldBy<PresentOrFreeSpin>;
using SignInRedDotHandler = LitBy<Present>;
using SlotRedDotHandler = LitAndToldBy<FreeSpin>;
using SettingRedDotHandler = LitBy<Nothing>;
using HelpRedDotHandler = LitBy<Nothing>;
using MapRedDotHandler = LitBy<Nothing>;
using PromotionRedDotHandler = LitBy<Nothing>;
using SurgeryRedDotHandler = LitBy<Nothing>;
using IllustrateRedDotHandler = LitBy<NewEntry>;
using TrophyRedDotHandler = LitAndToldBy<TrophyPrize>;
using MissionRedDotHandler = LitAndToldBy<MissionReward>;
using ProjectRedDotHandler = LitBy<Nothing>;
using SpeedUpDotHandler = LitBy<IdleSpeedUp>;
} // namespace

std::unique_ptr<RedDotHandler> RedDotHandlerFactory::CreateHandler(RedDotType type)
{
    using enum RedDotType;
    // clang-format off
    switch (type)
    {
    case SidePanel:  return std::make_unique<SidePanelRedDotHandler>();
    case SignIn:     return std::make_unique<SignInRedDotHandler>();
    case Slot:       return std::make_unique<SlotRedDotHandler>();
    case Setting:    return std::make_unique<SettingRedDotHandler>();
    case Help:       return std::make_unique<HelpRedDotHandler>();
    case Event:      return std::make_unique<EventRedDotHandler>();
    case Map:        return std::make_unique<MapRedDotHandler>();
    case Promotion:  return std::make_unique<PromotionRedDotHandler>();
    case Surgery:    return std::make_unique<SurgeryRedDotHandler>();
    case Illustrate: return std::make_unique<IllustrateRedDotHandler>();
    case Trophy:     return std::make_unique<TrophyRedDotHandler>();
    case Mission:    return std::make_unique<MissionRedDotHandler>();
    case Project:    return std::make_unique<ProjectRedDotHandler>();
    case SpeedUp:    return std::make_unique<SpeedUpDotHandler>();
    default:         return nullptr;
    }
    // clang-format on
}

// ---- The dots -------------------------------------------------------------------------------------------------------------

void RedDotMgr::RegisterSystemEvent()
{
    EventBus::Register(GameEvent::UpdateRedDotState, this, &RedDotMgr::OnRedDotStateChanged);
}

bool RedDotMgr::RegisterRedDot(RedDotType type, SceneObject* dot)
{
    if (type == RedDotType::Unkonwn || !dot)
        return false;
    // Event dots pile up in a list. For another kind the first dot keeps its place, and a second
    // is refused before a handler is made for it.
    if (type == RedDotType::Event)
        m_eventDots.emplace_back(dot);
    else if (Ref<SceneObject>& bound = m_dotTypeDict[type]; !bound)
        bound = dot;
    else
        return false;
    if (auto handler = RedDotHandlerFactory::CreateHandler(type))
        m_dotHandlerDict.Add(type, std::move(handler));
    return true;
}

bool RedDotMgr::RegisterRedDot(RedDotType type, const std::vector<SceneObject*>& dots)
{
    // Stops at the first refusal without undoing anything: with {a, null, b}, a stays registered,
    // b is never tried and the result is false. An empty list gives true.
    return type != RedDotType::Unkonwn && std::ranges::all_of(dots, [&](SceneObject* dot) { return RegisterRedDot(type, dot); });
}

void RedDotMgr::UpdateRedDot(RedDotType type)
{
    // Without a handler nothing happens, which covers Unkonwn and kinds that were never
    // registered. Looking here first also keeps the [] below from adding an empty entry to
    // m_dotTypeDict.
    if (const auto* handler = m_dotHandlerDict.Find(type))
        (*handler)->UpdateRedDot(type == RedDotType::Event ? m_eventDots : RedDotHandler::Dots{m_dotTypeDict[type]});
}

void RedDotMgr::UpdateAllRedDots()
{
    for (const auto& [type, handler] : m_dotHandlerDict)
        UpdateRedDot(type);
}

bool RedDotMgr::GetRedDotResult(RedDotType type) const
{
    const auto* handler = m_dotHandlerDict.Find(type);
    return handler && (*handler)->GetResult();
}

void RedDotMgr::OnRedDotStateChanged(const Payload& payload)
{
    // An event without values refreshes every registered kind. Otherwise the first value names the
    // kind, and later ones, such as the id the collection book sends, are not read here.
    if (payload.Count() == 0)
        UpdateAllRedDots();
    else
        UpdateRedDot(payload.Get(0, RedDotType::Unkonwn));
}
