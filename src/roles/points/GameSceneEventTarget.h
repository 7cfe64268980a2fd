// Knows all places where somebody stands, sits, waits or works, which of them are taken, and who queues where.
#pragma once

#include "core/Singleton.h"
#include "roles/points/RoleEventBehaviour.h"

#include <memory>
#include <vector>

class DepartmentWaitCtrl;
class EventWaitCtrl;
class RoleBase;

// Questions about a kind, a department or a facility without points: none, 0 or false.
class GameSceneEventTarget : public SingletonMono<GameSceneEventTarget>
{
public:
    using Point = RoleEventBehaviour;
    using Points = std::vector<Ref<Point>>; // in the order of the scene

    GameSceneEventTarget();
    ~GameSceneEventTarget() override;
    void OnCreate() override;
    void OnDestroy() override;
    void OnEnable() override { SingletonMono::OnCreate(); }

    // ---- Places ----------------------------------------------------------------------------------------------------------
    Points* GetSceneEventPos(SceneEventType type) { return SceneEventTarget.Find(type); } // its own list: may be reordered
    // One that can be used, unless ten tries find none. An only one is given whatever its state.
    Point* GetRandomSceneEventPos(SceneEventType type, const Point* exclude = nullptr, bool ignoreIsCan = false) const;
    Point* GetSceneEventToIndex(SceneEventType type, int index) const;
    Point* GetBirthEventBehaviour() const { return GetRandomSceneEventPos(SceneEventType::birth); }
    Point* GetCarBirthEventBehaviour() const { return GetRandomSceneEventPos(SceneEventType::carBirth); }
    static Point* GetShowRecycleEvent(const Point& point); // its first child
    Point* GetCenterParikingPlace() const { return m_centerParkingPlace.Get(); }

    Point* GetTalkDepartmentEvent(DepartmentType department) const;
    Point* GetReceptionEventBehaviour() const; // the staffed desk with the shortest queue
    Point* GetCokeEventMinCount();             // the drink machine with the shortest queue, unless that is too long
    int CokeQueueCount(Point* machine);

    Point* GetPrepareCureEventBehaviour(DepartmentType department) const;
    Point* GetCureEventBehaviour(DepartmentType department) const;
    Point* GetCureMoveTargetEventBehaviour(DepartmentType department) const;
    Point* GetCureFinishEventBehaviour(DepartmentType department) const;
    Point* GetCureFinishMoneyEventBehaviour(DepartmentType department) const;

    Point* GetDepartmentNursEvent(DepartmentType department, int index) const; // an only one serves every index
    Point* GetDepartmentNursWorkbenchEvent(DepartmentType department) const;
    Point* GetDepartmentDoctorEvent(DepartmentType department) const;
    Point* GetDepartmentCureDoctorEvent(DepartmentType department) const;
    const Points& GetDepartmentFixEventBehaviours(DepartmentType department) const;
    const Points& GetDepartmentErrorEffectEventBehaviours(DepartmentType department) const;

    // ---- What one uses at a time. Giving back none, or what is free, does nothing ------------------------------------------
    // What is taken in a holder's name comes back by itself when the holder is recycled.
    bool HaveSeat() const;
    Point* GetUseSeat(const RoleBase* holder = nullptr);
    void RecycleSeat(Point* seat) { GiveBack(seat); }
    bool IsHaveDrinking() const;
    Point* GetUseDrinking(const RoleBase* holder = nullptr);
    void RecycleDrinking(Point* fountain) { GiveBack(fountain); }
    bool HaveToilet(RoleSex sex) const;
    Point* GetUseToilet(RoleSex sex, const RoleBase* holder = nullptr);
    void RecycleToilet(Point* toilet) { GiveBack(toilet); }
    bool HaveWash(RoleSex sex) const;
    Point* GetUseWash(RoleSex sex, const RoleBase* holder = nullptr);
    void RecycleWash(Point* basin) { GiveBack(basin); }
    // These may outlast whoever took them: trash stays on its spot, a patient's car in its place.
    bool IsHaveTrash() const { return !CanUseTrash.empty(); }
    Point* GetUseTrash();
    Points GetGuideUseTrash(int num); // the first ones; fewer when fewer are free
    void RecycleTrash(Point* spot) { GiveBack(spot); }
    bool HaveParking() const { return !CanUseParking.empty(); }
    Point* GetUseParking(const RoleBase* holder = nullptr); // the one that has been free longest
    void RecycleParking(Point* place) { GiveBack(place); }

    // ---- The queue at a point: a desk, or a drink machine --------------------------------------------------------------------
    Vec3 QueueAddRole(Point& point, RoleBase& role); // where to walk; at a desk the staff are called
    void QueueRemoveRole(Point* point, const RoleBase& role);
    void QueueRemoveRole(const RoleBase& role); // from every queue, with its seat, bed or counter
    void ALLQueueRemoveRole(const RoleBase& role) { QueueRemoveRole(role); }
    int GetRoleIndex(Point& point, const RoleBase& role); // -1: not in it
    bool IsQueueFirst(Point& point, const RoleBase& role) { return GetRoleIndex(point, role) == 0; }
    void WaitCheckFront(Point& point, RoleBase& role); // overtakes whoever has strayed from the place ahead

    // ---- The queue at a desk -------------------------------------------------------------------------------------------------
    bool IsHaveQueue(const Point& desk, const RoleBase& role) const;
    Vec3 GetQueuePos(const Point& desk, const RoleBase& role); // takes a seat or a bed that has come free
    Vec3 GetWaitOrientation(const Point& desk, const RoleBase& role) const;
    Point* GetWaitEvent(const Point& desk, const RoleBase& role);
    int QueueLength(const Point& desk) const;
    int GetDepartmentWaitInfoIndex(const Point& desk) const; // among the desks of its department

    // ---- The queue of a department: at the desk of that number, where one is named, else at its first ------------------------
    int QueueLength(DepartmentType department, int staffType) const;
    int WaitQueueLength(DepartmentType department) const { return QueueLength(department, -1); }
    RoleBase* GetRoleByIndex(DepartmentType department, int index) const;
    bool GreaterMaxIdleQueueLenght(DepartmentType department, const RoleBase& role) const; // so far back that it may idle
    void NoticeRoleQueueInfo(DepartmentType department);
    RoleBase* GetCureEventRole(DepartmentType department, int index) const;    // whom the staff of that number serve
    Point* GetDepartmentCure(DepartmentType department, const RoleBase& role); // its bed, counter or machine, if it is its turn
    void RecycleHospitalCure(DepartmentType department, const Point* slot);

    // ---- Who has what --------------------------------------------------------------------------------------------------------
    void Release(const RoleBase& role); // it is recycled: all that it still holds in its name
    std::vector<const EventWaitCtrl*> Queues() const;
    std::vector<Holding> Holdings() const; // facilities, trash spots, parking places, waiting seats, beds, counters, machines

private:
    void File(Point& point);
    void AddDesk(Point& desk);
    const Points& Of(SceneEventType type) const;
    const Points& Of(SceneEventType type, DepartmentType department) const;
    Point* LastOf(SceneEventType type, DepartmentType department) const;

    Point* Take(Point* point, const RoleBase* holder = nullptr);
    void GiveBack(Point* point);
    Points* PoolOf(const Point& point); // none for a kind that is not handed out

    EventWaitCtrl& QueueAt(Point& point);
    EventWaitCtrl& GetEventWaitCtrl(Point& point);
    DepartmentWaitCtrl& DeskQueue(const Point& desk) const;
    DepartmentWaitCtrl* DepartmentQueue(DepartmentType department, int deskNumber = -1) const;

    OrderedMap<SceneEventType, Points> SceneEventTarget;
    OrderedMap<SceneEventType, OrderedMap<DepartmentType, Points>> byDepartment;
    OrderedMap<DepartmentType, std::vector<std::unique_ptr<DepartmentWaitCtrl>>> DepartmentWaitInfos;
    OrderedMap<const Point*, std::unique_ptr<EventWaitCtrl>> EventWaitCtrls;
    Points CanUseParking, CanUseSeat, CanUseTrash, CanUseDrinking;
    Points CanUseManWash, CanUseWomanWash, CanUseManToilet, CanUseWomanToilet;
    std::vector<Holding> inUse;
    Ref<Point> m_centerParkingPlace;
};
