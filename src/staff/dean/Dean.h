// The dean serves nobody and never tires: he telephones, reads, sits on his sofa, and tells off whoever idles.
#pragma once

#include "staff/NurseAI.h"

class Dean : public Nurse
{
public:
    void Init(int id, int configID, DepartmentType departmentType) override; // id -1: a figure on a page, who scolds nobody
    void RegisterComponent() override;
    bool IsCanStaffScolded() const;
};

class DeanAI : public NurseAI
{
public:
    bool IsCanStaffScolded() const; // at one of his four pastimes
    RoleEventBehaviour* GetWorkEventBehaviour() const override;
    void ClickRole() override;
    bool IsCanScary() const override;

    // From the moment he heads for his desk, he shouts as soon as the culprit stands before it.
    void AwaitCulprit();
    void CalmDown();

protected:
    void StateInit() override;

private:
    void OnStartStaffScolded(const Payload&);
    void OnDeanCanCurseStaff(const Payload&);

    Lifetime temper;
};
