// Leads a patient through its visit, and says when a tap, a ghost, the spy or the death figure may come between.
#pragma once

#include "roles/RoleAI.h"

class Patient;
class PatientData;

class PatientAI : public RoleAI
{
public:
    void Init(RoleBase& role) override;
    void StartAI() override;
    void StartStretcherPatientAI();
    Patient& GetPatient() const { return *patient; }
    PatientData& Data() const;

    // ---- Queues ---------------------------------------------------------------------------------------------------------------
    void CallQueueIndex(RoleEventBehaviour* point, int index) override;
    bool GreaterMaxIdleQueue(RoleEventBehaviour* point) const; // so far back that it may as well do something else
    // The queue has moved while it passes the time: back to its desk, unless it is still far back. True when it goes.
    bool AnswerQueueCall();
    bool IsChangeIdleDepartmentType(DepartmentType department); // true: that is aftercare, and its state has begun

    // ---- The way --------------------------------------------------------------------------------------------------------------
    void HeadFor(RoleEventBehaviour* point, float arriveDistance = -1); // then it does what the point is for
    void WalkOn();                                                      // to the next point of its itinerary
    void StepTo(Vec3 place, Vec3 facing);                               // then the present state begins again
    bool StandsAt(Vec3 place) const;                                    // or as near to it as one can walk
    void GotoTalk(RoleEventBehaviour& desk);
    void GotoCure();
    void SendCureEvent();
    bool TryDropTrash();        // true: it is on its way to do so
    void TryGoIdleDepartment(); // aftercare is for the cured alone
    void GoOnAfterCure();

    // ---- What comes between ---------------------------------------------------------------------------------------------------
    void ClickRole() override;
    bool IsCanScary() const override;
    bool IsCanKilled() const override;
    bool IsCanPersuade() const override;
    bool IsPersuadeState() const override;
    void ChangePersuade(Spy& spy) override;
    void ChangeThink() override;
    bool IsThinkState() const override;
    void Cower(); // the death figure has chosen it: next it is killed, or spared
    void Spare();
    void OnKill();
    void BecomeGhost();  // it has fallen dead
    bool IsGone() const; // dying, or no longer in the hospital: nothing brings it back

private:
    void StateInit();
    void StartPatientAI();
    void OnDeskQueueMoved(const RoleEventBehaviour& desk, int index);
    bool IsAtLeisure() const;

    Patient* patient = nullptr;
};
