/*
 * Sets up movement and looks for a patient on foot or in its car. SetPatientInfo and SetCarInfo
 * switch between the two, and the other setters adjust the pace afterwards. SetPatientInfo has to
 * come before DefaultSpeedMaking, which returns to the speed stored there.
 */
#include "patients/PatientNavMeshAgent.h"

#include "engine/animation/Model.h"
#include "engine/animation/ModelData.h"
#include "engine/navigation/Navigation.h"
#include "patients/cars/CarWheelCtrl.h"

void PatientNavMeshAgent::SetPatientInfo(float speed)
{
    defaultSpeed = speed;
    SetRoleNavMeshAgent();
    SetRoleController();
    SetSkinnedMeshRenderer(true);
    SetSpeed(speed);
    navMeshAgent->braking = true;
}

void PatientNavMeshAgent::DefaultSpeedMaking()
{
    SetPace(defaultSpeed, 20);
}

void PatientNavMeshAgent::SetGuideRole()
{
    SetPace(4, 40);
}

void PatientNavMeshAgent::SetRecoveryWlakNavMeshAgent(float speed)
{
    SetPace(speed, speed * 15);
}

void PatientNavMeshAgent::SetCarInfo()
{
    SetCarNavMeshAgent();
    CarWheelCtrl::SetController(*characterController);
    navMeshAgent->braking = true;
    SetSkinnedMeshRenderer(false);
}

void PatientNavMeshAgent::SetCarNavMeshAgent()
{
    // Leaves the car every area but these three, so it keeps off the ground where people walk.
    navMeshAgent->areaMask = Navigation::AllAreas & ~Navigation::MaskOf({"Not Walkable", "Walkable", "parking"});
    SetPace(8, 40);
    navMeshAgent->turningSpeed = 800;
    navMeshAgent->radius = 1;
    navMeshAgent->height = 0.5f;
    navMeshAgent->SetEnabled(true);
}

void PatientNavMeshAgent::SetGuideCar()
{
    SetPace(15, 70);
    // SetCarInfo turns braking on, so this has to be called after it.
    navMeshAgent->braking = false;
}

void PatientNavMeshAgent::SetSkinnedMeshRenderer(bool show)
{
    Model* const model = Get<Model>();
    if (!model || !model->Data() || !model->Data()->isPerson)
        return;
    model->SetPartVisible("body", show);
    // Showing the body does not bring the extras back; PatientAnimator decides that with the next
    // state.
    if (!show)
        model->SetPartVisible("extras", false);
}
