/*
 * Keeps a character's route as a list with an index into it: Init empties the list and starts
 * again at 0, GetCurrent reads the entry and GetNext moves on.
 */
#include "roles/RoleData.h"

#include "roles/RoleBase.h"
#include "roles/points/RoleEventBehaviour.h"

void RoleData::Init(int configID, RoleBase& role)
{
    index = 0;
    ConfigID = configID;
    RoleEventBehaviourList.clear();
    roleCokeState = RoleCokeStateType::NoHave;
    roleBase = &role;
    EnterDepartmentList.clear();
    IsCureFinish = false;
    // Whatever the last life in this object still names is not this one's.
    ChatRole = nullptr;
    ToiletEventBehaviour = WashEventBehaviour = BuyCokeEventBehaviour = SeatEventBehaviour = TrashEventBehaviour = nullptr;
}

RoleEventBehaviour* RoleData::GetCurrent() const
{
    return index < int(RoleEventBehaviourList.size()) ? RoleEventBehaviourList[size_t(index)].Get() : nullptr;
}

RoleEventBehaviour* RoleData::GetNext()
{
    // IsEnd is false for an empty route (0 against 0 + 1), hence the second test. Of three entries
    // the index stops at 2, so GetCurrent still gives the last one after GetNext gave none.
    if (IsEnd() || RoleEventBehaviourList.empty())
        return nullptr;
    ++index;
    return GetCurrent();
}

void RoleData::SetRoleCokeState(RoleCokeStateType state)
{
    if (state < RoleCokeStateType::NoHave || state > RoleCokeStateType::Drunk)
        throw std::out_of_range("state");
    roleCokeState = state;
}
