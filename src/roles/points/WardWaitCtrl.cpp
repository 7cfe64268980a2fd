/*
 * Runs a line in which those at the front may each hold a slot: a bed, a counter or a machine. A
 * role joins at the end; when it asks for its position, it gets a free slot if its place is below
 * the number of usable slots, else a spot behind the wait point. Holders stay in the line, so
 * places are counted with them, and useingCureDic records who has which slot. The subclasses
 * change only which slots there are.
 */
#include "roles/points/WardWaitCtrl.h"

#include "core/GameEvent.h"
#include "hospital/departments/FurnitureConfigDataMgr.h"
#include "roles/RoleBase.h"
#include "roles/RoleMgr.h"
#include "roles/points/GameSceneEventTarget.h"

#include <algorithm>

constexpr int EndOfLine = 2; // steps behind the wait point

WardWaitCtrl::WardWaitCtrl(RoleEventBehaviour& desk) : DepartmentWaitCtrl(desk)
{
    EventBus::Register(GameEvent::DepartmentUpdate, this, &WardWaitCtrl::OnDepartmentUpdate);
}

// ---- The slots of each room ----------------------------------------------------------------------------------------------

WardWaitCtrl::Slots WardWaitCtrl::SlotsOf(std::initializer_list<SceneEventType> kinds)
{
    Slots slots;
    for (const SceneEventType kind : kinds)
        if (const auto* const points = GameSceneEventTarget::GetInstance()->GetSceneEventPos(kind))
            for (const auto& point : *points)
                slots.push_back(point.Get());
    return slots;
}

WardWaitCtrl::Slots WardWaitCtrl::DepartmentAllCureList() const
{
    return SlotsOf({SceneEventType::HospitalBed});
}

WardWaitCtrl::Slots RecoveryWaitCtrl::DepartmentAllCureList() const
{
    // The two kinds need numbers that differ from each other, because GetCureEventRole looks for
    // the number alone and takes the first holder that matches.
    return SlotsOf({SceneEventType::RunningMachine, SceneEventType::WalkStepStart});
}

// Nurses are hired in any order, and each serves her own counter alone.
WardWaitCtrl::Slots PharmacyWaitCtrl::DepartmentAllCureList() const
{
    Slots counters = SlotsOf({SceneEventType::BuyMedicine});
    // Asked anew for each list, so a counter counts as soon as its nurse is hired.
    std::erase_if(counters, [](const RoleEventBehaviour* counter) { return !counter->IsStaffed(DepartmentType::Pharmacy); });
    return counters;
}

int WardWaitCtrl::DepartmentAllCureCanUseCount() const
{
    // Taken slots count too, because their holders still have places in the line.
    return int(std::ranges::count_if(DepartmentAllCureList(), &RoleEventBehaviour::IsCanUseEvent));
}

RoleEventBehaviour* WardWaitCtrl::GetCanUseCure() const
{
    RoleEventBehaviour* lowest = nullptr;
    for (RoleEventBehaviour* slot : DepartmentAllCureList())
    {
        const bool taken = std::ranges::any_of(useingCureDic, [=](const Holding& held) { return held.point == slot; });
        if (!taken && slot->IsCanUseEvent() && (!lowest || slot->Index() < lowest->Index()))
            lowest = slot;
    }
    return lowest;
}

RoleEventBehaviour* WardWaitCtrl::RoleUseingCure(const RoleBase& role) const
{
    const auto held = std::ranges::find(useingCureDic, role.GetID(), &Holding::roleID);
    return held == useingCureDic.end() ? nullptr : held->point.Get();
}

RoleEventBehaviour* WardWaitCtrl::GetDepartmentCure(const RoleBase& role)
{
    // Asking again gives the same slot and does not call the staff a second time.
    if (RoleEventBehaviour* const held = RoleUseingCure(role))
        return held;
    const int index = GetRoleIndex(role);
    // With three usable beds, places 0, 1 and 2 may take one; place 3 gets none, even if a bed is
    // free.
    if (index < 0 || index >= DepartmentAllCureCanUseCount())
        return nullptr;
    RoleEventBehaviour* const slot = GetCanUseCure();
    if (!slot)
    {
        Errors::Note("aaaaaaaaaa"); // its turn, but somebody whom it overtook has the slot
        return nullptr;
    }
    useingCureDic.push_back({slot, role.GetID()});
    // Joining called the nurse of its place in the line, who need not be the nurse of this slot.
    RoleMgr::GetInstance().DepartmentQueueCallNurseOrDoctor(GetRoleEventBehaviour().GetDepartmentType(), slot->Index());
    return slot;
}

RoleBase* WardWaitCtrl::GetCureEventRole(int index) const
{
    for (const Holding& held : useingCureDic)
        if (held.point->Index() == index)
            return RoleMgr::GetInstance().GetRole(held.roleID);
    // Nobody holds that slot yet: number 2 then means place 1, the second in line, matching
    // GetCureEventIndex.
    return GetRoleByIndex(index - 1);
}

void WardWaitCtrl::RecycleHospitalCure(const RoleEventBehaviour& slot)
{
    // Frees the slot only; the role keeps its place in the line until QueueRemoveRole.
    std::erase_if(useingCureDic, [&](const Holding& held) { return held.point == &slot; });
}

// ---- The line ------------------------------------------------------------------------------------------------------------

Vec3 WardWaitCtrl::QueueAddRole(RoleBase& role)
{
    Join(role);
    return BehindWaitPoint(EndOfLine);
}

Vec3 WardWaitCtrl::GetQueuePos(const RoleBase& role)
{
    if (const RoleEventBehaviour* const slot = GetDepartmentCure(role))
        return slot->Pos();
    // With three usable beds, place 5 is 2 steps back and place 6 is 3, beyond EndOfLine, which is
    // reported unless there is an idle place to go to. A role whose turn it is but who finds no
    // free slot gets a negative number here, hence the lower limit of 0 below.
    const int steps = GetRoleIndex(role) - DepartmentAllCureCanUseCount();
    if (steps > EndOfLine && !GreaterMaxIdleQueueLenght(role))
        Errors::Report("index = " + std::to_string(steps));
    return BehindWaitPoint(std::max(steps, 0));
}

bool WardWaitCtrl::GreaterMaxIdleQueueLenght(const RoleBase& role) const
{
    const int index = GetRoleIndex(role);
    return IdleWaitEventBehaviour && index > 0 && index - DepartmentAllCureCanUseCount() > EndOfLine;
}

void WardWaitCtrl::QueueRemoveRole(const RoleBase& role)
{
    std::erase_if(useingCureDic, [&](const Holding& held) { return held.roleID == role.GetID(); });
    DepartmentWaitCtrl::QueueRemoveRole(role);
}

void WardWaitCtrl::WaitCheckFront(RoleBase& role)
{
    const RoleBase* const ahead = GetRoleByIndex(GetRoleIndex(role) - 1);
    // Whoever holds a slot is away from the line by right, so it is not overtaken.
    if (ahead && !RoleUseingCure(*ahead))
        DepartmentWaitCtrl::WaitCheckFront(role);
}

// Nobody in a bed is woken, and after the last one it is over.
void WardWaitCtrl::TellNext()
{
    const int index = cursor++;
    // With three in line, the third call moves the cursor to 3 and cancels, yet place 2 is still
    // told below unless it holds a slot.
    if (cursor >= QueueLength())
        telling.Cancel();
    RoleBase* const role = GetRoleByIndex(index);
    if (role && !RoleUseingCure(*role))
        role->CallQueueIndex(&GetRoleEventBehaviour(), index);
}

void WardWaitCtrl::OnDepartmentUpdate(const Payload& payload)
{
    // Missing values fall back to Unkown and 0, so a payload without them ends here.
    if (payload.Get(0, DepartmentType::Unkown) != DepartmentType::Ward || payload.Get(2, 0) != 1)
        return;
    const auto* const bought =
        FurnitureConfigDataMgr::GetInstance().GetDepartmentFurnitureLevelupCell(DepartmentType::Ward, payload.Get(1, 0), 1);
    if (bought && std::string_view(bought->model).find("bingchuang") != std::string_view::npos) // a new bed
        NoticeRoleQueueInfo();
}
