/*
 * Carries a patient's body through its visit: set-up, the ride in a car, the change of head, the
 * handover to another patient, the gown and the way back to the pool. What the patient does next
 * is left to PatientAI. The car links several parts: GetOnCar takes or reuses it, GetDownCar
 * detaches it but keeps the reference, CopyPatient hands it on, and Recycle gives back what is
 * still held. A figure can serve again, so Init sets the car and heads anew and Recycle undoes the
 * gown.
 */
#include "patients/Patient.h"

#include "core/MoneyData.h"
#include "core/ResourceMgr.h"
#include "data/PatientConfig.h"
#include "engine/animation/Model.h"
#include "engine/assets/Assets.h"
#include "engine/physics/Physics.h"
#include "hospital/departments/DepartmentBehaviour.h"
#include "hospital/departments/DepartmentMgr.h"
#include "patients/PatientAI.h"
#include "patients/PatientAnimator.h"
#include "patients/PatientNavMeshAgent.h"
#include "patients/cars/CarWheelCtrl.h"
#include "patients/casualty/CasualtyMgr.h"
#include "roles/RoleConfigDataMgr.h"
#include "roles/RoleMgr.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "roles/points/GameSceneEventTarget.h"

#include <climits>

// ---- Coming and going ------------------------------------------------------------------------------------------------------

void Patient::Init(int roleID, int configID, PatientCarState carState)
{
    carObj = nullptr;
    Init(roleID, configID);
    const bool canPark = GameSceneEventTarget::GetInstance()->HaveParking();
    // Nobody starts in a car without parking: GetOn becomes Null, and the patient comes on foot.
    // GetDown and Null pass unchanged.
    SetPatientCarState(carState == PatientCarState::GetOn && !canPark ? PatientCarState::Null : carState);
    patientData->InitData();
    patientAnimator->PatientDepartmentType = patientData->BelongDepartmentType;
    patientAnimator->SetStage(RoleAnimatorState::Ani_Idle);
    // Reads the department, so it stays behind InitData.
    InitHead();
}

void Patient::Init(int roleID, int configID)
{
    RoleBase::Init(roleID, configID);
    StopCollisionMonitor();
}

void Patient::RegisterComponent()
{
    patientAnimator = &Register<PatientAnimator>(roleAnimator);
    patientNavMeshAgent = &Register<PatientNavMeshAgent>(roleNavMeshAgent);
    patientAi = &Register<PatientAI>(roleAi);
    patientData = &Register<PatientData>(roleData);
    RoleBase::RegisterComponent();
}

void Patient::Recycle()
{
    patientAi->RootState().Retire();
    patientData->ReturnParking(); // whoever dies never drives off
    CasualtyMgr::GetInstance().RecycleCasualtyCureEvent(*this);
    CopyFinishRecycle();
    // CopyFinishRecycle has already detached the car from the figure. The exchange empties carObj
    // first, so this patient keeps no reference to a car that others may take.
    ResourceMgr::GetInstance().Recycle(std::exchange(carObj, nullptr).Get());
    GameSceneEventTarget::GetInstance()->ALLQueueRemoveRole(*this);
    RecoverPatientModel();
    StopCollisionMonitor();
    HideEffectAngry();
    RoleTitleMgr::GetInstance().RemoveTalkEvent(*this);
    ShowMedicineObj(false);
}

void Patient::StartStretcherPatientAI()
{
    patientAi->StartStretcherPatientAI();
}

// Data and queue are put in order before ChangeThink, so the think state finds the patient already
// on its way out. Whoever is dying or being recycled is left alone.
void Patient::ExitHospital()
{
    if (patientAi->IsGone())
        return;
    patientData->SetExitHospitalData();
    GameSceneEventTarget::GetInstance()->QueueRemoveRole(*this);
    patientAi->ChangeThink();
}

void Patient::OnKill()
{
    patientAi->OnKill();
}

Doctor* Patient::GetDoctor() const
{
    return RoleMgr::GetInstance().GetDepartmentTypeDoctor(patientData->BelongDepartmentType);
}

Nurse* Patient::GetNurse() const
{
    return RoleMgr::GetInstance().GetDepartmentTypeNurse(patientData->BelongDepartmentType, 0);
}

MoneyData Patient::GetPayMoney() const
{
    return MoneyData(patientData->payMoney);
}

// Rounds up and caps before the cast, because a double beyond the range of int has no defined
// result. A price of 12.1 gives 13; one of 3000000000 gives 2147483647.
int Patient::FeeOf(DepartmentType department)
{
    return int(std::min(std::ceil(double(DepartmentMgr::GetInstance().GetDepartmentPayMoney(department))), double(INT_MAX)));
}

// ---- The car ---------------------------------------------------------------------------------------------------------------

void Patient::SetPatientCarState(PatientCarState state)
{
    if (state == PatientCarState::GetOn)
    {
        GetOnCar();
        patientNavMeshAgent->SetCarInfo();
        if (patientData->IsGuideRole)
            patientNavMeshAgent->SetGuideCar();
    }
    else
    {
        if (state == PatientCarState::GetDown)
            GetDownCar();
        patientNavMeshAgent->SetPatientInfo(patientData->PatientCell->speed);
    }
    patientData->patientCarState = state;
}

void Patient::GetOnCar()
{
    // With a car left over from an earlier ride, the figure goes to the car. Otherwise the zero
    // local position below would make the car jump to the figure.
    if (carObj)
        Object().SetPosition(carObj->Position());
    else // award cars have the same models, and habits of their own
        carObj = Pools::Take(ResourceMgr::GetInstance().GetCarPath(), &Object(), "Patient");
    if (!carObj)
        return;
    // The parent comes first, since the local values that follow are relative to it.
    carObj->SetParent(&Object());
    carObj->SetLocalPosition(Vec3(0));
    carObj->SetLocalDegrees(Vec3(0));
    carObj->SetLocalScale(Vec3(0.5f));
    carObj->SetName(Object().Name() + "_car");
    carObj->SetLayer(Layers::Named("Role"), true);
    carObj->GetOrAdd<CarWheelCtrl>().Run();
    ShowMedicineObj(false); // it would ride along in the air
}

// The car becomes a neighbour of the figure and stays where it is when the patient walks off.
// carObj is kept, so that GetOnCar can find it again.
void Patient::GetDownCar()
{
    if (!carObj)
        return;
    carObj->SetParent(Object().Parent());
    carObj->GetOrAdd<CarWheelCtrl>().Stop();
}

// ---- The cure --------------------------------------------------------------------------------------------------------------

void Patient::InitHead()
{
    const bool hasBigHead = patientData->BelongDepartmentType == DepartmentType::BigHead;
    // Null for every other department, which turns ShowBigHead into a no-op there.
    head = hasBigHead ? Object().Find("Head") : nullptr;
    bigHead = hasBigHead ? Object().Find("HeadMax") : nullptr;
    ShowBigHead(true);
}

void Patient::ShowBigHead(bool shows)
{
    if (!head || !bigHead)
        return;
    bigHead->SetActive(shows);
    head->SetActive(!shows);
}

void Patient::HealingFinish()
{
    patientData->IsHealing = true;
    ShowBigHead(false);
    patientNavMeshAgent->SetNoMoveParking();
}

void Patient::BigHeadCureFailed()
{
    patientData->IsHealing = false;
    ShowBigHead(true);
}

void Patient::CopyPatient(Patient& other)
{
    carObj = std::exchange(other.carObj, nullptr);
    patientData->CopyData(*other.patientData);
    // Cleared after the copy, which still reads from the other. Two patients must not hold the
    // same parking place.
    other.patientData->parking = nullptr;
    patientNavMeshAgent->CopyRoleNavMeshAgent(*other.patientNavMeshAgent);
}

// After CopyPatient the other has no car left, so GetDownCar does nothing and the car stays with
// its new owner. Called from Recycle, it detaches the patient's own car.
void Patient::CopyFinishRecycle()
{
    GetDownCar();
    patientNavMeshAgent->SetPatientInfo(patientData->PatientCell->speed);
    // The class name matters: a plain Recycle() would run Patient::Recycle, which calls this
    // method again without end.
    RoleBase::Recycle();
}

// ---- The gown --------------------------------------------------------------------------------------------------------------

namespace
{
bool LiesInAftercareRoom(Vec3 place)
{
    for (const DepartmentType department : {DepartmentType::Ward, DepartmentType::Pharmacy, DepartmentType::Recovery})
        if (const DepartmentBehaviour* const room = DepartmentMgr::GetInstance().GetDepartmentBehaviour(department))
        {
            const Box floor = room->Get<Collider>()->WorldBounds();
            // Inside the box, the nearest point is the place itself. With a floor from x = 0 to 4,
            // x = 3 gives distance 0 and is inside, while x = 5 is drawn to 4, gives 1 and is
            // outside.
            if (FlatDistance(floor.Nearest(place), place) == 0)
                return true;
        }
    return false;
}
} // namespace

void Patient::StartCollisionMonitor()
{
    StopCollisionMonitor();
    gownMonitor = Timers::EveryFrame(Life(), [this] { NeedChangeModel(); });
}

// The threshold decides, not the door: who walks along the corridor sets off the doors of all three rooms.
void Patient::NeedChangeModel()
{
    // Outside without a gown, the watch simply goes on, since the patient has not arrived yet.
    // Only coming out in a gown ends it.
    const bool isInside = LiesInAftercareRoom(Object().Position());
    if (isInside && !WearsGown())
        SetPatientModel(RoleConfigDataMgr::GetInstance().GetPatientGownConfigID(patientData->GetRoleSex()));
    else if (!isInside && WearsGown())
    {
        RecoverPatientModel();
        StopCollisionMonitor();
    }
}

// The same figure in other clothes: its clip runs on, and what it holds stays in its hands.
void Patient::SetPatientModel(int configID)
{
    const Config::PatientCell* const row = Config::PatientConfig::getInstace().getCell(configID);
    Model* const model = Get<Model>();
    if (!row || !model)
        return;
    // Only the first change notes the patient's own model. A second gown over the first would
    // otherwise be remembered as its own clothes.
    if (!WearsGown())
        ownModel = model->Shown();
    model->Show(row->model);
}

void Patient::RecoverPatientModel()
{
    // Emptying ownModel is what makes WearsGown false again, so a second call changes nothing.
    if (WearsGown())
        Get<Model>()->Show(std::exchange(ownModel, {}));
}
