#include "hud/UnaskedPages.h"

#include "core/CSUtils.h"
#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "core/GameTool.h"
#include "hospital/player/LevelMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/offers/BuffPages.h"
#include "tutorial/GuideMgr.h"
#include "ui/UIManager.h"

namespace
{
constexpr const char *NewLevel = "UILevelUpRewards", *TimeAway = "UIOffline", *Star = "UIGetBuff", *Complaints = "UIGetDebuff";

void Pay(const Payload& ended) // the page's name and its data
{
    const std::string page = ended.Get(0, std::string());
    if (page == NewLevel)
        LevelMgr::GetInstance().ClaimLevelUpReward(ended.Get(1, 0) - 1);
    else if (page == TimeAway)
        PlayerMgr::GetInstance().AddGold(ended.Get(1, 0));
    else if (page == Star)
        UIGetBuff::GetSpeedCureReward(ended.Get(1, int(GameDefine::SpeedCureBuffTime)));
    else if (page == Complaints)
        UIGetDebuff::ApplyDebuffEffect(ended.Get(1, true));
}
} // namespace

void UnaskedPages::Init()
{
    EventBus::Register(UIEvent::ClosePage, this, &UnaskedPages::OnClosePage);
    Timers::EveryFrame(Owner::Process(), [this] { ShowNext(); });
}

void UnaskedPages::Add(const std::string& page, EventValue data)
{
    m_turns.push_back({page, std::move(data)});
}

// Whoever only glances at the game now and then finds one page in the end, with the sum.
void UnaskedPages::AddTimeAway(int gold)
{
    UIManager& pages = UIManager::GetInstance();
    const auto earlier = std::ranges::find(m_turns, TimeAway, &Turn::page);
    const bool isShown = m_isOpen && earlier == m_turns.begin();
    if (earlier == m_turns.end() || (isShown && !pages.GetPage(TimeAway)->IsOpen())) // it is closing, and pays what it showed
        return Add(TimeAway, gold);
    earlier->data = CSUtils::AddSaturated(*earlier->data.As<int>(), gold);
    if (isShown)
        pages.ShowPage(TimeAway, earlier->data);
}

bool UnaskedPages::IsOpen() const
{
    const UIManager& pages = UIManager::GetInstance();
    return m_isOpen || pages.IsActive(Star) || pages.IsActive(Complaints);
}

void UnaskedPages::ShowNext()
{
    const GuideMgr& guide = GuideMgr::GetInstance();
    UIManager& pages = UIManager::GetInstance();
    if (m_turns.empty() || IsOpen() || guide.IsGuide() || guide.IsGuideComing() || pages.IsLocking() ||
        pages.IsActive(m_turns.front().page) || // the player looks at another offer
        UI::Util::UGUIUtil::IsBtnScaling())     // or has just pressed what may send the camera away
        return;
    m_isOpen = true;
    pages.ShowPage(m_turns.front().page, m_turns.front().data);
}

void UnaskedPages::OnClosePage(const Payload& payload)
{
    if (m_isOpen && payload.Get(0, std::string()) == m_turns.front().page)
    {
        m_turns.pop_front();
        m_isOpen = false;
    }
    Pay(payload);
}

void UnaskedPages::PayAll()
{
    for (; !m_turns.empty(); m_turns.pop_front()) // a star costs praise, which may bring complaints
        Pay({m_turns.front().page, m_turns.front().data});
}

void UnaskedPages::PayInto(PlayerData& saved) const
{
    for (const auto& [page, data] : m_turns)
    {
        const auto* const row = page == NewLevel ? LevelMgr::GetInstance().GetLevelConfigCell(*data.As<int>() - 1) : nullptr;
        const int gold = row ? LevelMgr::GetRewardGold(*row) : page == TimeAway ? *data.As<int>() : 0;
        saved.gold = CSUtils::AddSaturated(saved.gold, gold);
        saved.diamond = CSUtils::AddSaturated(saved.diamond, row ? row->diamond : 0);
    }
}
