/*
 * Decides when trash may fall, throws it, and pays out when it is cleaned away. A spot is first
 * taken by RandomDropTrash; Litter then throws through DropTrash, which records the piece under
 * its spot in m_trashDict, and announces it once. That map is the one record of what lies:
 * counting, the search for unclaimed pieces and the guard against a second tap all read it.
 * TrashItem::Click runs the way back, from the map and the spot to the reward and the event.
 */
#include "staff/scores/TrashMgr.h"

#include "core/AnimationTools.h"
#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "core/GameTool.h"
#include "core/ResourceMgr.h"
#include "data/GlobalConfig.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/PowerUpMgr.h"
#include "hospital/player/ItemMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "roles/RoleAI.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "tutorial/GuideMgr.h"

namespace
{
constexpr int Looks = 4;
constexpr float Scale = 1.5f;
constexpr float ThrowReach = 0.5f, HandHeight = 1, ThrowSeconds = 0.4f;
constexpr float FloorHeight = 0.1f;
constexpr Vec3 TapBox{1.5f, 0, 1.5f};
constexpr float SparkleSeconds = 2;
constexpr int PiecesForTheLesson = 3;

// The middle point of the curve lies beyond the hand, away from the target. From (0, 0, 0) to
// (0.4, 0, 0) the hand is at (0, 1, 0) and the middle point at (-0.2, 1.5, 0), so the piece swings
// up before it falls.
void Throw(SceneObject& trash, Vec3 from, Vec3 to)
{
    const Vec3 hand = from + Vec3(0, HandHeight, 0);
    trash.SetPosition(hand);
    Tweens::Path(trash, CSUtils::GetBeizerList(5, from, hand + (hand - to) / 2.f, to), ThrowSeconds).SetEase(Ease::OutSine);
}

// Gives one kind of reward at most: the first filled column wins, so a row with both money and
// diamonds pays only money. Both parts of the money are cut to whole numbers before adding: 5 and
// a bonus of 1.7 make 6.
void Grant(const Config::TrashbonusCell& find, Vec3 position)
{
    if (find.bonus_item01 > 0)
    {
        const float bonus = PowerUpMgr::GetInstance().GetDepartmentPowerUp(DepartmentType::ToolRoom, PowerUpType::AddTrashMoney);
        RoleTitleMgr::GetInstance().AddMoenyTitle(position, int(find.bonus_item01) + int(bonus), GameEvent::CleanTrash);
    }
    else if (find.bonus_item02 >= 1)
    {
        PlayerMgr::GetInstance().AddDiamond(find.bonus_item02);
        ItemMgr::ShowReward("h_item_02", find.bonus_item02);
    }
    else if (find.bonus_item03 >= 1)
        ItemMgr::GetInstance().GetItemToUserData(find.bonus_item03);
}
} // namespace

void TrashMgr::Init()
{
    EventBus::Register(GameEvent::GuideCreateTrash, this, &TrashMgr::OnGuideCreateTrash);
}

// ---- Littering -----------------------------------------------------------------------------------------------------------

RoleEventBehaviour* TrashMgr::RandomDropTrash(const RoleBase*)
{
    const auto& rules = Config::GlobalConfig::getInstace();
    const float bins = PowerUpMgr::GetInstance().GetDepartmentPowerUp(DepartmentType::All, PowerUpType::SubtractTrash);
    // With a rate of 0.3 and a power-up of 50 the limit is 30 - 5 = 25, so a draw of 26 drops
    // nothing.
    if (CSUtils::RandomFloat(0, 100) > rules.Trash_rate * 100 - bins / 10)
        return nullptr;
    if (DepartmentMgr::GetInstance().GetUnlockedCureDepartmentCount() < rules.Unlock_trash ||
        GetTrashCount() >= rules.Trash_limit)
        return nullptr;
    // Asked last because it takes the spot: a refusal above leaves nothing to give back. The
    // caller has to throw there or call ReleaseSpot.
    return GameSceneEventTarget::GetInstance()->GetUseTrash();
}

TrashItem* TrashMgr::DropTrash(const RoleBase* role, RoleEventBehaviour& spot)
{
    // The map holds one piece for each spot; a second would push the first out of it, and that one
    // could no longer be tapped.
    if (m_trashDict.Contains(&spot))
        return nullptr;
    // With a role the piece lands around the role's own position, without one around the spot at
    // floor height.
    const Vec3 from = role ? role->Position() : Vec3(spot.Pos().x, FloorHeight, spot.Pos().z);
    const Vec3 to = CSUtils::GetRandomPos(from, ThrowReach);
    const std::string look = "laji0" + std::to_string(CSUtils::RandomInt(1, Looks));
    SceneObject* const trash = ResourceMgr::GetInstance().LoadPrefabFromRes(ResourceMgr::SceneOtherPath + look);
    if (!trash)
        return nullptr;
    trash->SetParent(&TrashParent());
    trash->SetLocalScale(Vec3(Scale));
    trash->SetLayer(Layers::Named("Money")); // tapped like a coin
    Throw(*trash, from, to);
    TrashItem& item = trash->GetOrAdd<TrashItem>();
    // A reused object may still have its TrashItem, and with it the claimant of its last time.
    item.SetCleaner(nullptr);
    // Recorded while still in the air, so the piece counts and can be tapped at once. The event is
    // left to the caller.
    m_trashDict.Set(&spot, item);
    return &item;
}

void TrashMgr::Litter(RoleAI& dropper, Callback<> thrown)
{
    const RoleBase& role = dropper.GetRole();
    // The role must hold a spot, for it is dereferenced unchecked. The exchange empties the role's
    // field, so the same spot cannot be thrown at twice.
    const Ref<TrashItem> item = DropTrash(&role, *std::exchange(role.GetRoleData()->TrashEventBehaviour, nullptr));
    // The flag is shared by all copies of this lambda, so the clip's end and the timer together
    // count the piece once. Without a piece it starts out true and nothing is counted.
    const auto count = [item, use = item ? item->Object().Uses() : 0, isCounted = std::make_shared<bool>(!item)]
    {
        if (std::exchange(*isCounted, true))
            return;
        // Sent even if the piece was cleaned away during the clip, so its loss of hygiene is still
        // charged.
        Send<GameEvent::DropTrash>(item.Get());
        if (item->Object().Uses() == use) // else it was cleaned away, and somebody else has thrown it since
            RoleTitleMgr::GetInstance().AddCleanTrashClick(item->Object());
    };
    const auto finish = [=]
    {
        thrown();
        count();
    };
    dropper.SetRoleAnimatorState(RoleAnimatorState::Ani_ThrowCoke, Owned(role.Life(), finish));
    Timers::After(AnimatorExtend::ClipFallback, Owner::Process(), count); // for a thrower who has died meanwhile
}

void TrashMgr::ReleaseSpot(RoleEventBehaviour* spot)
{
    // RecycleTrash must remove the piece from the map before it calls this, or the spot would
    // still look taken and stay out of the registry.
    if (GameSceneEventTarget* const places = GameSceneEventTarget::GetInstance(); places && !GetTrashItem(spot))
        places->RecycleTrash(spot);
}

void TrashMgr::OnGuideCreateTrash(const Payload&)
{
    // Fills up to three: with one piece lying, two spots are asked for. These pieces bypass
    // Litter, so no DropTrash event goes out for them.
    for (const auto& spot : GameSceneEventTarget::GetInstance()->GetGuideUseTrash(PiecesForTheLesson - GetTrashCount()))
        DropTrash(nullptr, *spot);
}

SceneObject& TrashMgr::TrashParent()
{
    if (!m_trashParent)
        m_trashParent = World::Create("TrashParent");
    return *m_trashParent;
}

// ---- What lies -----------------------------------------------------------------------------------------------------------

TrashItem* TrashMgr::GetTrashItem(const RoleEventBehaviour* spot) const
{
    // The map's key is a pointer to non-const; the cast serves the lookup only and nothing is
    // changed through it.
    const Ref<TrashItem>* const item = m_trashDict.Find(const_cast<RoleEventBehaviour*>(spot));
    return item ? item->Get() : nullptr;
}

TrashItem* TrashMgr::GetFirstTrashItem() const
{
    return m_trashDict.Empty() ? nullptr : m_trashDict.begin()->second.Get();
}

RoleEventBehaviour* TrashMgr::SpotOf(const TrashItem& item) const
{
    for (const auto& [spot, lying] : m_trashDict)
        if (lying == &item)
            return spot;
    return nullptr;
}

int TrashMgr::GetNoCleanerTrashCount() const
{
    const GuideType lesson = GuideMgr::GetInstance().GetCurrentGuideType();
    if (lesson == GuideType::WelcomeNew || lesson == GuideType::CleanTrash)
        return 0;
    return int(
        std::count_if(m_trashDict.begin(), m_trashDict.end(), [](const auto& lying) { return !lying.second->IsHaveCleaner(); }));
}

RoleEventBehaviour* TrashMgr::GetNoCleanerTrashRoleEventBehaviour() const
{
    // Asking the count first also applies its lesson rule, so no cleaner is sent to trash that the
    // player is to tap.
    if (GetNoCleanerTrashCount() > 0)
        for (const auto& [spot, item] : m_trashDict)
            if (!item->IsHaveCleaner())
                return spot;
    return nullptr;
}

// ---- Cleaning ------------------------------------------------------------------------------------------------------------

void TrashItem::OnCreate()
{
    GetOrAdd<Collider>().SetBox(Collider::Role::Target, Vec3(0, FloorHeight, 0), TapBox);
}

void TrashItem::SetCleaner(RoleBase* claimant)
{
    cleaner = claimant;
}

void TrashItem::Click()
{
    TrashMgr& trash = TrashMgr::GetInstance();
    if (!trash.IsLying(*this))
        return;
    AnimationTool::PlayEffect(EffectName::Fx_Clean, Object().Position(), SparkleSeconds, Object().Parent());
    RoleTitleMgr::GetInstance().RemoveCleanTrashClickList(Object());
    // Must come before the CleanTrash event, whose handler counts the remaining trash to set the
    // pace of the hygiene drain.
    trash.RecycleTrash(*this);
    ResourceMgr::GetInstance().Recycle(&Object());
    ShakePhone::ShakeLight();
    trash.GetReward(*this);
    // Carries the claimant's ConfigID, or an empty value when nobody had claimed the piece.
    Send<GameEvent::CleanTrash>(cleaner ? EventValue(cleaner->GetRoleData()->ConfigID) : EventValue());
}

void TrashMgr::RecycleTrash(const TrashItem& item)
{
    RoleEventBehaviour* const spot = SpotOf(item);
    // A piece that does not lie gives a null spot, which is never a key, so nothing is removed or
    // released.
    if (m_trashDict.Remove(spot))
        ReleaseSpot(spot);
}

int TrashMgr::MaxRate()
{
    // 0 means not added up yet. The sum is kept afterwards, so later changes to the rates would
    // not be noticed.
    if (m_maxRate == 0)
        for (const auto& [key, find] : Config::TrashbonusConfig::getInstace().AllData)
            m_maxRate += find.rate;
    return m_maxRate;
}

void TrashMgr::GetReward(const TrashItem& item)
{
    int roll = CSUtils::RandomInt(0, MaxRate()); // the highest finds nothing
    // Each row takes its rate off the roll until it drops below 0. With rates 50, 30 and 20, a
    // roll of 60 becomes 10, then -20, and picks the second row; a roll of 100 ends at 0 and picks
    // none.
    for (const auto& [key, find] : Config::TrashbonusConfig::getInstace().AllData)
        if ((roll -= find.rate) < 0)
            return Grant(find, item.Object().Position());
}
