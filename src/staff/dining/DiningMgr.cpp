/*
 * Matches diners, seats, cooks and waiters through one table of orders, keyed by the diner's id.
 * An order starts as End, becomes WaitCooking when the diner sits, WaitGetFoot when the plate is
 * on the pass and Eating when it is served. Staff find work by asking for the oldest order in the
 * right state without a member, and find their own order again by asking with themselves. A seat
 * leaves the free list with the order and returns when the order is removed. The points have to be
 * added and then sorted before slots can be relied on.
 */
#include "staff/dining/DiningMgr.h"

#include "core/GameEvent.h"
#include "core/ResourceMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "roles/RoleMgr.h"
#include "staff/dining/Cook.h"
#include "staff/dining/Waiter.h"

#include <algorithm>

// ---- The hall ----------------------------------------------------------------------------------------------------------------

void DiningMgr::AddRoleEventBehaviour(RoleEventBehaviour& point)
{
    using enum SceneEventType;
    const SceneEventType kind = point.GetSceneEventType();
    // Seats are kept apart from the posts because they are taken out and given back, while a post
    // stays in its slot.
    if (kind == EatFood)
        canEatEventBehaviours.emplace_back(point);
    else if (kind == Cooking || kind == CookSetFood || kind == GetFood || kind == WaiterIdle)
        posts[kind].emplace_back(point);
}

void DiningMgr::EventBehaviourSort()
{
    // Points arrive in scene order; sorting makes the slot follow Index. Points with indices 3, 1
    // and 2 end up in slots 3, 1 and 2.
    for (auto& [kind, points] : posts)
        std::ranges::stable_sort(points, {}, [](const Ref<RoleEventBehaviour>& point) { return point->Index(); });
}

RoleEventBehaviour* DiningMgr::GetEventBehaviours(SceneEventType kind, int slot) const
{
    const Points* const points = posts.Find(kind);
    // Slots count from 1: with two stoves, 1 and 2 give a point, while 0 and 3 give null, as does
    // a kind without points.
    return points && slot >= 1 && slot <= int(points->size()) ? (*points)[size_t(slot - 1)].Get() : nullptr;
}

void DiningMgr::Cleaner()
{
    posts.Clear();
    canEatEventBehaviours.clear();
    roleEatFootStateList.Clear();
}

SceneObject* DiningMgr::CreatFood(SceneObject* parent)
{
    SceneObject* const plate = ResourceMgr::GetInstance().LoadPrefabFromRes("Prefab/Prop/PanZi_R");
    if (!plate)
        return nullptr;
    plate->SetParent(parent);
    // Set after the parent, so the values are relative to it and the plate sits at the parent's
    // origin whatever the prefab held.
    plate->SetLocalPosition(Vec3(0));
    plate->SetLocalScale(Vec3(1));
    plate->SetLocalDegrees(Vec3(-90, 0, 0));
    plate->SetActive(true);
    return plate;
}

// ---- Diners ------------------------------------------------------------------------------------------------------------------

Ref<RoleEventBehaviour> DiningMgr::FreeSeat() const
{
    for (const Ref<RoleEventBehaviour>& seat : canEatEventBehaviours)
        if (seat->IsCanUseEvent())
            return seat;
    return nullptr;
}

bool DiningMgr::IsCanEat() const
{
    return DepartmentMgr::GetInstance().IsDepartmentUnlock(DepartmentType::Dining) && IsHaveCanEatEventBehaviour();
}

RoleEventBehaviour* DiningMgr::GetEatFootEvent(RoleBase& diner)
{
    // A diner who already has an order gets the same seat again. The meal relies on this: one step
    // takes the seat and the next asks for it once more to walk there.
    if (const RoleEatFootInfo* const order = roleEatFootStateList.Find(diner.GetID()))
        return order->EatRoleEventBehaviour.Get();
    if (!IsCanEat())
        return nullptr;
    // IsCanEat has just made the same search with success, so a seat is expected here.
    const Ref<RoleEventBehaviour> seat = FreeSeat();
    std::erase(canEatEventBehaviours, seat);
    RoleEatFootInfo& order = roleEatFootStateList[diner.GetID()];
    order.diner = diner;
    // Gives the order its age. The counter runs on after Cleaner, as numbers are only compared
    // with each other.
    order.number = ++ordersTaken;
    order.EatRoleEventBehaviour = seat;
    // Called after the order is in the table, so IsHaveRoleEat already holds for staff who come to
    // work. They can set out while the diner is still walking.
    RoleMgr::GetInstance().DepartmentQueueCallNurseOrDoctor(DepartmentType::Dining, -1);
    return seat.Get();
}

bool DiningMgr::RoleSitWait(const RoleBase& diner)
{
    RoleEatFootInfo* const order = roleEatFootStateList.Find(diner.GetID());
    // Until now the order was End, which no search by cooks or waiters matches; from here on a
    // cook may claim it.
    if (order)
        order->EatFootState = EatFootState::WaitCooking;
    else
        Errors::Report("roleEatFootStateList 没有这个顾客" + diner.Object().Name());
    return order;
}

void DiningMgr::RecycleEatFootEvent(const RoleBase& diner)
{
    // A meal that never got a seat ends here too and has nothing to give back.
    const RoleEatFootInfo* const found = roleEatFootStateList.Find(diner.GetID());
    if (!found)
        return;
    // A copy, because Remove destroys the entry while its staff and plate are still needed.
    const RoleEatFootInfo order = *found;
    canEatEventBehaviours.push_back(order.EatRoleEventBehaviour);
    roleEatFootStateList.Remove(diner.GetID());
    // Told only after the removal, so that a member who thinks again cannot find the abandoned
    // order.
    GiveUpEatFoot(order);
    ResourceMgr::GetInstance().Recycle(order.Food.Get());
}

void DiningMgr::GiveUpEatFoot(const RoleEatFootInfo& order)
{
    // At most one of the two is set: the cook is cleared when the plate reaches the pass, and a
    // waiter can claim only after that.
    if (order.cook)
        order.cook->GiveUpFood();
    if (order.Waiter)
        order.Waiter->GiveUpFood();
}

// Not the first in the table: new orders take the places of old ones there, and in a busy hall the last would never be served.
template <class Test> DiningMgr::RoleEatFootInfo* DiningMgr::Oldest(Test test)
{
    RoleEatFootInfo* oldest = nullptr;
    // If orders 7, 4 and 9 pass the test, 4 is returned; null if none passes.
    for (auto& [id, order] : roleEatFootStateList)
        if (test(order) && (!oldest || order.number < oldest->number))
            oldest = &order;
    return oldest;
}

// ---- Cooks -------------------------------------------------------------------------------------------------------------------

DiningMgr::RoleEatFootInfo* DiningMgr::OrderOf(const Cook* cook)
{
    // A null cook matches orders that nobody has claimed, so one search serves both to find new
    // work and to find one's own.
    return Oldest([=](const auto& order) { return order.EatFootState == EatFootState::WaitCooking && order.cook == cook; });
}

void DiningMgr::StartCooking(Cook& cook)
{
    // The cast picks the overload for cooks; a bare nullptr would fit the one for waiters as well.
    if (RoleEatFootInfo* const order = OrderOf(static_cast<Cook*>(nullptr)))
        order->cook = cook;
}

void DiningMgr::CookingFinish(const Cook& cook, SceneObject* foodParent)
{
    RoleEatFootInfo* const order = OrderOf(&cook);
    if (!order)
        return;
    order->EatFootState = EatFootState::WaitGetFoot;
    order->cook = nullptr;
    // Kept because the link to the cook is cut: the waiter later finds the right place on the pass
    // by this slot.
    order->FoodIndex = cook.Type();
    order->Food = CreatFood(foodParent);
}

// ---- Waiters -----------------------------------------------------------------------------------------------------------------

DiningMgr::RoleEatFootInfo* DiningMgr::OrderOf(const Waiter* waiter)
{
    return Oldest([=](const auto& order) { return order.EatFootState == EatFootState::WaitGetFoot && order.Waiter == waiter; });
}

void DiningMgr::StartGetFoot(Waiter& waiter)
{
    if (RoleEatFootInfo* const order = OrderOf(static_cast<Waiter*>(nullptr)))
        order->Waiter = waiter;
}

RoleEventBehaviour* DiningMgr::WaiterGetFootEventBehaviour(const Waiter& waiter)
{
    const RoleEatFootInfo* const order = OrderOf(&waiter);
    return order ? GetEventBehaviours(SceneEventType::GetFood, order->FoodIndex) : nullptr;
}

void DiningMgr::HideFood(const Waiter& waiter)
{
    // The link is cleared before the plate is recycled, so a diner who leaves while it is carried
    // does not recycle it a second time.
    if (RoleEatFootInfo* const order = OrderOf(&waiter))
        ResourceMgr::GetInstance().Recycle(std::exchange(order->Food, nullptr).Get());
}

RoleEventBehaviour* DiningMgr::WaiterSetFootEventBehaviour(const Waiter& waiter)
{
    const RoleEatFootInfo* const order = OrderOf(&waiter);
    // The waiter's standing point is the seat's child named Set. Without an order or such a child
    // the result is null, and the waiter serves from where it is.
    const SceneObject* const beside = order ? order->EatRoleEventBehaviour->Object().Find("Set") : nullptr;
    return beside ? beside->Get<RoleEventBehaviour>() : nullptr;
}

void DiningMgr::GetFootFinish(const Waiter& waiter)
{
    RoleEatFootInfo* order = OrderOf(&waiter);
    if (!order)
        return;
    order->EatFootState = EatFootState::Eating;
    order->Waiter = nullptr;
    // Read before the event, since afterwards neither the entry nor its diner can be counted on.
    const int dinerId = order->diner->GetID();
    Send<GameEvent::RoleStartEatFood>(order->diner.Get());
    if ((order = roleEatFootStateList.Find(dinerId))) // whoever heard it may have sent the diner away
        order->Food = CreatFood(order->EatRoleEventBehaviour->Object().Find("Food"));
}

void DiningMgr::PassOn(const Nurse& member)
{
    for (auto& [id, order] : roleEatFootStateList)
    {
        // The state stays as it was, so the order is open again at the same stage. If a cook
        // leaves while frying, the next one starts the cooking time from the beginning.
        if (order.cook.Get() == &member)
            order.cook = nullptr;
        if (order.Waiter.Get() == &member)
            order.Waiter = nullptr;
    }
}
