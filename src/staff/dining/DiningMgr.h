// The dining hall's seats and orders: who sits where, who cooks for whom, whose plate waits on the pass.
#pragma once

#include "core/Singleton.h"
#include "roles/points/RoleEventBehaviour.h"

class Cook;
class Nurse;
class RoleBase;
class Waiter;

class DiningMgr : public Singleton<DiningMgr>
{
public:
    enum class EatFootState
    {
        WaitCooking,
        WaitGetFoot,
        Eating,
        End // how an order begins: the diner is on the way to its seat
    };

    struct RoleEatFootInfo
    {
        Ref<RoleBase> diner;
        Ref<RoleEventBehaviour> EatRoleEventBehaviour; // the seat
        DiningMgr::EatFootState EatFootState = DiningMgr::EatFootState::End;
        Ref<Cook> cook;        // while it is cooked
        Ref<::Waiter> Waiter;  // while it is fetched and carried
        int FoodIndex = 0;     // the slot of its cook, and so its place on the pass
        Ref<SceneObject> Food; // the plate on the pass or on the table
        int number = 0;        // in the order of their coming
    };
    using Orders = OrderedMap<int, RoleEatFootInfo>; // by the diner's id: its object will be somebody else

    void Init() override {}

    // ---- The hall --------------------------------------------------------------------------------------------------------
    void AddRoleEventBehaviour(RoleEventBehaviour& point); // ignores what is no part of it
    void EventBehaviourSort();
    RoleEventBehaviour* GetEventBehaviours(SceneEventType kind, int slot) const; // stove, side of the pass, waiter's spot
    void Cleaner();                                                              // the scene has ended

    // ---- Diners ----------------------------------------------------------------------------------------------------------
    bool IsCanEat() const;
    bool IsHaveCanEatEventBehaviour() const { return bool(FreeSeat()); }
    RoleEventBehaviour* GetEatFootEvent(RoleBase& diner); // its seat; a first call takes one and calls the staff
    bool RoleSitWait(const RoleBase& diner);
    void RecycleEatFootEvent(const RoleBase& diner); // fed or not
    bool IsHaveRoleEat() const { return !roleEatFootStateList.Empty(); }
    const Orders& GetOrders() const { return roleEatFootStateList; }

    // ---- Cooks -----------------------------------------------------------------------------------------------------------
    bool IsWaitCooking() { return OrderOf(static_cast<Cook*>(nullptr)); }
    void StartCooking(Cook& cook);
    void CookingFinish(const Cook& cook, SceneObject* foodParent);

    // ---- Waiters ---------------------------------------------------------------------------------------------------------
    bool IsWaitGetFood() { return OrderOf(static_cast<Waiter*>(nullptr)); }
    void StartGetFoot(Waiter& waiter);
    RoleEventBehaviour* WaiterGetFootEventBehaviour(const Waiter& waiter); // where its plate waits
    void HideFood(const Waiter& waiter);
    RoleEventBehaviour* WaiterSetFootEventBehaviour(const Waiter& waiter); // where it stands to serve
    void GetFootFinish(const Waiter& waiter);

    void PassOn(const Nurse& member); // it leaves the hospital: a colleague takes over its order

private:
    using Points = std::vector<Ref<RoleEventBehaviour>>;
    Ref<RoleEventBehaviour> FreeSeat() const;
    RoleEatFootInfo* OrderOf(const Cook* cook); // the one that it works on; of none: the oldest that waits for one
    RoleEatFootInfo* OrderOf(const Waiter* waiter);
    template <class Test> RoleEatFootInfo* Oldest(Test test);
    static SceneObject* CreatFood(SceneObject* parent);
    static void GiveUpEatFoot(const RoleEatFootInfo& order);

    OrderedMap<SceneEventType, Points> posts; // of the staff, each kind by slot
    Points canEatEventBehaviours;             // free seats; one that is given back comes last
    Orders roleEatFootStateList;
    int ordersTaken = 0;
};
