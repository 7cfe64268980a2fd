/*
 * Runs a casualty nurse through her treatments: fetch a tool, go to the bed, treat, put the tool
 * back, then think about the next patient. CasualtyMgr knows which patient is hers, and the steps
 * ask it again at each turn instead of keeping a pointer. What she holds is kept in her data and
 * steers the choice of step, her gait and her clips, so the tool methods must keep props, speed
 * and data in agreement. While nobody needs her she waits in the working state, which looks for
 * patients on a timer.
 */
#include "staff/casualty/CasualtyNurse.h"

#include "core/AnimationTools.h"
#include "core/CSUtils.h"
#include "data/GlobalConfig.h"
#include "hospital/departments/PowerUpMgr.h"
#include "patients/casualty/CasualtyMgr.h"
#include "roles/Activity.h"
#include "roles/points/GameSceneEventTarget.h"
#include "staff/desks/DeskStates.h"

using enum RoleAnimatorState;

// ---- One treatment ------------------------------------------------------------------------------------------------------------

class CasualtyStep : public RoleState<CasualtyNurseAI>
{
public:
    using RoleState::RoleState;

protected:
    CasualtyNurse& Me() const { return ai.GetCasualtyNurse(); }
    bool HoldsInjector() const { return Me().GetCasualtyNurseData().IsHaveInjector(); }
    void RunTo(RoleEventBehaviour& point, Callback<> arrived) // nobody runs with a syringe
    {
        ai.WalkTo(point, std::move(arrived), HoldsInjector() ? Ani_Move : Ani_Run);
    }
    void RunToTools(RoleAnimatorState reach, Callback<> done)
    {
        // Reaching out starts on arrival, and what follows waits for the end of that clip. The
        // lambda copies both arguments, because the walk outlasts this call.
        RunTo(*GameSceneEventTarget::GetInstance()->GetRandomSceneEventPos(SceneEventType::CasualtyNurseFind),
            Later([=, this] { ai.SetRoleAnimatorState(reach, done); }));
    }
};

class CasualtyNurse_Cure_ThinkState : public CasualtyStep
{
public:
    using CasualtyStep::CasualtyStep;
    void Enter() override;
};

class CasualtyNurse_Cure_BackToolState : public CasualtyStep
{
public:
    using CasualtyStep::CasualtyStep;
    void Enter() override
    {
        const auto putAway = [this]
        {
            // Both tools are put away without asking which one she held. With empty hands, the
            // next thought sends her for a tool again if there is a patient.
            Me().ShowInjector(false);
            Me().ShowICDObj(false);
            ChangeState<CasualtyNurse_Cure_ThinkState>();
        };
        RunToTools(Ani_GiveBack, Later(putAway));
    }
};

class CasualtyNurse_Cure_CureingState : public CasualtyStep
{
public:
    using CasualtyStep::CasualtyStep;
    void Enter() override
    {
        // Asked for on entering, since the patient may be gone by the time she has her tool. Then
        // she takes the tool back without a treatment.
        const RoleEventBehaviour* const bed = CasualtyMgr::GetInstance().GerNurseCureEvent(Me());
        if (!bed)
            return ChangeState<CasualtyNurse_Cure_BackToolState>();
        // The spot where she stands is on the second child of the bed's object, so a bed's prefab
        // must keep that order.
        RunTo(*bed->Object().Child(1)->Get<RoleEventBehaviour>(), Later([this] { Treat(); }));
    }

private:
    void Treat()
    {
        // Her clip is over before the treatment. The stance leaves the plunger where it is.
        const auto watch = [this] { ai.GetRole().GetAnimator()->SetInteger(RoleAnimatorType::Casualty_Cure_Idle); };
        // The tool in her hand chooses the clip, and its end leads to the stance in which she
        // waits for the treatment to finish.
        ai.SetRoleAnimatorState(HoldsInjector() ? Ani_Cure : Ani_CureICD, Later(watch));
        if (!HoldsInjector()) // the syringe's clip says itself when the needle goes in
            CasualtyMgr::GetInstance().NurseCureTremble(Me(), CasualtyCureType::ICD);
        const float bonus =
            PowerUpMgr::GetInstance().GetDepartmentPowerUp(DepartmentType::Casualty, PowerUpType::AddCasualtyCureSpeed);
        After(float(Config::GlobalConfig::getInstace().Emer_cure_cd) + bonus, [this] { CureFinish(); });
    }
    void CureFinish()
    {
        if (HoldsInjector())
            Me().SetInjectorState(InjectorState::Empty);
        // The patient is finished before she turns to the tools, so the next thought does not find
        // the same treatment still to be done.
        CasualtyMgr::GetInstance().NurseCureFinish(Me());
        ChangeState<CasualtyNurse_Cure_BackToolState>();
    }
};

class CasualtyNurse_Cure_GetToToolState : public CasualtyStep
{
public:
    using CasualtyStep::CasualtyStep;
    void Enter() override
    {
        const auto take = [this]
        {
            // A roll of 51 gives her the paddles, one of 50 the syringe.
            CSUtils::RandomInt(0, 100) > 50 ? Me().ShowICDObj(true) : Me().SetInjectorState(InjectorState::IDLE);
            // Comes after the tool is in her hand, because the animator picks the idle clip by
            // what she holds.
            ai.SetRoleAnimatorState(Ani_Idle);
            ChangeState<CasualtyNurse_Cure_CureingState>();
        };
        RunToTools(Ani_Take, Later(take));
        // Her hands are still empty here, so the speed that showing a tool would bring has to be
        // set separately.
        Me().GetNavMeshAgent()->SpeedUpMaking();
    }
};

class CasualtyNurse_Cure_ExitState : public ExitStep
{
    using ExitStep::ExitStep;
};

void CasualtyNurse_Cure_ThinkState::Enter()
{
    // A patient she already has comes first, and a new one is sought only if there is none. The
    // second question is needed because the search may find nobody, and then the task ends. A tool
    // still in her hand, as after being called away on the way to the bed, saves her the trip for
    // another.
    CasualtyMgr& beds = CasualtyMgr::GetInstance();
    if (!beds.NurseHavePatient(Me()))
        beds.StartCure(Me());
    if (!beds.NurseHavePatient(Me()))
        return ChangeState<CasualtyNurse_Cure_ExitState>();
    if (HoldsInjector() || Me().GetCasualtyNurseData().IsHaveICD)
        ChangeState<CasualtyNurse_Cure_CureingState>();
    else
        ChangeState<CasualtyNurse_Cure_GetToToolState>();
}

class CasualtyNurse_CureState : public Activity<CasualtyNurseAI>
{
public:
    explicit CasualtyNurse_CureState(CasualtyNurseAI& ai) : Activity(ai)
    {
        AddSteps<CasualtyNurse_Cure_ThinkState, CasualtyNurse_Cure_GetToToolState, CasualtyNurse_Cure_CureingState,
            CasualtyNurse_Cure_BackToolState, CasualtyNurse_Cure_ExitState>();
    }
    void Enter() override { steps.ChangeState<CasualtyNurse_Cure_ThinkState>(); }
};

// ---- Waiting for the next -----------------------------------------------------------------------------------------------------

class CasualtyNurse_WorkingState : public RoleState<CasualtyNurseAI>
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        ai.SetRoleAnimatorState(Ani_Idle);
        // Two clocks run side by side: twice a second she looks for a patient, but only about
        // every three seconds does she consider leaving. The random period keeps nurses who began
        // together from going off together.
        Every(CSUtils::RandomFloat(2.5f, 3.5f), [this] { GoOffDutyIfIdle(); });
        Every(0.5f, [this] { IsStartWorking(); });
    }

private:
    void GoOffDutyIfIdle()
    {
        if (!ai.IsHavePatient() && !ai.IsInNewPlayerGuide())
            ai.ChangeThink();
    }
    void IsStartWorking()
    {
        CasualtyMgr& beds = CasualtyMgr::GetInstance();
        if (!beds.NurseHavePatient(ai.GetNurse())) // else she was called away from one
            beds.StartCure(ai.GetNurse());
        if (beds.NurseHavePatient(ai.GetNurse()))
            ChangeState<CasualtyNurse_CureState>();
    }
};

void CasualtyNurseAI::StateInit()
{
    NurseAI::StateInit();
    // The base class has just added this state and remembered its name as the working one. With it
    // gone, ChangeWorking and IsWorking have to be overridden below, since the base versions go by
    // that name.
    rootState->RemoveState(TypeName<Nurse_WorkingState>());
    AddStates<CasualtyNurse_WorkingState, CasualtyNurse_CureState>(*this);
}

bool CasualtyNurseAI::IsWorking() const
{
    // A treatment counts as work, so a call for work does not send her back to thinking in the
    // middle of it.
    return IsIn<CasualtyNurse_WorkingState, CasualtyNurse_CureState>();
}

bool CasualtyNurseAI::IsHavePatient() const
{
    // Asks about the whole department, not her slot, because a casualty nurse takes whichever
    // patient StartCure gives her.
    return CasualtyMgr::GetInstance().IsHavePatient();
}

void CasualtyNurseAI::ChangeWorking()
{
    if (!IsWorking())
        rootState->ChangeState<CasualtyNurse_WorkingState>();
}

// ---- Her tools ----------------------------------------------------------------------------------------------------------------

void CasualtyNurse::RegisterComponent()
{
    Register<CasualtyNurseAI>(roleAi);
    Register<CasualtyNurseData>(roleData);
    Register<CasualtyNurseAnimator>(roleAnimator);
    Nurse::RegisterComponent();
    if (Animator* const animator = Get<Animator>())
        AnimatorCallBack::RegisterAnimatorCallBack(*animator, Owned(this, [this](int moment) { AnimatorCall(moment); }));
}

void CasualtyNurse::Recycle()
{
    // Put away before she goes to the pool, or she would come back with a tool in her hand and
    // skip fetching one.
    ShowInjector(false);
    ShowICDObj(false);
    Nurse::Recycle();
}

void CasualtyNurse::ShowInjector(bool show)
{
    if (show)
    {
        // The other tool goes first: hiding it can set the speed back to normal, which would undo
        // the hurry if it came afterwards. The two methods call each other only with false, so
        // this ends after one step.
        ShowICDObj(false);
        roleNavMeshAgent->SpeedUpMaking();
    }
    else
    {
        // Until a syringe has been made there is no hurry of its own to end, and the speed is left
        // alone.
        if (injectorObj)
            roleNavMeshAgent->DefaultSpeedMaking();
        GetCasualtyNurseData().injectorState = InjectorState::Null;
    }
    ShowProp(injectorObj, InjectorProp, show);
}

void CasualtyNurse::ShowICDObj(bool show)
{
    if (show)
    {
        ShowInjector(false);
        roleNavMeshAgent->SpeedUpMaking();
    }
    else if (leftPaddle)
        roleNavMeshAgent->DefaultSpeedMaking();
    ShowProp(leftPaddle, LeftPaddleProp, show);
    ShowProp(rightPaddle, RightPaddleProp, show);
    GetCasualtyNurseData().IsHaveICD = show;
}

void CasualtyNurse::SetInjectorState(InjectorState state, Callback<> onDone)
{
    // Showing comes first because it makes the syringe, whose own animator is needed next. The
    // state is recorded even if no such animator is found, but then onDone is not called.
    ShowInjector(true);
    if (Animator* const plunger = injectorObj ? injectorObj->Get<Animator>() : nullptr)
        AnimatorExtend::SetInteger(*plunger, int(state), onDone ? std::function<void()>(onDone) : nullptr);
    GetCasualtyNurseData().injectorState = state;
}

void CasualtyNurse::AnimatorCall(int moment)
{
    // Both moments shake the patient. The paddles do not come through here: Treat reports their
    // shock itself.
    if (moment == 100 || moment == 200) // the needle goes in, and comes out
        CasualtyMgr::GetInstance().NurseCureTremble(*this, CasualtyCureType::Injection);
}

void CasualtyNurseData::Init(int configID, RoleBase& role)
{
    NurseData::Init(configID, role);
    injectorState = InjectorState::Null;
}

void CasualtyNurseAnimator::SetStage(RoleAnimatorState state, Callback<> onDone)
{
    using namespace RoleAnimatorType;
    constexpr OwnClip treating[] = {{Ani_Cure, Casualty_Cure_DaZhen}, {Ani_CureICD, Casualty_Cure_ChuChan}};
    constexpr OwnClip withInjector[] = {{Ani_Move, Casualty_Cure_Walk}, {Ani_Idle, Casualty_Cure_Idle}};
    auto* const nurse = dynamic_cast<CasualtyNurse*>(roleBase);
    if (!nurse)
        return;
    const bool holdsInjector = nurse->GetCasualtyNurseData().IsHaveInjector();
    // The plunger follows her clips: a cure presses it, and an idle draws it back to rest. That is
    // why the stance during a treatment is set on the animator directly, past this method.
    if (state == Ani_Cure)
        nurse->SetInjectorState(InjectorState::CURE);
    else if (holdsInjector && (state == Ani_Idle || state == Null))
        nurse->SetInjectorState(InjectorState::IDLE);
    // The treatment clips are tried first, then those with a syringe, then the common ones.
    // Ani_Move thus plays Casualty_Cure_Walk with a syringe and the ordinary walk without. The
    // callback is moved only in the last call, because an attempt that finds no clip must leave it
    // intact.
    if (!PlayOwn(treating, state, onDone) && !(holdsInjector && PlayOwn(withInjector, state, onDone)))
        RoleAnimator::SetStage(state, std::move(onDone));
}
