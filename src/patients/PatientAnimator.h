// Each illness has its own way to stand, to walk and to be cured.
#pragma once

#include "roles/RoleAnimator.h"

class Patient;

// Also moves the figures on pages, which have no patient behind them.
class PatientAnimator : public RoleAnimator
{
public:
    void Init(RoleBase* role) override;
    void SetStage(RoleAnimatorState state, Callback<> onDone = {}) override;

    DepartmentType PatientDepartmentType = DepartmentType::Unkown; // whose clips it plays
    void SetIsHealing(bool healed) { isHealing = healed; }         // of a figure
    void SetRoleSex(RoleSex sex) { roleSex = sex; }
    bool IsHealing() const; // it carries itself like the healthy: a figure that was told so, and every rare patient
    RoleSex GetRoleSex() const;

private:
    void SetPatientStage(RoleAnimatorState state, Callback<> onDone);
    int OwnAction(RoleAnimatorState state) const;
    int WalkAction() const;
    int IdleAction() const;
    int CureAction() const;
    void ShowExtras(RoleAnimatorState state) const;
    bool IsCured() const;

    Patient* patient = nullptr;
    bool hops = false; // a zombie with a charm on its hat
    bool isHealing = false;
    RoleSex roleSex = RoleSex::Man;
};
