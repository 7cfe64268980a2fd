// Makes everybody who comes to the hospital, knows who is there, and takes them back when they go.
#pragma once

#include "base/GameEnums.h"
#include "base/TypeName.h"
#include "core/Singleton.h"

#include <memory>

class Ambulance;
class AwardCar;
class Cleaner;
class CureDoctor;
class Dean;
class Death;
class Doctor;
class Ghost;
class Nurse;
class Patient;
class PatientBirthCtrl;
class RoleBase;
class RoleEventBehaviour;
class Spy;
class Stretcher;

// Factories give none, and a report, where there is no place or no such row.
class RoleMgr : public Singleton<RoleMgr>
{
public:
    using Roles = OrderedMap<int, Ref<RoleBase>>; // by id

    RoleMgr();
    ~RoleMgr() override;
    void Init() override;

    // ---- Who is there ---------------------------------------------------------------------------------------------------------
    RoleBase* GetRole(int id) const;
    bool IsRegistered(const RoleBase& role) const; // false while it lies in its pool
    const Roles& GetAllRoles() const { return AllRole; }
    const Roles& GetRoles(RoleType type) const { return *AllTypeRole.Find(type); }
    RoleBase* GetFirstRoleByType(RoleType type) const;
    int GetRoleCount() const { return int(AllRole.Count()); }
    int PatientCount() const { return int(GetRoles(RoleType::Patient).Count()); }
    int GetSpyCount() const { return int(GetRoles(RoleType::Spy).Count()); }
    int GetDeathCount() const { return int(GetRoles(RoleType::Death).Count()); }
    int GetAwardCarCount() const { return int(GetRoles(RoleType::AwardCar).Count()); }
    bool IsSceneAwake() const { return sceneIsAwake; } // what stands there from the start does not make an entrance
    static bool IsArrivePos(const RoleBase& role, Vec3 pos);
    SceneObject& GetRoleParent();
    PatientBirthCtrl& patientBirthCtrl();
    void Recycle(RoleBase& role); // by RoleBase::Recycle alone
    void Clear();

    // ---- Staff ----------------------------------------------------------------------------------------------------------------
    Nurse* CreateNurse(DepartmentType department, int configId);
    Doctor* CreateDoctor(DepartmentType department, int configId);
    CureDoctor* CreateCureDoctor(DepartmentType department); // none where nobody cures with a kiss, or somebody does already
    CureDoctor* CreateCureDoctor(int configId);              // only to be looked at
    Cleaner* CreateCleaner(RoleEventBehaviour* point, int configId);
    Nurse* CreateCookOrWaiter(DepartmentType department, int configId);
    Dean* CreateDean(DepartmentType department, int configId);
    Nurse* GetDepartmentTypeNurse(DepartmentType department, int type) const; // of that place, else the department's first
    Doctor* GetDepartmentTypeDoctor(DepartmentType department) const;
    CureDoctor* GetDepartmentTypeCureDoctor(DepartmentType department) const;
    void DepartmentQueueCallNurseOrDoctor(DepartmentType department, int index);

    // ---- Patients: none while no department has room --------------------------------------------------------------------------
    Patient* ClickCreatePatient() { return CreateOnePatient(); }
    Patient* CreateOnePatient();
    Patient* CreateCameraFollowPatient();                             // the very first, whom a lesson follows
    Patient* CreatePatient(RoleEventBehaviour* point, bool getOnCar); // not started
    Patient* CreateCarPatient(RoleEventBehaviour* point) { return CreatePatient(point, true); }
    Patient* CreatPatient(int configId);                  // the bare object
    Patient& CopyPatient(Patient& patient, int configId); // somebody else, who takes its place and goes its way
    void SetPatientModel(Patient& patient, int configId);
    void RecoverPatientModel(Patient& patient);
    int GetPatientConfigId(); // of the next department in turn that has room, or -1
    void AddPatientQueueNum() { ++QueuePatientNum; }
    void CreateVIPPatient() {} // this hospital treats everybody alike
    bool IsCanCreatePatient() const { return PatientCount() + QueuePatientNum < GetMaxPatientsCount(); }
    int GetMaxPatientsCount() const; // room in all departments that cure
    static bool IsHidePatient(const Patient* patient);
    static bool IsHidePatient(int configId); // the rare one of its department
    static int GetOppositeSexTypeHidePatient(int configId);

    // ---- Vehicles -------------------------------------------------------------------------------------------------------------
    Ambulance* CreateAmbulance(bool isGuideAmbulance); // none without a bed or a patient; that of a lesson stands in its bay
    void TryCreateAwardCar(bool forced);
    AwardCar* CreateAwardCar(); // none without a free parking place
    AwardCar* GetFirstAWardCar() const;

    // ---- Visitors -------------------------------------------------------------------------------------------------------------
    Ghost* CreateGhost(Vec3 position);
    Spy* CreateSpy();
    Death* CreateDeath();
    Cleaner* GetCatchingGhostCleaner() const; // else the last of them

private:
    // The steps of which every factory is made.
    template <class Role> Role* Take(const std::string& path)
    {
        // Kinds share models, and none may find the habits of another on its object.
        SceneObject* const object = TakeObject(path, TypeName<Role>());
        return object ? &object->GetOrAdd<Role>() : nullptr;
    }
    template <class Role> Role* Take(int configId, RoleType kind) { return Take<Role>(PathOf(configId, kind)); }
    SceneObject* TakeObject(const std::string& path, std::string_view use);
    static std::string PathOf(int configId, RoleType kind);
    void Register(RoleBase& role, RoleType type);
    // All of them, for whoever needs no more than a row and a place.
    template <class Role> Role* Bring(int configId, RoleType kind, const RoleEventBehaviour* point)
    {
        return point ? Bring(Take<Role>(configId, kind), configId, kind, *point) : nullptr;
    }
    template <class Role> Role* Bring(Role* role, int configId, RoleType kind, const RoleEventBehaviour& point)
    {
        if (!role)
            return nullptr;
        role->PlaceAt(point);
        role->Init(roleID++, configId);
        Register(*role, kind);
        role->StartAI();
        return role;
    }

    template <class Role> Role* Hire(int configId, RoleType kind, const RoleEventBehaviour* point, DepartmentType department);
    Nurse* StartWork(Nurse* nurse, DepartmentType department);
    void Announce(const Patient& patient);
    void AdmitQueuedPatient();
    RoleEventBehaviour* DeskWithRoom() const; // of the first open clinic whose queue is not full
    bool TryCreateAmbulance(int tick);
    Stretcher& CreateStretcher(Ambulance& ambulance);

    int roleID = 0; // the next one
    Ref<SceneObject> RoleParent;
    Roles AllRole;
    OrderedMap<RoleType, Roles> AllTypeRole;
    OrderedMap<DepartmentType, std::vector<Ref<Nurse>>> DepartmentTypeNurses;
    OrderedMap<DepartmentType, Ref<Doctor>> DepartmentTypeDoctors;
    OrderedMap<DepartmentType, Ref<CureDoctor>> DepartmentTypeCureDoctors;
    std::unique_ptr<PatientBirthCtrl> m_patientBirthCtrl;
    int QueuePatientNum = 0;     // patients who are on their way
    int CreateAmbulanceTime = 0; // seconds since the last one
    bool sceneIsAwake = false;
};
