// Which queue is meant, by its point or its department, and what is asked of it.

#include "roles/RoleBase.h"
#include "roles/RoleMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "roles/points/WardWaitCtrl.h"

namespace
{
using Point = GameSceneEventTarget::Point;
using Kind = SceneEventType;

// The count has to be below this, so a machine with three waiting can still be chosen and one with
// four cannot.
constexpr int LongestCokeQueue = 4;
} // namespace

void GameSceneEventTarget::AddDesk(Point& desk)
{
    // The list is made on first use and gets its queue at once. DepartmentQueue relies on that
    // when it takes the front of a list it has found.
    auto& queues = DepartmentWaitInfos[desk.GetDepartmentType()];
    switch (desk.GetDepartmentType())
    {
    case DepartmentType::Ward:
        return queues.push_back(std::make_unique<WardWaitCtrl>(desk));
    case DepartmentType::Recovery:
        return queues.push_back(std::make_unique<RecoveryWaitCtrl>(desk));
    case DepartmentType::Pharmacy:
        return queues.push_back(std::make_unique<PharmacyWaitCtrl>(desk));
    default:
        return queues.push_back(std::make_unique<DepartmentWaitCtrl>(desk));
    }
}

// ---- Finding a queue -----------------------------------------------------------------------------------------------------

int GameSceneEventTarget::GetDepartmentWaitInfoIndex(const Point& desk) const
{
    // Desks are compared by address. A point that is no desk of its department also ends at 0, so
    // DeskQueue then answers with the department's first queue.
    if (const auto* const queues = DepartmentWaitInfos.Find(desk.GetDepartmentType()))
        for (size_t index = 0; index < queues->size(); ++index)
            if (&(*queues)[index]->GetRoleEventBehaviour() == &desk)
                return int(index);
    return 0;
}

DepartmentWaitCtrl& GameSceneEventTarget::DeskQueue(const Point& desk) const
{
    const auto* const queues = DepartmentWaitInfos.Find(desk.GetDepartmentType());
    // Without a list there is no first queue to fall back on, and a reference cannot say "none",
    // so this throws where DepartmentQueue returns null.
    if (!queues)
        throw std::invalid_argument("nobody queues in " + std::string(NameOf(desk.GetDepartmentType())));
    return *(*queues)[size_t(GetDepartmentWaitInfoIndex(desk))];
}

DepartmentWaitCtrl* GameSceneEventTarget::DepartmentQueue(DepartmentType department, int deskNumber) const
{
    const auto* const queues = DepartmentWaitInfos.Find(department);
    if (!queues)
        return nullptr;
    // Only a number above 0 picks a desk. With desks 1 and 2, number 2 gives the second, while 0
    // or 5 falls through to the one filed first.
    for (const auto& queue : *queues)
        if (deskNumber > 0 && queue->GetRoleEventBehaviour().Index() == deskNumber)
            return queue.get();
    return queues->front().get();
}

EventWaitCtrl& GameSceneEventTarget::GetEventWaitCtrl(Point& point)
{
    // The queue is made when it is first asked for, even if only its length is wanted. It sits
    // behind a unique_ptr, so the reference stays good when the map moves its entries.
    auto& queue = EventWaitCtrls[&point];
    if (!queue)
        queue = std::make_unique<EventWaitCtrl>(point);
    return *queue;
}

EventWaitCtrl& GameSceneEventTarget::QueueAt(Point& point)
{
    // Desks got their queues when they were filed; the queue of any other point may be made by
    // this very call.
    return point.GetSceneEventType() == Kind::talk ? DeskQueue(point) : GetEventWaitCtrl(point);
}

std::vector<const EventWaitCtrl*> GameSceneEventTarget::Queues() const
{
    // The pointers are borrowed: the queues still belong to the two maps.
    std::vector<const EventWaitCtrl*> all;
    for (const auto& [department, queues] : DepartmentWaitInfos)
        for (const auto& queue : queues)
            all.push_back(queue.get());
    for (const auto& [point, queue] : EventWaitCtrls)
        all.push_back(queue.get());
    return all;
}

// ---- Choosing the shortest ------------------------------------------------------------------------------------------------

Point* GameSceneEventTarget::GetReceptionEventBehaviour() const
{
    Point* best = nullptr;
    // The strict comparison lets the earlier desk win a tie: of lengths 2, 1 and 1 the second is
    // taken. Null means that no desk is staffed.
    for (const Ref<Point>& desk : Of(Kind::talk, DepartmentType::Reception))
        if (desk->IsStaffed(DepartmentType::Reception) && (!best || QueueLength(*desk) < QueueLength(*best)))
            best = desk.Get();
    return best;
}

Point* GameSceneEventTarget::GetCokeEventMinCount()
{
    Point* best = nullptr;
    // Until a machine is found the limit stands in for the best length. With 4, 3 and 2 waiting,
    // the first is passed over, the second is taken as 3 < 4, and the third replaces it as 2 < 3.
    for (const Ref<Point>& machine : Of(Kind::buyCoke))
        if (machine->IsCanUseEvent() && CokeQueueCount(machine.Get()) < (best ? CokeQueueCount(best) : LongestCokeQueue))
            best = machine.Get();
    return best;
}

int GameSceneEventTarget::CokeQueueCount(Point* machine)
{
    return machine ? GetEventWaitCtrl(*machine).QueueLength() : 0;
}

// ---- The queue at a point ------------------------------------------------------------------------------------------------

Vec3 GameSceneEventTarget::QueueAddRole(Point& point, RoleBase& role)
{
    const Vec3 place = QueueAt(point).QueueAddRole(role);
    // The role has joined by now, so its cure index is asked of a queue that knows it. An ordinary
    // desk answers -1. Other points call no staff.
    if (point.GetSceneEventType() == Kind::talk)
        RoleMgr::GetInstance().DepartmentQueueCallNurseOrDoctor(
            point.GetDepartmentType(), DeskQueue(point).GetCureEventIndex(role));
    return place;
}

void GameSceneEventTarget::QueueRemoveRole(Point* point, const RoleBase& role)
{
    if (point)
        QueueAt(*point).QueueRemoveRole(role);
}

void GameSceneEventTarget::QueueRemoveRole(const RoleBase& role)
{
    // The role need not know where it queues. A plain line without it returns before any notice,
    // so the people there are not told their places again.
    for (const auto& [department, queues] : DepartmentWaitInfos)
        for (const auto& queue : queues)
            queue->QueueRemoveRole(role);
    for (const auto& [point, queue] : EventWaitCtrls)
        queue->QueueRemoveRole(role);
}

int GameSceneEventTarget::GetRoleIndex(Point& point, const RoleBase& role)
{
    return QueueAt(point).GetRoleIndex(role);
}

void GameSceneEventTarget::WaitCheckFront(Point& point, RoleBase& role)
{
    // Looking into the map first keeps this check from making an empty queue for a point that has
    // none.
    if (point.GetSceneEventType() == Kind::talk || EventWaitCtrls.Contains(&point)) // nobody queues for a waiting seat
        QueueAt(point).WaitCheckFront(role);
}

bool GameSceneEventTarget::IsHaveQueue(const Point& desk, const RoleBase& role) const
{
    // This and the next methods take a desk and go straight to its queue, so a department without
    // any queue makes them throw.
    return DeskQueue(desk).IsHaveQueue(role);
}

Vec3 GameSceneEventTarget::GetQueuePos(const Point& desk, const RoleBase& role)
{
    // More than a question: the role may claim a free seat here, or give up the one it has because
    // it now belongs in the short line.
    return DeskQueue(desk).TryAddSitWaitEventGetQueuePos(role);
}

Vec3 GameSceneEventTarget::GetWaitOrientation(const Point& desk, const RoleBase& role) const
{
    return DeskQueue(desk).GetWaitOrientation(role);
}

Point* GameSceneEventTarget::GetWaitEvent(const Point& desk, const RoleBase& role)
{
    return &DeskQueue(desk).GetWaitEvent(role);
}

int GameSceneEventTarget::QueueLength(const Point& desk) const
{
    return DeskQueue(desk).QueueLength();
}

// ---- The queue of a department -------------------------------------------------------------------------------------------

int GameSceneEventTarget::QueueLength(DepartmentType department, int staffType) const
{
    // The second argument serves as a desk number, so a value that matches no desk gives the
    // length at the first one.
    const DepartmentWaitCtrl* const queue = DepartmentQueue(department, staffType);
    return queue ? queue->QueueLength() : 0;
}

RoleBase* GameSceneEventTarget::GetRoleByIndex(DepartmentType department, int index) const
{
    // By department alone the first filed desk is meant; a department without a queue answers
    // null.
    const DepartmentWaitCtrl* const queue = DepartmentQueue(department);
    return queue ? queue->GetRoleByIndex(index) : nullptr;
}

bool GameSceneEventTarget::GreaterMaxIdleQueueLenght(DepartmentType department, const RoleBase& role) const
{
    const DepartmentWaitCtrl* const queue = DepartmentQueue(department);
    return queue && queue->GreaterMaxIdleQueueLenght(role);
}

void GameSceneEventTarget::NoticeRoleQueueInfo(DepartmentType department)
{
    // Only the line of the first filed desk is told; a department without a queue is passed over.
    if (DepartmentWaitCtrl* const queue = DepartmentQueue(department))
        queue->NoticeRoleQueueInfo();
}

RoleBase* GameSceneEventTarget::GetCureEventRole(DepartmentType department, int index) const
{
    // The index serves twice, as desk number and as cure slot. An ordinary desk ignores the slot
    // and names the head of its line; if no desk bears the number, the first queue is asked for
    // the slot.
    if (const DepartmentWaitCtrl* const queue = DepartmentQueue(department, index))
        return queue->GetCureEventRole(index);
    Errors::Report(NameOf(department));
    return nullptr;
}

Point* GameSceneEventTarget::GetDepartmentCure(DepartmentType department, const RoleBase& role)
{
    DepartmentWaitCtrl* const queue = DepartmentQueue(department);
    return queue ? queue->GetDepartmentCure(role) : nullptr;
}

void GameSceneEventTarget::RecycleHospitalCure(DepartmentType department, const Point* slot)
{
    DepartmentWaitCtrl* const queue = DepartmentQueue(department);
    // A null slot is accepted and does nothing, so the caller need not check that there was one to
    // return.
    if (queue && slot)
        queue->RecycleHospitalCure(*slot);
}
