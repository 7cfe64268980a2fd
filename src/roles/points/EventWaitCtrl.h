// People wait in line: at a drink machine one behind the other, at a desk with seats for those further back.
#pragma once

#include "core/GameDefine.h"
#include "engine/time/Timers.h"
#include "roles/points/RoleEventBehaviour.h"

#include <vector>

class RoleBase;

// The first stands on the point, the others a step apart behind it.
class EventWaitCtrl : public Living
{
public:
    explicit EventWaitCtrl(RoleEventBehaviour& point) : roleEventBehaviour(point) {}

    RoleEventBehaviour& GetRoleEventBehaviour() const { return *roleEventBehaviour; }
    const std::vector<Ref<RoleBase>>& Roles() const { return QueueRoleList; }
    int QueueLength() const { return int(QueueRoleList.size()); }
    RoleBase* GetRoleByIndex(int index) const;
    int GetRoleIndex(const RoleBase& role) const; // -1: not in it
    bool IsHaveQueue(const RoleBase& role) const { return GetRoleIndex(role) >= 0; }

    virtual Vec3 QueueAddRole(RoleBase& role); // whoever is in it keeps the place
    virtual Vec3 GetQueuePos(const RoleBase& role);
    virtual Vec3 GetWaitOrientation(const RoleBase&) const { return roleEventBehaviour->Orientation(); }
    virtual void QueueRemoveRole(const RoleBase& role);
    void NoticeRoleQueueInfo(); // tells all their places, one a frame, so that the line moves up like a wave
    virtual void WaitCheckFront(RoleBase& role);

protected:
    bool Join(RoleBase& role); // false: it was in it already
    virtual void TellNext();

    int cursor = 0; // who is told next
    Subscription telling;

private:
    std::vector<Ref<RoleBase>> QueueRoleList;
    Ref<RoleEventBehaviour> roleEventBehaviour;
};

// One at the desk, three in a short line, then the seats. Whoever is further back may pass the time elsewhere.
class DepartmentWaitCtrl : public EventWaitCtrl
{
public:
    static constexpr int MaxIdleQueueLenght = GameDefine::MaxIdleQueueLenght; // the last place of the short line

    explicit DepartmentWaitCtrl(RoleEventBehaviour& desk); // the start of its line and its seats hang below the desk

    Vec3 QueueAddRole(RoleBase& role) override;
    Vec3 GetQueuePos(const RoleBase& role) override;
    Vec3 GetWaitOrientation(const RoleBase& role) const override;
    void QueueRemoveRole(const RoleBase& role) override;
    virtual RoleEventBehaviour& GetWaitEvent(const RoleBase& role); // its seat, or the start of the line
    virtual bool GreaterMaxIdleQueueLenght(const RoleBase& role) const;
    virtual Vec3 TryAddSitWaitEventGetQueuePos(const RoleBase& role);
    virtual std::vector<Holding> Holdings() const;

    // A desk serves one at a time; see WardWaitCtrl for the rooms that serve several.
    virtual int GetCureEventIndex(const RoleBase&) const { return -1; }
    virtual RoleBase* GetCureEventRole(int /*index*/) const { return GetRoleByIndex(0); }
    virtual RoleEventBehaviour* GetDepartmentCure(const RoleBase&) { return nullptr; }
    virtual void RecycleHospitalCure(const RoleEventBehaviour& /*slot*/) {}

protected:
    RoleEventBehaviour& DefaultWaitEventBehaviour() const;
    Vec3 BehindWaitPoint(int steps) const;

    Ref<RoleEventBehaviour> IdleWaitEventBehaviour;

private:
    RoleEventBehaviour* GetSitWaitEvent(const RoleBase& role) const;
    void AddSitWaitEvent(const RoleBase& role);
    void RecycleSitWaitEvent(const RoleBase& role);
    RoleEventBehaviour* SeatUnlessCalledUp(const RoleBase& role);

    std::vector<Holding> SitWaitInfos;
};
