// Whoever idles may be sent for by the dean, and then stands before the desk and apologises. It costs nobody anything.
#pragma once

#include "core/Singleton.h"
#include "staff/NurseStates.h"

class Dean;
class Nurse;

// One at a time.
class StaffScoldedMgr : public Singleton<StaffScoldedMgr>
{
public:
    void Init() override {}
    void SetDean(Dean& dean);
    bool IsStaffCanScolded() const;
    void AddScoldedStaff(Nurse& nurse);
    void StaffScoldedFinish(const Nurse& nurse); // of anybody else, nothing
    bool IsScoldedIng() const { return bool(staff); }

private:
    Ref<Nurse> staff;
    Ref<Dean> m_dean;
};

class Staff_Scolded_State : public StaffState
{
public:
    using RoleState::RoleState;
    void Enter() override;
    void Exit() override;

private:
    void StartScolded();
};
