// Makes everybody who comes to the hospital. Nobody comes yet.
#pragma once

#include "core/Singleton.h"

class Patient;

class RoleMgr : public Singleton<RoleMgr>
{
public:
    void Init() override {}
    Patient* CreateCameraFollowPatient() { return nullptr; }
    Patient* ClickCreatePatient() { return nullptr; } // none while no department has room
    void AddPatientQueueNum() { ++QueuePatientNum; }
    bool IsCanCreatePatient() const { return PatientCount() + QueuePatientNum < GetMaxPatientsCount(); }
    int PatientCount() const { return 0; }
    int GetMaxPatientsCount() const; // room in all departments that cure
    int GetAwardCarCount() const { return 0; }
    void Clear() {}

private:
    int QueuePatientNum = 0; // patients who are on their way
};
