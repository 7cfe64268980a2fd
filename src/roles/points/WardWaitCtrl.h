// The queues of the rooms that serve several at once: one in each bed, at each counter, on each machine. The rest stand in line.
#pragma once

#include "roles/points/EventWaitCtrl.h"

class Payload;

class WardWaitCtrl : public DepartmentWaitCtrl
{
public:
    explicit WardWaitCtrl(RoleEventBehaviour& desk);

    Vec3 QueueAddRole(RoleBase& role) override; // always the end of the line: the slot is given on arrival
    Vec3 GetQueuePos(const RoleBase& role) override;
    Vec3 TryAddSitWaitEventGetQueuePos(const RoleBase& role) override { return GetQueuePos(role); }
    void QueueRemoveRole(const RoleBase& role) override;
    void WaitCheckFront(RoleBase& role) override;
    bool GreaterMaxIdleQueueLenght(const RoleBase& role) const override;
    std::vector<Holding> Holdings() const override { return useingCureDic; }

    int GetCureEventIndex(const RoleBase& role) const override { return GetRoleIndex(role) + 1; }
    RoleBase* GetCureEventRole(int index) const override; // on the slot of that number, else at that place, counted from 1
    RoleEventBehaviour* GetDepartmentCure(const RoleBase& role) override;
    void RecycleHospitalCure(const RoleEventBehaviour& slot) override;

protected:
    using Slots = std::vector<RoleEventBehaviour*>;
    virtual Slots DepartmentAllCureList() const;
    static Slots SlotsOf(std::initializer_list<SceneEventType> kinds);

private:
    int DepartmentAllCureCanUseCount() const;
    RoleEventBehaviour* GetCanUseCure() const; // the free one with the lowest number
    RoleEventBehaviour* RoleUseingCure(const RoleBase& role) const;
    void TellNext() override;
    void OnDepartmentUpdate(const Payload& payload);

    std::vector<Holding> useingCureDic;
};

class PharmacyWaitCtrl : public WardWaitCtrl
{
public:
    using WardWaitCtrl::WardWaitCtrl;

private:
    Slots DepartmentAllCureList() const override;
};

class RecoveryWaitCtrl : public WardWaitCtrl
{
public:
    using WardWaitCtrl::WardWaitCtrl;

private:
    Slots DepartmentAllCureList() const override;
};
