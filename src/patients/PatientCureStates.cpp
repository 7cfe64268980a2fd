/*
 * Runs a patient's cure from the hop onto the machine to the counting of its result.
 * Patient_CureState fits the clips to the cure time and ends in CureFinish, which leads on to
 * Patient_CureFinishState, for some departments by way of a finish point. That state draws the
 * result, moves the itinerary on, throws the bill and hands the rest to an Outcome. The Outcome
 * waits a second on a timer of the process, not of the state, so the cure is counted even if the
 * patient has been replaced or recycled by then.
 */
#include "patients/PatientCureStates.h"

#include "core/AnimationTools.h"
#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "core/ResourceMgr.h"
#include "data/GlobalConfig.h"
#include "hospital/GameMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/PowerUpMgr.h"
#include "patients/Patient.h"
#include "patients/PatientAI.h"
#include "patients/Points.h"
#include "progression/HistoryMgr.h"
#include "roles/RoleAnimator.h"
#include "roles/RoleConfigDataMgr.h"
#include "roles/RoleMgr.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "staff/desks/Doctor.h"
#include "tutorial/GuideMgr.h"

using enum RoleAnimatorState;

namespace
{
constexpr float ClipSeconds = 5;      // of every machine and every patient on it, at speed 1
constexpr float FirstCureSeconds = 2; // of a game
constexpr float LongestCureSeconds = 6;
constexpr float TubeSeconds = 2;   // the zombies' machine stays open while they climb out
constexpr float ResultSeconds = 1; // from the result until it is counted

int CuresSoFar()
{
    return HistoryMgr::GetInstance().GetTotalCurePatientsCount();
}

void StopMachineLater(DepartmentType department)
{
    // The zombie has already left Patient_CureState when this is due, so the timer belongs to the
    // process.
    Timers::After(
        TubeSeconds, Owner::Process(), [department] { DepartmentMgr::GetInstance().DepartmentStopCureAni(department); });
}

// The first coin is one. Whoever quit before its end has it with a later coin, until breakdowns begin.
bool IsCoinALesson()
{
    const GuideMgr& guide = GuideMgr::GetInstance();
    const int cures = CuresSoFar();
    const bool isAnotherComing = cures > 1 && guide.IsGuideComing(); // after the first cure it is this one
    return !guide.IsGuideFinished(GuideType::CuredFirstPatient) && !guide.IsGuide() && !isAnotherComing &&
           cures < Config::GlobalConfig::getInstace().Guide_DepartmentError_PatientCount;
}

void ShowCoinLater(const Ref<SceneObject>& coin, uint32_t use)
{
    Timers::After(0.1f, Owner::Process(),
        [coin, use]
        {
            if (!IsCoinALesson())
                return;
            GuideMgr& guide = GuideMgr::GetInstance();
            // A coin that was picked up goes back to be used again and may by now lie elsewhere as
            // another patient's bill. Its use number, noted at the throw, tells the two apart. If
            // they differ, the lesson starts without a coin to point at.
            const bool isLying = coin && coin->IsActive() && coin->Uses() == use;
            guide.SetCurrentGuideItem(isLying ? coin.Get() : nullptr);
            isLying ? guide.StartGuideAt(*coin, GuideType::CuredFirstPatient) : guide.StartGuide(GuideType::CuredFirstPatient);
        });
}

// A cure is counted whatever becomes of the patient meanwhile: one that was replaced may have begun its next life by then.
struct Outcome
{
    Ref<Patient> patient;
    int goesOnAs; // its own id, or that of the healthy figure in its place
    DepartmentType department;
    CureResultType result;
    Ref<SceneObject> coin;
    uint32_t coinUse;
    Callback<> goOn, die;

    void CountLater() const
    {
        // Copies the whole Outcome into the timer, because the original is a local of Enter and is
        // gone when that returns.
        Timers::After(ResultSeconds, Owner::Process(), [*this] { Count(); });
    }

    void Count() const
    {
        // Empty for a death and for a patient that was replaced; die is set for a death alone. The
        // event goes out before die, so listeners hear of the cure before the patient falls.
        goOn();
        if (result != CureResultType::Death)
            DepartmentMgr::GetInstance().RandomDepartmentDeviceErrorState(department);
        Send<GameEvent::CurePatient>(patient.Get(), result, static_cast<Patient*>(RoleMgr::GetInstance().GetRole(goesOnAs)));
        if (result == CureResultType::Death)
            die();
        if (coin && department != DepartmentType::Zombie)
            ShowCoinLater(coin, coinUse);
    }
};
} // namespace

// ---- On the machine --------------------------------------------------------------------------------------------------------

void Patient_CureState::Enter()
{
    Patient& patient = ai.GetPatient();
    StepOntoMachine();
    const float seconds = CuresSoFar() == 0 ? FirstCureSeconds : ai.Data().GetCureTime();
    // Machine and patient play at the same speed so that both clips end with the cure. The first
    // cure takes 2 seconds, so its speed is 5 / 2 = 2.5; a cure time of 5 gives 1. The cure time
    // must not be zero.
    const float speed = ClipSeconds / seconds;
    RoleTitleMgr::GetInstance().AddCureTime(*Ref(patient.GetDoctor()), seconds);
    DepartmentMgr::GetInstance().DepartmentPlayCureAni(ai.Data().BelongDepartmentType, speed, Later([this] { CureFinish(); }));
    patient.GetAnimator()->SetSpeed(speed);
    After(seconds - Patient::HopSeconds, [this] { StepOffMachine(); });
    // A second way into CureFinish besides the end of the machine's clip, so that a clip which
    // never reports its end does not keep the patient here. It also cuts short a cure that is set
    // to last longer than six seconds.
    After(LongestCureSeconds, [this] { CureFinish(); });
}

void Patient_CureState::StepOntoMachine()
{
    const DepartmentType department = ai.Data().BelongDepartmentType;
    if (const RoleEventBehaviour* const machine = Points().GetCureEventBehaviour(department))
        ai.GetPatient().HopTo(*machine);
    // Where the department has such a target, the patient walks on from the machine and then
    // stands idle. Elsewhere it stays and plays its cure clip.
    const Ref<RoleEventBehaviour> target = Points().GetCureMoveTargetEventBehaviour(department);
    if (!target)
        return ai.SetRoleAnimatorState(Ani_Cure);
    After(0.15f, [this, target]
        { ai.Move(target->Pos(), target->Orientation(), Later([this](bool) { ai.SetRoleAnimatorState(Ani_Idle); })); });
}

void Patient_CureState::StepOffMachine()
{
    const DepartmentType department = ai.Data().BelongDepartmentType;
    const RoleEventBehaviour* const floor = Points().GetPrepareCureEventBehaviour(department);
    if (floor && department != DepartmentType::Zombie) // those walk out of their tube
        ai.GetPatient().HopTo(floor->Pos());
}

void Patient_CureState::CureFinish()
{
    const DepartmentType department = ai.Data().BelongDepartmentType;
    // Set before the state changes, so that a patient held up on the way to the finish point
    // counts as treated and does not start the cure again.
    ai.Data().cureProgress = CureProgress::Treated;
    if (department == DepartmentType::BigHead) // the clip has squeezed its head small, whatever the result
        ai.GetPatient().HealingFinish();
    if (department == DepartmentType::Zombie)
    {
        ChangeState<Patient_CureFinishState>();
        StopMachineLater(department);
    }
    else
    {
        // The hop down may not have run or landed yet when the six second timer fires, so the
        // patient is put on the floor before it walks off.
        if (const RoleEventBehaviour* const floor = Points().GetPrepareCureEventBehaviour(department))
            ai.GetPatient().PlaceAt(floor->Pos());
        if (RoleEventBehaviour* const finish = Points().GetCureFinishEventBehaviour(department))
            ai.HeadFor(finish);
        else
            ChangeState<Patient_CureFinishState>();
    }
    Send<GameEvent::PatientCureFinish>(department);
}

void Patient_CureState::Exit()
{
    if (Doctor* const doctor = ai.GetPatient().GetDoctor())
        RoleTitleMgr::GetInstance().RemoveTalkEvent(*doctor);
    // Enter changed the speed for this cure alone; without this, the walk that follows would be
    // played at it too.
    ai.GetPatient().GetAnimator()->SetSpeed(1);
}

// ---- The result ------------------------------------------------------------------------------------------------------------

CureResultType Patient_CureFinishState::GetRandomCureResult(DepartmentType department)
{
    const Config::GlobalConfig& rules = Config::GlobalConfig::getInstace();
    HistoryMgr& history = HistoryMgr::GetInstance();
    const int cures = history.GetCurePatientsCount(DepartmentType::All);
    const float roll = CuresSoFar() < 1 ? 100 : CSUtils::RandomFloat(0, 100);
    // The power-up is added, so one that lowers the risk has to be negative: with a rate of 10 and
    // a power-up of -3, a roll of 7 fails and one of 8 does not. Before the first cure the roll is
    // 100, which fails only if the sum reaches 100.
    const bool fails = roll <= float(rules.Comment_cure_failrate) +
                                   PowerUpMgr::GetInstance().GetDepartmentPowerUp(department, PowerUpType::SubtractFail);
    // A random death needs a failed roll, a second draw and more cures than Ghost_guidecd. Below
    // that number nobody dies; exactly at it, the first ghost is forced below, even on a good
    // roll.
    const bool kills = fails && CSUtils::RandomInt(0, 100) < rules.Comment_cure_deathrate && cures > rules.Ghost_guidecd;
    // Who dies is not counted as cured, so it stays due until one was made.
    const bool firstGhostIsDue = cures == rules.Ghost_guidecd && history.GetHistoryCount(HistoryType::CreateGhost) == 0;
    // Overrides all of the above, the first ghost included, so no lesson is upset by a bad result.
    if (GuideMgr::GetInstance().IsGuide())
        return CureResultType::Success;
    return kills || firstGhostIsDue ? CureResultType::Death : fails ? CureResultType::Failed : CureResultType::Success;
}

void Patient_CureFinishState::Enter()
{
    Patient& patient = ai.GetPatient();
    PatientData& data = ai.Data();
    const DepartmentType department = data.BelongDepartmentType;
    const CureResultType result = GetRandomCureResult(department);
    RoleEventBehaviour* const desk = data.GetCurrent();
    // The cursor has to move before Heal, which inserts aftercare at the cursor. With reception,
    // desk and exit and the cursor on the desk at 1, it goes to 2; the pharmacy is then inserted
    // at 2 and becomes the next stop, with the exit behind it.
    data.GetNext();
    data.cureProgress = CureProgress::Queueing;

    int goesOnAs = patient.GetID();
    if (result == CureResultType::Success)
        goesOnAs = Heal().GetID();
    else
        patient.BigHeadCureFailed();
    ai.SetRoleAnimatorState(Ani_Idle);
    SceneObject* const coin = result == CureResultType::Success ? ThrowBill(department) : nullptr;
    // Uses the desk noted before the cursor moved, since GetCurrent now gives the next stop.
    Points().QueueRemoveRole(desk, patient);

    Outcome outcome{patient, goesOnAs, department, result, coin, coin ? coin->Uses() : 0, {}, {}};
    if (result == CureResultType::Death)
        outcome.die = Later(
            [this]
            {
                ai.PlayDeathSound();
                ai.SetRoleAnimatorState(Ani_Die, Later([this] { ai.BecomeGhost(); }));
            });
    else if (goesOnAs == patient.GetID())
        outcome.goOn = Later([this, result] { CureFinishQuit(result); });
    outcome.CountLater();
}

Patient& Patient_CureFinishState::Heal()
{
    Patient& patient = ai.GetPatient();
    PatientData& data = ai.Data();
    // The ward or recovery room is tried when the pharmacy is closed or crowded. If that adds
    // nothing either, the itinerary stays as it is. This comes before the copy is made, so that a
    // healthy figure can take over the finished itinerary.
    if (!data.AddPharmacy())
        data.AddWardOrRecovery(false);
    patient.HealingFinish();
    AnimationTool::PlayEffect(EffectName::Fx_ZhiLiao, patient.Position(), ResultSeconds);
    if (!DepartmentMgr::IsCureFinishChangePatientModel(data.BelongDepartmentType))
        return patient;
    const int healthy = RoleConfigDataMgr::GetInstance().GetNormalPatientConfigID(data.GetRoleSex());
    return RoleMgr::GetInstance().CopyPatient(patient, healthy);
}

SceneObject* Patient_CureFinishState::ThrowBill(DepartmentType department) const
{
    const RoleEventBehaviour* const till = department == DepartmentType::Zombie
                                               ? Points().GetCureFinishEventBehaviour(department)
                                               : Points().GetCureFinishMoneyEventBehaviour(department);
    // Without a till the coin lands where the patient stands.
    const Vec3 from = ai.Object().Position();
    return GameMgr::GetInstance().ThrowMoney(from, till ? till->Pos() : from, ai.Data().payMoney);
}

void Patient_CureFinishState::CureFinishQuit(CureResultType result)
{
    ai.GoOnAfterCure();
    if (result == CureResultType::Failed)
        ai.GetPatient().ShowEffectAngry();
}
