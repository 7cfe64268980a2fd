// Somebody who comes to be cured, on foot or by car.
#pragma once

#include "engine/time/Timers.h"
#include "patients/PatientData.h"
#include "roles/RoleBase.h"

class Doctor;
class MoneyData;
class Nurse;
class PatientAI;
class PatientAnimator;
class PatientNavMeshAgent;

enum class CureResultType : int
{
    Success,
    Failed,
    Death
};

class Patient : public RoleBase
{
public:
    void Init(int roleID, int configID, PatientCarState carState);
    void Init(int roleID, int configID) override;
    void RegisterComponent() override;
    void Recycle() override; // gives back whatever it holds

    PatientData& GetPatientData() const { return *patientData; }
    PatientAI& GetPatientAI() const { return *patientAi; }
    PatientNavMeshAgent& GetPatientNavMeshAgent() const { return *patientNavMeshAgent; }
    Doctor* GetDoctor() const; // of its department, or none
    Nurse* GetNurse() const;
    MoneyData GetPayMoney() const;
    static int FeeOf(DepartmentType department); // what one treatment costs there, rounded up
    void AddPay(int money) { patientData->AddPay(money); }

    // ---- What others do to it -----------------------------------------------------------------------------------------------
    void SetGuidePatient() { patientData->IsGuideRole = true; }
    void SetFirstGuidePatient() { patientData->IsFirstGuideRole = true; }
    void StartStretcherPatientAI(); // in place of StartAI
    void ExitHospital();            // it goes home unserved
    void OnKill();

    // ---- The car --------------------------------------------------------------------------------------------------------------
    void SetPatientCarState(PatientCarState state);
    bool IsInCar() const { return patientData->patientCarState == PatientCarState::GetOn; }
    SceneObject* GetCar() const { return carObj.Get(); }

    // ---- The cure -------------------------------------------------------------------------------------------------------------
    void HealingFinish();
    void BigHeadCureFailed();
    void CopyPatient(Patient& other); // this one goes on with the other's visit, and takes its car
    void CopyFinishRecycle();         // the other's half of that

    // ---- The gown, worn inside ward, pharmacy and recovery room ---------------------------------------------------------------
    void StartCollisionMonitor(); // until it has been in one of them and has come out again
    void StopCollisionMonitor() { gownMonitor.Cancel(); }
    void SetPatientModel(int configID);
    void RecoverPatientModel();
    bool WearsGown() const { return !ownModel.empty(); }

private:
    void GetOnCar();
    void GetDownCar();
    void InitHead();
    void ShowBigHead(bool shows);
    void NeedChangeModel();

    PatientData* patientData = nullptr;
    PatientAI* patientAi = nullptr;
    PatientAnimator* patientAnimator = nullptr;
    PatientNavMeshAgent* patientNavMeshAgent = nullptr;
    Ref<SceneObject> carObj;
    Ref<SceneObject> head, bigHead; // of those with big heads alone
    std::string ownModel;           // while it wears the gown
    Subscription gownMonitor;
};
