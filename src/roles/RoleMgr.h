// Makes everybody who comes to the hospital. So far that is its staff.
#pragma once

#include "base/GameEnums.h"
#include "core/Singleton.h"

class Ambulance;
class Cleaner;
class CureDoctor;
class Dean;
class Doctor;
class Nurse;
class Patient;
class RoleBase;
class RoleEventBehaviour;

class RoleMgr : public Singleton<RoleMgr>
{
public:
    void Init() override;

    // ---- Staff, at their places: none, and a report, where there is no place or no such row ------------------------------
    Nurse* CreateNurse(DepartmentType department, int configId);
    Doctor* CreateDoctor(DepartmentType department, int configId);
    CureDoctor* CreateCureDoctor(DepartmentType department); // none where nobody cures with a kiss, or somebody does already
    Cleaner* CreateCleaner(RoleEventBehaviour* point, int configId);
    Nurse* CreateCookOrWaiter(DepartmentType department, int configId);
    Dean* CreateDean(DepartmentType department, int configId);
    Ambulance* CreateAmbulance(bool isGuideAmbulance);
    RoleBase* GetRole(int id) const;
    CureDoctor* GetDepartmentTypeCureDoctor(DepartmentType department) const;

    // ---- Patients --------------------------------------------------------------------------------------------------------
    Patient* CreateCameraFollowPatient() { return nullptr; }
    Patient* ClickCreatePatient() { return nullptr; } // none while no department has room
    void AddPatientQueueNum() { ++QueuePatientNum; }
    void CreateVIPPatient() {} // nobody is that important yet
    bool IsCanCreatePatient() const { return PatientCount() + QueuePatientNum < GetMaxPatientsCount(); }
    int PatientCount() const { return 0; }
    bool HasPatients() const { return sceneIsAwake; } // so that what they would see is shown, but not while the scene wakes
    int GetMaxPatientsCount() const;                  // room in all departments that cure
    int GetAwardCarCount() const { return 0; }
    void Clear() {}

private:
    template <class Role, class... Department>
    Role* Create(int configId, RoleType type, const RoleEventBehaviour* point, Department... department);

    int roleID = 0; // the next one
    OrderedMap<int, Ref<RoleBase>> AllRole;
    OrderedMap<DepartmentType, Ref<CureDoctor>> DepartmentTypeCureDoctors;
    Ref<SceneObject> RoleParent;
    int QueuePatientNum = 0; // patients who are on their way
    bool sceneIsAwake = false;
};
