/*
 * Frame is called after each frame of the game, adds up the time of play and, about every two
 * seconds of it, compares roles, queues, taken places, orders and lounge spots with what earlier
 * looks remembered. A complaint arises when something has stayed the same for too long, when two
 * records contradict each other, or when counts keep rising. All complaints go through Fail, which
 * reports a subject once. LookAtEverybody has to come before LookForGrowth, which takes the number
 * of roles from the map it refreshes. During a lesson only the check for unasked pages goes on.
 */
#include "game/Watch.h"

#include "engine/assets/Assets.h"
#include "engine/time/Clock.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "roles/RoleAI.h"
#include "roles/RoleMgr.h"
#include "roles/RoleNavMeshAgent.h"
#include "roles/points/EventWaitCtrl.h"
#include "roles/points/GameSceneEventTarget.h"
#include "staff/dining/DiningMgr.h"
#include "staff/dining/Waiter.h"
#include "staff/lounge/Rest.h"
#include "staff/scores/TrashMgr.h"
#include "tutorial/GuideMgr.h"
#include "ui/UIManager.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace
{
// Seconds.
constexpr double BetweenLooks = 2;
constexpr double LongestStandOnAWalk = 20;
constexpr double LongestStand = 300;  // in one state on one spot: before a broken machine, until somebody has time to repair it
constexpr double LongestVisit = 1800; // of patients and vehicles

// Who may stand for ever by the rules.
bool MayStand(const RoleBase& role, const std::string& state)
{
    const RoleType type = role.GetRoleType();
    // Patients get no such leave, whatever their state is called: after LongestStand they are
    // reported.
    return type == RoleType::AwardCar || (type != RoleType::Patient && state.find("Work") != state.npos);
}

// Only these three kinds are held to LongestVisit; the others may stay as long as the game runs.
bool IsVisiting(const RoleBase& role)
{
    const RoleType type = role.GetRoleType();
    return type == RoleType::Patient || type == RoleType::Ambulance || type == RoleType::Stretcher;
}

// Whether anything about the character shows that it has the place.
bool Uses(const RoleBase& role, const RoleEventBehaviour* point)
{
    const RoleData& data = *role.GetRoleData();
    // The type of the place decides which trace counts as proof: a reference kept by the role, its
    // state, or its number in a queue.
    switch (point->GetSceneEventType())
    {
    case SceneEventType::PublicSit:
        return data.SeatEventBehaviour == point;
    case SceneEventType::Wash:
        return data.WashEventBehaviour == point;
    case SceneEventType::ToiletShit:
    case SceneEventType::ToiletPee:
        return data.ToiletEventBehaviour == point;
    case SceneEventType::Trash:
        return data.TrashEventBehaviour == point;
    case SceneEventType::Drinking:
        // The state is the only trace here, so one drinker accounts for each taken drinking place,
        // unless the holding names another role.
        return role.GetRoleAI()->RootState().CurrentPath().starts_with("Role_DrinkingState");
    case SceneEventType::carParking:
        return std::ranges::count(data.RoleEventBehaviourList, point, &Ref<RoleEventBehaviour>::Get) > 0;
    default: // what a queue hands out
        // The point itself is not compared: being in any queue is enough. The instance must exist,
        // which Frame checks before it looks at what is taken.
        return std::ranges::any_of(
            GameSceneEventTarget::GetInstance()->Queues(), [&](const EventWaitCtrl* queue) { return queue->IsHaveQueue(role); });
    }
}

// Whoever moves up in a long queue may well keep their seat meanwhile.
std::string PlacesInQueues(const RoleBase& role)
{
    // LookAt makes this text part of the state it compares, so moving up from number 3 to number 2
    // counts as a change and restarts the time of standing.
    std::string places;
    if (const GameSceneEventTarget* const points = GameSceneEventTarget::GetInstance())
        for (const EventWaitCtrl* queue : points->Queues())
            if (const int index = queue->GetRoleIndex(role); index >= 0)
                places += ", number " + std::to_string(index + 1) + " at " + queue->GetRoleEventBehaviour().Object().Name();
    return places;
}

// Both are made when the player first asks for them, and stay.
int CountRoomsAndPages()
{
    auto& records = DepartmentDataMgr::GetInstance();
    auto count = size_t(std::ranges::count_if(
        records.GetAllDepartmentTypes(), [&](DepartmentType room) { return records.GetDepartmentUnlock(room); }));
    for (const PageType layer : {PageType::Normal, PageType::PopUp})
        count += UIManager::GetInstance().GetUiRoot().Layer(layer)->Children().size();
    return int(count);
}

// The object itself counts too: a leaf gives 1, a parent of two leaves 3.
int CountBelow(const SceneObject& object)
{
    int count = 1;
    for (const SceneObject* child : object.Children())
        count += CountBelow(*child);
    return count;
}
} // namespace

bool Watch::IsExplained(const Holding& held)
{
    const auto holds = [&](const auto& entry)
    {
        const auto& [id, role] = entry;
        // If the holding names its taker, use by another role does not count; with Nobody, any
        // role will do. Empty entries are passed over, as LookAtEverybody reports them.
        return role && (held.roleID == Holding::Nobody || held.roleID == id) && Uses(*role, held.point.Get());
    };
    const auto& roles = RoleMgr::GetInstance().GetAllRoles();
    return TrashMgr::GetInstance().GetTrashItem(held.point.Get()) || std::any_of(roles.begin(), roles.end(), holds);
}

std::string Watch::Describe(const RoleBase& role)
{
    std::ostringstream text;
    text << NameOf(role.GetRoleType()) << " " << role.GetID() << " of " << NameOf(role.GetRoleData()->BelongDepartmentType)
         << " in " << role.GetRoleAI()->RootState().CurrentPath() << " at (" << role.Position().x << ", " << role.Position().z
         << ")" << PlacesInQueues(role);
    return text.str();
}

void Watch::Fail(const std::string& subject, const std::string& complaint)
{
    // The subject is the key, not the wording: after one complaint about role 12, others about the
    // same role stay quiet. ADD_FAILURE marks the test as failed but lets it play on.
    if (failed.insert(subject).second)
        ADD_FAILURE() << "after " << int(Clock::GameTime()) << " s: " << complaint;
}

void Watch::Frame()
{
    // Stands before the return below because it counts frames and has to see those of lessons too.
    LookAtUnaskedPages();
    if (GuideMgr::GetInstance().IsGuide())
        return;
    // This clock stands still during lessons, so waiting for the player adds nothing to anybody's
    // time of standing.
    now += Clock::FrameTime();
    if (now - lastLook < BetweenLooks)
        return;
    lastLook = now;
    LookAtEverybody();
    // Both looks use the instance without asking again.
    if (GameSceneEventTarget::GetInstance())
    {
        LookAtQueues();
        LookAtWhatIsTaken();
    }
    LookForGrowth();
    LookAtOrders();
    LookAtTheLounge();
}

void Watch::LookAtUnaskedPages()
{
    constexpr int FramesToClose = 3; // one that arrives just as a lesson starts
    const auto isOpen = [](const char* name)
    {
        const UIBase* const page = UIManager::GetInstance().GetPage(name);
        return page && page->IsOpen();
    };
    const bool canPress = !GuideMgr::GetInstance().IsGuide() && !UIManager::IsLocking();
    const char* const open = isOpen("UILevelUpRewards") ? "UILevelUpRewards" : isOpen("UIOffline") ? "UIOffline" : nullptr;
    // Counts frames in a row: one frame in which the page is closed or can be pressed sets it back
    // to 0. The complaint comes with the fourth.
    framesOutOfReach = open && !canPress ? framesOutOfReach + 1 : 0;
    if (framesOutOfReach > FramesToClose)
        Fail(open, std::string(open) + " is open and cannot be pressed");
}

void Watch::LookAtEverybody()
{
    const RoleMgr& roles = RoleMgr::GetInstance();
    // Forgetting the departed keeps the size of the map at the number of roles present, which
    // LookForGrowth records.
    std::erase_if(everybody, [&](const auto& seen) { return !roles.GetRole(seen.first); });
    // try_emplace leaves an existing record alone, so first stays the moment when the role was
    // first seen.
    for (const auto& [id, role] : roles.GetAllRoles())
        if (role)
            LookAt(*role,
                everybody.try_emplace(id, Seen{.first = now, .inState = now, .atPlace = now, .onItsWay = now}).first->second);
        else
            Fail(std::to_string(id), "role " + std::to_string(id) + " was destroyed without leaving");
}

void Watch::LookAt(const RoleBase& role, Seen& seen)
{
    const std::string state = role.GetRoleAI()->RootState().CurrentPath() + PlacesInQueues(role);
    if (std::exchange(seen.state, state) != state)
        seen.inState = now;
    // The place is replaced at each look, so the distance is that of one interval. Less than 0.01
    // counts as standing.
    if (FlatDistance(std::exchange(seen.place, role.Position()), role.Position()) > 0.01f)
        seen.atPlace = now;

    // The later of the two changes counts: state changed at 100 s, place at 130 s, so at 150 s the
    // role has stood for 20 s.
    const double standing = now - std::max(seen.inState, seen.atPlace);
    // Moves along while the role has nowhere to go, so the difference to now is how long it has
    // been on its way without a break.
    if (!role.GetNavMeshAgent()->IsOnItsWay())
        seen.onItsWay = now;
    const auto fail = [&](const char* complaint) { Fail(std::to_string(role.GetID()), Describe(role) + complaint); };
    // Both times must pass the limit: whoever stood for 200 s and set off 5 s ago gives 5 and is
    // left alone. MayStand excuses nobody from this first check, only from the second.
    if (std::min(standing, now - seen.onItsWay) > LongestStandOnAWalk)
        fail(" is on its way and does not move");
    else if (standing > LongestStand && !MayStand(role, state))
        fail(" has stood there for minutes");
    else if (now - seen.first > LongestVisit && IsVisiting(role))
        fail(" never leaves");
}

// Also notices who is busy for ever, walking to and fro, and so never stands.
void Watch::LookAtQueues()
{
    for (const EventWaitCtrl* queue : GameSceneEventTarget::GetInstance()->Queues())
    {
        const RoleEventBehaviour& point = queue->GetRoleEventBehaviour();
        const std::string name = "the queue of " + point.Object().Name();
        // The pointer is compared as well, since the number alone would also match another role
        // that bears it.
        for (const Ref<RoleBase>& role : queue->Roles())
            if (!role || RoleMgr::GetInstance().GetRole(role->GetID()) != role.Get())
                return Fail(name, name + " holds somebody who has left");

        const RoleBase* const first = queue->GetRoleByIndex(0);
        auto& [id, since] = fronts.try_emplace(queue, -1, now).first->second;
        // While the machine is broken, or nobody waits, the time starts again at each look, so the
        // 300 s run only from the repair on.
        const bool isBroken = DepartmentDataMgr::GetInstance().GetDepartmentDeviceIsError(point.GetDepartmentType());
        if (std::exchange(id, first ? first->GetID() : -1) != id || !first || isBroken)
            since = now;
        // first is not null here: without a first, since has just been set to now and the wait is
        // 0.
        if (now - since > LongestStand)
            Fail(name, name + " does not move; first is " + Describe(*first));
    }
}

// Twice in a row, for a car may be backing out of its place or a patient changing its looks.
void Watch::LookAtWhatIsTaken()
{
    // Keeps only the findings of the latest look, so a place that was explained once in between
    // starts afresh. The old pointers are compared and not followed, as their points may be gone.
    const auto before = std::exchange(unexplained, {});
    for (const Holding& held : GameSceneEventTarget::GetInstance()->Holdings())
        if (!IsExplained(held))
        {
            const std::string& name = held.point->Object().Name();
            unexplained.insert(held.point.Get());
            if (before.contains(held.point.Get()))
                Fail(name, name + " is taken and nobody has it; its taker was role " + std::to_string(held.roleID));
        }
}

// A hospital grows, but not by itself: what has risen in each of five quarters of an hour, and by much, is a leak.
void Watch::LookForGrowth()
{
    if (now - lastCount < 60)
        return;
    lastCount = now;
    // A new room or page brings objects that stay. The old counts would make that look like a
    // leak, so another 75 have to be gathered.
    if (const int made = CountRoomsAndPages(); made > mostRoomsAndPages)
    {
        mostRoomsAndPages = made;
        counts.clear();
    }
    Counts& latest = counts.emplace_back(Counts{int(everybody.size()), 0, Timers::Count(), EventBus::Count()});
    // What hangs below the root of the pools is left out of the count.
    for (const SceneObject* root : World::Roots())
        latest.objects += root == &Pools::Root() ? 0 : CountBelow(*root);

    constexpr size_t Quarter = 15, Quarters = 5;
    if (counts.size() < Quarter * Quarters)
        return;
    constexpr int EachBringsAtMost = 20;
    // Compares with the oldest of the last 75 counts. Fewer roles than then give 0, so they do not
    // lower the allowance.
    const int newcomers = std::max(latest.roles - (counts.end() - Quarter * Quarters)->roles, 0);
    for (const auto& [name, count] :
        {std::pair{"objects", &Counts::objects}, {"timers", &Counts::timers}, {"handlers", &Counts::handlers}})
    {
        std::vector<int> least; // in each quarter
        // Skips the odd counts at the front, so that the last quarter ends with the latest: of 80
        // counts the first 5 are left out. The least of a quarter is taken because crowds come and
        // go, while a leak lifts even the lowest count.
        for (auto begin = counts.begin() + ptrdiff_t(counts.size() % Quarter); begin != counts.end(); begin += Quarter)
            least.push_back(*std::ranges::min_element(begin, begin + Quarter, {}, count).*count);
        const auto first = least.end() - Quarters;
        // The highest low up to and including the first of the last five quarters: after lows of
        // 400, 300, 320, 340, 360 and 380 it is 400, and nothing has grown.
        const int before = *std::max_element(least.begin(), first + 1); // coming back from a lull is no growth
        const int allowed = before / 4 + EachBringsAtMost * newcomers;
        // adjacent_find looks for a quarter no higher than the one before; finding none means a
        // rise each time. Lows of 400, 440, 480, 520 and 560 with 2 newcomers rise by 160, more
        // than the allowed 100 + 40, and are reported.
        if (std::adjacent_find(first, least.end(), std::greater_equal()) == least.end() && least.back() - before > allowed)
            Fail(name,
                std::string(name) + " keep growing: from " + std::to_string(before) + " to " + std::to_string(least.back()));
    }
}

// ---- The dining hall and the lounge -------------------------------------------------------------------------------------------

static bool IsIn(const RoleBase& role, std::string_view state)
{
    // Only the beginning is compared, so a path that goes on into inner states matches too.
    return role.GetRoleAI()->RootState().CurrentPath().starts_with(state);
}

void Watch::LookAtOrders()
{
    constexpr double LongestMeal = 300; // a full hall, and its only cook has a nap at the other end of the hospital
    const DiningMgr::Orders& orders = DiningMgr::GetInstance().GetOrders();
    const auto isOver = [&](const auto& meal)
    { return std::ranges::none_of(orders, [&](const auto& order) { return order.second.number == meal.first; }); };
    // Times whose order is gone are dropped, so only meals still open are remembered.
    std::erase_if(hungrySince, isOver);
    for (const auto& [id, order] : orders)
    {
        const std::string name = "the order of diner " + std::to_string(id);
        const RoleBase* const diner = RoleMgr::GetInstance().GetRole(id);
        // At most one complaint for an order at each look. An order without a cook or waiter
        // passes, but its time runs on. That time starts at the first look that finds nothing else
        // amiss.
        if (!diner || !IsIn(*diner, "Role_EatState"))
            Fail(name, name + " keeps its seat though the diner has left");
        else if (order.cook && !IsIn(*order.cook, "Cook_CookingState"))
            Fail(name, name + " is kept by " + Describe(*order.cook));
        else if (order.Waiter && !IsIn(*order.Waiter, "Waiter_GetFoodState"))
            Fail(name, name + " is kept by " + Describe(*order.Waiter));
        else if (now - hungrySince.try_emplace(order.number, now).first->second > LongestMeal)
            Fail(name, Describe(*diner) + " is never served");
    }
}

void Watch::LookAtTheLounge()
{
    // A second holder of the same spot shows by its failing insert. Whoever is not resting is
    // reported before the spot gets in, so the count below then differs as well.
    std::set<const RoleEventBehaviour*> spots;
    for (const auto& [id, role] : RoleMgr::GetInstance().GetAllRoles())
        if (const NurseData* const member = role ? role->Get<NurseData>() : nullptr; member && member->RestEventBehaviour)
            if (!IsIn(*role, "Staff_RestState") || !spots.insert(member->RestEventBehaviour.Get()).second)
                Fail(std::to_string(id), Describe(*role) + " holds a spot of the lounge that is not its own");
    // RestMgr counts for itself: 3 in use against 2 found here means that one has no holder.
    if (RestMgr::GetInstance().GetUseingCount() != int(spots.size()))
        Fail("lounge", "a spot of the lounge is held by nobody");
}
