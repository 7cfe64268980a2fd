// What a member of the staff does all day: work while somebody waits, idle while nobody does, rest when tired.
#pragma once

#include "roles/RoleAI.h"
#include "staff/Nurse.h"

class NurseAI : public RoleAI
{
public:
    void Init(RoleBase& role) override;
    void StartAI() override;
    void Rest(); // leaves the hospital for good

    // ---- Work ------------------------------------------------------------------------------------------------------------
    virtual void CallWork(); // breaks off whatever the member idles at, but no rest and no meal
    virtual bool IsCanWork() const;
    virtual bool IsWorking() const;
    virtual bool IsHavePatient() const;
    virtual RoleEventBehaviour* GetWorkEventBehaviour() const;
    RoleEventBehaviour* DepartmentNursWorkbenchEvent() const;
    virtual void ChangeWorking();
    static bool IsInNewPlayerGuide(); // nobody goes off duty while the first steps are shown

    // ---- Energy ----------------------------------------------------------------------------------------------------------
    virtual bool SubtractPhysical(int num); // true: that was the last of it, and the member is on the way to the lounge
    bool IsRest() const;

    // ---- Idling ----------------------------------------------------------------------------------------------------------
    void ChangeThink() override;
    bool IsThinkState() const override;
    void ClickRole() override;
    bool IsCanScary() const override;
    void CallQueueIndex(RoleEventBehaviour* point, int index) override;

    // ---- For its states --------------------------------------------------------------------------------------------------
    Nurse& GetNurse() const { return *nurse; }
    NurseData& GetNurseData() const { return *nurse->GetNurseData(); }
    DepartmentType Department() const { return GetNurseData().BelongDepartmentType; }
    bool IsMyDepartment(const Payload& payload) const { return payload.Get(0, DepartmentType::Unkown) == Department(); }
    bool IsMySlot(const Payload& payload) const { return payload.Get(0, -1) == nurse->Type(); }

protected:
    virtual void StateInit();
    virtual void StartNurseAI();
    void AddIdleStates(); // what every kind but the dean does between two tasks; the meal and the fright are not among them
    // The kind's own three, which ChangeThink and ChangeWorking then lead to.
    template <class Think, class Moving, class Working> void AddWorkLoop()
    {
        AddStates<Think, Moving, Working>(*this);
        thinkState = TypeName<Think>();
        workingState = TypeName<Working>();
    }
    template <class Family> bool IsInKindOf() const { return dynamic_cast<Family*>(rootState->GetCurrentState()); }

private:
    void PharmacyCallPatient() const;
    bool IsInState(std::string_view name) const;
    bool IsOnTheGo() const;

    Nurse* nurse = nullptr;
    std::string_view thinkState, workingState;
};
