/*
 * Keeps people in line and works out where each of them stands, faces or sits. The plain line puts
 * its first on the point and the others behind it; the line at a desk adds a start of its own and
 * seats. Joining appends, leaving and overtaking change the order, and CallQueueIndex then tells
 * people their new index. A seat is held under a role's ID and not under an index: it is claimed
 * once the role's index falls in the range of the seats, and given up when the place or wait event
 * is asked for from the short line.
 */
#include "roles/points/EventWaitCtrl.h"

#include "core/CSUtils.h"
#include "roles/RoleBase.h"

constexpr float StrayDistance = 2; // whoever is further from their place may be overtaken

// From one to the next in the short line: nearer, big heads, witches' hats and frogs' snouts would stand in one another.
static float StepBefore(DepartmentType department)
{
    switch (department)
    {
    case DepartmentType::Reception:
    case DepartmentType::BigHead:
    case DepartmentType::CosPlay:
        return 1.5f;
    case DepartmentType::Frog:
        return 1.25f; // there is a bench behind the third
    default:
        return 1;
    }
}

// ---- One behind the other ------------------------------------------------------------------------------------------------

RoleBase* EventWaitCtrl::GetRoleByIndex(int index) const
{
    return index >= 0 && index < QueueLength() ? QueueRoleList[size_t(index)].Get() : nullptr;
}

int EventWaitCtrl::GetRoleIndex(const RoleBase& role) const
{
    const auto found = std::ranges::find(QueueRoleList, &role, &Ref<RoleBase>::Get);
    return found == QueueRoleList.end() ? -1 : int(found - QueueRoleList.begin());
}

bool EventWaitCtrl::Join(RoleBase& role)
{
    if (IsHaveQueue(role))
        return false;
    QueueRoleList.emplace_back(role);
    return true;
}

Vec3 EventWaitCtrl::QueueAddRole(RoleBase& role)
{
    Join(role);
    return GetQueuePos(role);
}

Vec3 EventWaitCtrl::GetQueuePos(const RoleBase& role)
{
    // The index counts the steps back: 0 stands on the point, 2 stands two steps behind it. A role
    // outside the line has index -1 and would land one step in front, so it must have joined
    // first.
    return roleEventBehaviour->Pos() - roleEventBehaviour->Orientation() * float(GetRoleIndex(role));
}

void EventWaitCtrl::QueueRemoveRole(const RoleBase& role)
{
    const int index = GetRoleIndex(role);
    // For a role that is not in the line nothing moves and nobody is told, so a sweep over many
    // queues may call this for each of them.
    if (index < 0)
        return;
    QueueRoleList.erase(QueueRoleList.begin() + index);
    NoticeRoleQueueInfo();
}

void EventWaitCtrl::NoticeRoleQueueInfo()
{
    // A telling still under way is dropped, so that two never share the cursor, and the new one
    // begins at the head.
    telling.Cancel();
    cursor = 0;
    telling = Timers::Late(0, *this, [this] { TellNext(); });
}

// Goes on after the last one, so whoever joins later is told too.
void EventWaitCtrl::TellNext()
{
    if (cursor >= QueueLength())
        return;
    // Were the cursor raised after the call, a restart from within it would leave 1 instead of 0
    // and the head of the line would go untold.
    const int index = cursor++; // first: the answer may be to leave, and then the telling starts over
    GetRoleByIndex(index)->CallQueueIndex(roleEventBehaviour.Get(), index);
}

void EventWaitCtrl::WaitCheckFront(RoleBase& role)
{
    const int index = GetRoleIndex(role);
    RoleBase* const ahead = GetRoleByIndex(index - 1);
    // The head of the line and a role outside it ask for index -1 or -2, which gives null.
    // Otherwise the one ahead loses the place only when the way back to it is longer than 2; at
    // 1.5 it is kept.
    if (!ahead || CSUtils::NavMeshDistance(ahead->Position(), GetQueuePos(*ahead)) <= StrayDistance)
        return;
    // The order changes before either is told, so a place asked for in answer already fits the new
    // index.
    std::swap(QueueRoleList[size_t(index - 1)], QueueRoleList[size_t(index)]);
    role.CallQueueIndex(roleEventBehaviour.Get(), index - 1);
    ahead->CallQueueIndex(roleEventBehaviour.Get(), index);
}

// ---- At a desk -----------------------------------------------------------------------------------------------------------

DepartmentWaitCtrl::DepartmentWaitCtrl(RoleEventBehaviour& desk) : EventWaitCtrl(desk)
{
    // Of several wait points the last one found is the start of the line. Seats keep the order in
    // which they are found, and the first free one is handed out first.
    for (RoleEventBehaviour* point : desk.Object().AllBelow<RoleEventBehaviour>(false))
        if (point->GetSceneEventType() == SceneEventType::wait)
            IdleWaitEventBehaviour = point;
        else if (point->GetSceneEventType() == SceneEventType::sitWait)
            SitWaitInfos.push_back({point});
}

RoleEventBehaviour& DepartmentWaitCtrl::DefaultWaitEventBehaviour() const
{
    return IdleWaitEventBehaviour ? *IdleWaitEventBehaviour : GetRoleEventBehaviour();
}

Vec3 DepartmentWaitCtrl::BehindWaitPoint(int steps) const
{
    const RoleEventBehaviour& start = DefaultWaitEventBehaviour();
    // With three places in the short line at most two steps are wide: four steps at Reception make
    // 1.5 * 2 + 2 = 5.
    const int wideSteps = std::min(steps, MaxIdleQueueLenght - 1); // behind the short line they close up
    const float back = StepBefore(start.GetDepartmentType()) * float(wideSteps) + float(steps - wideSteps);
    return start.Pos() - start.Orientation() * back;
}

Vec3 DepartmentWaitCtrl::QueueAddRole(RoleBase& role)
{
    // Only a newcomer is offered a seat here; whoever was in the line already is just told the
    // place again.
    if (Join(role))
        AddSitWaitEvent(role);
    return GetQueuePos(role);
}

Vec3 DepartmentWaitCtrl::TryAddSitWaitEventGetQueuePos(const RoleBase& role)
{
    // A role that joined too far back for a seat may have moved up since, so the seat is tried for
    // again before the place is worked out.
    AddSitWaitEvent(role);
    return GetQueuePos(role);
}

Vec3 DepartmentWaitCtrl::GetQueuePos(const RoleBase& role)
{
    if (const RoleEventBehaviour* const seat = SeatUnlessCalledUp(role))
        return seat->Pos();
    const int index = GetRoleIndex(role);
    if (index == 0)
        return GetRoleEventBehaviour().Pos();
    // Those who sit take no room in the line: with a limit of 3 and two seats, index 6 stands as
    // number 4, right behind number 3. If the line has a start of its own, index 1 stands on it,
    // hence one step less.
    const int standing = index > MaxIdleQueueLenght ? index - int(SitWaitInfos.size()) : index;
    return BehindWaitPoint(IdleWaitEventBehaviour ? standing - 1 : standing);
}

Vec3 DepartmentWaitCtrl::GetWaitOrientation(const RoleBase& role) const
{
    // This only looks the seat up and does not give it up, so for a role that has been called
    // forward ask for its place first.
    const RoleEventBehaviour* const seat = GetSitWaitEvent(role);
    return (seat ? *seat : DefaultWaitEventBehaviour()).Orientation();
}

RoleEventBehaviour& DepartmentWaitCtrl::GetWaitEvent(const RoleBase& role)
{
    RoleEventBehaviour* const seat = SeatUnlessCalledUp(role);
    return seat ? *seat : DefaultWaitEventBehaviour();
}

bool DepartmentWaitCtrl::GreaterMaxIdleQueueLenght(const RoleBase& role) const
{
    // With a limit of 3 and two seats this holds from index 6 on. At a desk without a wait point
    // it holds for nobody.
    return IdleWaitEventBehaviour && !GetSitWaitEvent(role) && GetRoleIndex(role) > int(SitWaitInfos.size()) + MaxIdleQueueLenght;
}

void DepartmentWaitCtrl::QueueRemoveRole(const RoleBase& role)
{
    // The seat is freed even if the role is not in the line, where the base method returns early.
    RecycleSitWaitEvent(role);
    EventWaitCtrl::QueueRemoveRole(role);
}

// ---- Its seats -----------------------------------------------------------------------------------------------------------

RoleEventBehaviour* DepartmentWaitCtrl::GetSitWaitEvent(const RoleBase& role) const
{
    const auto seat = std::ranges::find(SitWaitInfos, role.GetID(), &Holding::roleID);
    return seat == SitWaitInfos.end() ? nullptr : seat->point.Get();
}

void DepartmentWaitCtrl::AddSitWaitEvent(const RoleBase& role)
{
    const auto free = std::ranges::find(SitWaitInfos, Holding::Nobody, &Holding::roleID);
    const int index = GetRoleIndex(role);
    // With a limit of 3 and two seats, indexes 4 and 5 may sit. Index -1 fails the test, so nobody
    // outside the line takes a seat.
    const bool isItsTurn = index > MaxIdleQueueLenght && index <= MaxIdleQueueLenght + int(SitWaitInfos.size());
    if (free != SitWaitInfos.end() && isItsTurn && !GetSitWaitEvent(role))
        free->roleID = role.GetID();
}

void DepartmentWaitCtrl::RecycleSitWaitEvent(const RoleBase& role)
{
    for (Holding& seat : SitWaitInfos)
        if (seat.roleID == role.GetID())
            seat.roleID = Holding::Nobody;
}

// At any place of the short line, for somebody who was tapped or scared may have missed several calls.
RoleEventBehaviour* DepartmentWaitCtrl::SeatUnlessCalledUp(const RoleBase& role)
{
    // Index -1 passes too, so a role that is no longer in the line loses its seat as soon as it is
    // asked about.
    if (GetRoleIndex(role) <= MaxIdleQueueLenght)
        RecycleSitWaitEvent(role);
    return GetSitWaitEvent(role);
}

std::vector<Holding> DepartmentWaitCtrl::Holdings() const
{
    // The empty seats are dropped from a copy, for the list itself must keep them to hand them out
    // later.
    std::vector<Holding> taken = SitWaitInfos;
    std::erase_if(taken, [](const Holding& seat) { return seat.roleID == Holding::Nobody; });
    return taken;
}
