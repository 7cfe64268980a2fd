#include "hud/UnaskedPages.h"

#include "core/CSUtils.h"
#include "core/GameDefine.h"
#include "core/GameEvent.h"
#include "core/GameTool.h"
#include "engine/ui/Pointer.h"
#include "hospital/player/LevelMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "progression/offers/BuffPages.h"
#include "progression/rewards/UISlot.h"
#include "tutorial/GuideMgr.h"
#include "ui/UIManager.h"

namespace
{
constexpr const char *NewLevel = "UILevelUpRewards", *TimeAway = "UIOffline", *Star = "UIGetBuff", *Complaints = "UIGetDebuff";

// What a page owes in gold and diamonds: while it waits, every save holds it; when it closes, it is paid.
Reward WorthOf(const std::string& page, const int* number) // the level, or the gold
{
    if (page == NewLevel && number)
        return LevelMgr::GetInstance().GetReward(*number - 1);
    if (page == TimeAway && number)
        return {.gold = *number};
    return {};
}

void Pay(const Payload& ended) // the page's name and its data
{
    PlayerMgr& player = PlayerMgr::GetInstance();
    const std::string page = ended.Get(0, std::string());
    if (page == Star)
        return UIGetBuff::GetSpeedCureReward(ended.Get(1, int(GameDefine::SpeedCureBuffTime)));
    if (page == Complaints)
        return UIGetDebuff::ApplyDebuffEffect(ended.Get(1, true));
    if (page == NewLevel) // brings patients, too
        return LevelMgr::GetInstance().ClaimLevelUpReward(ended.Get(1, 0) - 1);
    const Reward worth = WorthOf(page, ended.Get<int>(1));
    if (worth.gold > 0)
        player.AddGold(worth.gold);
    if (worth.diamonds > 0)
        player.AddDiamond(worth.diamonds);
}

bool IsShown(const std::string& name)
{
    const UIBase* const page = UIManager::GetInstance().GetPage(name);
    return page && page->IsOpen();
}

// The player shall see what the reels stop on, and what it brings. A video may be for a spin, too.
bool IsSpinToBeSeen()
{
    const UIManager& pages = UIManager::GetInstance();
    const UISlot* const machine = pages.GetPage<UISlot>();
    return (machine && machine->IsSpinning()) || SlotMgr::GetInstance().OwesAny() || pages.IsActive("UIWaitAd");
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
    Turn* const earlier = Find(TimeAway);
    if (!earlier)
        return Add(TimeAway, gold);
    earlier->data = CSUtils::AddSaturated(*earlier->data.As<int>(), gold);
    if (IsShown(TimeAway))
        UIManager::GetInstance().ShowPage(TimeAway, earlier->data);
}

void UnaskedPages::AddOnce(const std::string& page)
{
    if (!IsShown(page) && !Find(page))
        Add(page);
}

void UnaskedPages::Withdraw(const std::string& page)
{
    const auto waiting = std::ranges::find(m_turns.begin() + m_isOpen, m_turns.end(), page, &Turn::page);
    if (waiting != m_turns.end())
        m_turns.erase(waiting);
}

// Not one that is closing: it pays what it showed.
UnaskedPages::Turn* UnaskedPages::Find(const std::string& page)
{
    const bool isFirstClosing = m_isOpen && !IsShown(m_turns.front().page);
    const auto found = std::ranges::find(m_turns.begin() + isFirstClosing, m_turns.end(), page, &Turn::page);
    return found == m_turns.end() ? nullptr : &*found;
}

bool UnaskedPages::IsOpen() const
{
    const UIManager& pages = UIManager::GetInstance();
    return m_isOpen || pages.IsActive(Star) || pages.IsActive(Complaints);
}

void UnaskedPages::ShowNext()
{
    if (m_turns.empty() || IsOpen())
        return;
    const auto& [name, data] = m_turns.front();
    const GuideMgr& guide = GuideMgr::GetInstance();
    UIManager& pages = UIManager::GetInstance();
    const UIBase* const same = pages.GetPage(name);
    if (guide.IsGuide() || guide.IsGuideComing() || pages.IsLocking() || IsSpinToBeSeen() ||
        (same && (same->IsOpen() || same->IsClosing())) || // the player looks at another offer, or has just left it
        !Pointer::Touches().empty() ||                     // is about to press something
        UI::Util::UGUIUtil::IsBtnScaling())                // or has just pressed what may send the camera away
        return;
    m_isOpen = true;
    pages.ShowPage(name, data, {}, false); // at once: until it is open, it would count as closing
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
    m_isOpen = false;
    for (const auto& [page, data] : std::exchange(m_turns, {}))
        if (page != Star && page != Complaints) // their minutes would pass while nobody plays
            Pay({page, data});
}

Reward UnaskedPages::Owed() const
{
    Reward owed;
    for (const auto& [page, data] : m_turns)
        owed.Add(WorthOf(page, data.As<int>()));
    return owed;
}
