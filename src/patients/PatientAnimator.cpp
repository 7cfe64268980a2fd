/*
 * Turns the state that a role asks for into the clip that suits the patient's illness. SetStage
 * first narrows what a Frog may do, then SetPatientStage asks OwnAction for a clip number and
 * falls back on the common clips of RoleAnimator where there is none. Being cured, being a rare
 * patient and hopping change the choice for some illnesses. Each state that passes through
 * SetPatientStage ends in ShowExtras, which decides whether the things in its hands are seen.
 */
#include "patients/PatientAnimator.h"

#include "engine/animation/Model.h"
#include "patients/Patient.h"

#include <algorithm>

using enum RoleAnimatorState;
using namespace RoleAnimatorType;

// OwnAction returns this as a marker, so a clip whose number is 0 could not be chosen there.
constexpr int LikeEverybody = 0; // no clip of its own

void PatientAnimator::Init(RoleBase* role)
{
    RoleAnimator::Init(role);
    // Null for a figure on a page; every query below then uses the fields that the setters fill.
    // Init resets sex and healing, so those setters have to be called after it.
    patient = dynamic_cast<Patient*>(role);
    hops = Object().Find("Npc53") || Object().Find("Npc54");
    isHealing = false;
    roleSex = RoleSex::Man;
}

bool PatientAnimator::IsHealing() const
{
    // With a patient behind it, the value given to SetIsHealing is ignored.
    return patient ? patient->GetPatientData().IsHidePatient() : isHealing;
}

RoleSex PatientAnimator::GetRoleSex() const
{
    return patient ? patient->GetPatientData().GetRoleSex() : roleSex;
}

bool PatientAnimator::IsCured() const
{
    return patient && patient->GetPatientData().IsHealing;
}

void PatientAnimator::SetStage(RoleAnimatorState state, Callback<> onDone)
{
    constexpr RoleAnimatorState whatFrogsCan[]{Ani_Move, Ani_Idle, Ani_Sit, Ani_Sleep, Ani_Die, Ani_ICDShake};
    // A Frog asked for Ani_Talk, which is not in the list, plays ForgIdle instead. Ani_BaseSleep
    // sets its clip directly and so leaves the extras as they were.
    if (PatientDepartmentType != DepartmentType::Frog || std::ranges::count(whatFrogsCan, state))
        SetPatientStage(state, std::move(onDone));
    else if (state == Ani_BaseSleep)
        SetInteger(SleepBase, std::move(onDone));
    else
        SetPatientStage(Ani_Idle, std::move(onDone));
}

void PatientAnimator::SetPatientStage(RoleAnimatorState state, Callback<> onDone)
{
    if (const int action = OwnAction(state); action == LikeEverybody)
        RoleAnimator::SetStage(state, std::move(onDone));
    else
    {
        // The common stage is set without the callback, which goes with the clip that replaces it.
        // Passing it to both could report the end of the wrong clip.
        RoleAnimator::SetStage(state);
        SetInteger(action, std::move(onDone));
    }
    ShowExtras(state);
}

int PatientAnimator::OwnAction(RoleAnimatorState state) const
{
    switch (state)
    {
    case Ani_Move:
        return WalkAction();
    case Ani_Idle:
        return IdleAction();
    case Ani_Talk:
        return PatientDepartmentType == DepartmentType::Zombie && !IsCured() && !hops ? ZombieTalk : Talk;
    case Ani_Cure:
        return CureAction();
    case Ani_RecoveryWalk:
        return KungfuWalk;
    case Ani_Die:
        return PatientDepartmentType == DepartmentType::Frog ? ForgDie : Die;
    case Ani_ICDShake:
        return Tremble;
    case Ani_BaseSleep:
        return SleepBase;
    default:
        return LikeEverybody;
    }
}

int PatientAnimator::WalkAction() const
{
    // The cured are looked up as Unkown and so reach the default, whatever their illness was.
    switch (IsCured() ? DepartmentType::Unkown : PatientDepartmentType)
    {
    case DepartmentType::Poor:
        return IsHealing() ? Walk : PoorWalk;
    case DepartmentType::Phone:
        return PhoneWalk;
    case DepartmentType::OCD:
        return OCDWalk;
    case DepartmentType::BigHead:
        return BigHeadWalk;
    case DepartmentType::Frog:
        return ForgWalk;
    case DepartmentType::Zombie:
        return hops ? JiangShiTiao : ZombieWalk;
    default:
        return Walk;
    }
}

int PatientAnimator::IdleAction() const
{
    switch (IsCured() ? DepartmentType::Unkown : PatientDepartmentType)
    {
    case DepartmentType::Poor:
        return IsHealing() ? Idle : PoorIdle;
    case DepartmentType::Phone:
        return PhoneIdle;
    case DepartmentType::OCD:
        return OCDIdle;
    case DepartmentType::CosPlay:
        return IsHealing() ? Idle : GetRoleSex() == RoleSex::Man ? CosIdle1 : CosIdle2;
    case DepartmentType::BigHead:
        return BigHeadIdle;
    case DepartmentType::Frog:
        return ForgIdle;
    case DepartmentType::Zombie:
        return hops ? Idle : ZombieIdle;
    default:
        return Idle;
    }
}

int PatientAnimator::CureAction() const
{
    switch (PatientDepartmentType)
    {
    case DepartmentType::Poor:
        return PoorCure;
    case DepartmentType::Phone:
        return PhoneCure;
    case DepartmentType::OCD:
        return OCDCure;
    case DepartmentType::CosPlay:
        return CosCure;
    case DepartmentType::BigHead:
        return BigHeadCure;
    default:
        return Talk;
    }
}

// Wand, cane and phone are put away while the hands have other things to do.
void PatientAnimator::ShowExtras(RoleAnimatorState state) const
{
    constexpr RoleAnimatorState asTheyAre[]{Ani_Die, Ani_HoldHead, Ani_ICDShake, Ani_Eat, Ani_BaseSleep, Null};
    Model* const model = Get<Model>();
    if (!model || std::ranges::count(asTheyAre, state))
        return;
    // A state that is neither here nor in the list above, such as Ani_Talk, hides the extras until
    // a later state shows them again.
    const bool handsAreFree = state == Ani_Move || state == Ani_Idle || state == Ani_Cure;
    model->SetPartVisible("extras", handsAreFree && !IsCured() && !(patient && patient->IsInCar()));
}
