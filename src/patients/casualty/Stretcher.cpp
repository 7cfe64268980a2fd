/*
 * Runs a stretcher along the four points that StretcherData::Init lists: a StretcherGetOn point,
 * the reserved bed, a StretcherGetOn point again and the parking place. Stretcher_MovingState
 * picks what happens at each stop by the kind of point, and the states it changes to send the
 * stretcher on through CarryTo or, at the end, recycle it. The patient has a state of its own,
 * Patient_Stretcher_LieDown_State, which hears by event that it was put down, that the nurse
 * treats it and that the cure is over. CasualtyMgr holds the record that both sides and the nurse
 * share.
 */
#include "patients/casualty/Stretcher.h"

#include "core/AnimationTools.h"
#include "core/GameEvent.h"
#include "core/ResourceMgr.h"
#include "hospital/GameMgr.h"
#include "patients/Patient.h"
#include "patients/PatientAI.h"
#include "patients/cars/CarStates.h"
#include "patients/casualty/CasualtyMgr.h"
#include "patients/casualty/LessonWaitState.h"
#include "roles/RoleMgr.h"
#include "roles/points/GameSceneEventTarget.h"

using enum RoleAnimatorState;

// ---- The bearers --------------------------------------------------------------------------------------------------------------

class Stretcher_GuideWaitState : public LessonWaitState
{
public:
    explicit Stretcher_GuideWaitState(StretcherAI& ai) : LessonWaitState(7), ai(ai) {}
    void Enter() override
    {
        LessonWaitState::Enter();
        // The base Enter may already have called GoOn, which sends the stretcher off. Without this
        // check it would be set to idle while it drives, and a wait would be announced that does
        // not take place.
        if (!IsCurrentState())
            return;
        ai.SetRoleAnimatorState(Ani_Idle);
        Send<GameEvent::GuideStretcherStartWait>();
    }

private:
    void GoOn() override { ai.CarryTo(ai.Data().GetNext()); }
    StretcherAI& ai;
};

class Stretcher_PutPatientState : public RoleState<StretcherAI>
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        ai.SetRoleAnimatorState(Ani_Idle);
        NextFrame([this] { PutFinish(); });
    }

private:
    void PutFinish()
    {
        // The data lets go of the patient here, while the local reference still serves the steps
        // below.
        const Ref<Patient> patient = std::exchange(ai.Data().StretcherPatient, nullptr);
        // The patient leaves the stretcher's object first, or it would be carried away again with
        // it.
        patient->Object().SetParent(&RoleMgr::GetInstance().GetRoleParent());
        // The place to lie is the bed's first child, which must have a RoleEventBehaviour of its
        // own; the bed's own position is where the patient stands after the cure.
        patient->HopTo(*ai.Data().GetCurrent()->Object().Child(0)->Get<RoleEventBehaviour>());
        // The patient's state answers this by marking its record as WaitNurse, and only from then
        // on can StartCure give it a nurse.
        Send<GameEvent::StretcherPutPatient>(patient.Get());
        ai.CarryTo(ai.Data().GetNext());
    }
};

class Stretcher_RecycleState : public RoleState<StretcherAI>
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        // Waiting a frame keeps the stretcher from being recycled while its state is still being
        // entered.
        NextFrame(
            [this]
            {
                ai.Recycle();
                Send<GameEvent::AmbulanceOut>();
            });
    }
};

class Stretcher_MovingState : public Car_MovingState
{
public:
    using Car_MovingState::Car_MovingState;

private:
    void StartMove() override
    {
        Car_MovingState::StartMove();
        ai.SetRoleAnimatorState(Ani_Move);
    }
    bool IsTurn() const override { return roleEventBehaviour->GetSceneEventType() != SceneEventType::StretcherGetOn; }
    void MoveFinish(bool finish) override
    {
        // A move that was broken off starts nothing; only an arrival leads to the next state.
        if (!finish)
            return;
        switch (const SceneEventType type = roleEventBehaviour->GetSceneEventType())
        {
        case SceneEventType::StretcherGetOn:
            // The route comes here twice, before and after the bed. On the way back a lesson past
            // step 7 lets the wait state go on at once.
            return LessonWaitState::IsLessonRunning() ? ChangeState<Stretcher_GuideWaitState>() : DriveOn();
        case SceneEventType::CasualtyCure:
            return ChangeState<Stretcher_PutPatientState>();
        case SceneEventType::StretcherParking:
            return ChangeState<Stretcher_RecycleState>();
        default:
            Errors::Report("roleEventBehaviour.GetSceneEventType = " + std::string(NameOf(type)));
        }
    }
};

void StretcherAI::Init(RoleBase& role)
{
    RoleAI::Init(role);
    AddStates<Stretcher_MovingState, Stretcher_GuideWaitState, Stretcher_PutPatientState, Stretcher_RecycleState>(*this);
}

void StretcherAI::StartAI()
{
    RoleNavMeshAgent& walker = *m_role->GetNavMeshAgent();
    walker.SetRoleNavMeshAgent();
    // The stretcher starts at a parking point, the same kind of point at which its route ends and
    // it is recycled.
    walker.Agent().Warp(GameSceneEventTarget::GetInstance()->GetRandomSceneEventPos(SceneEventType::StretcherParking)->Pos());
    Object().SetWorldTurn(Turn({0, 180, 0}) * Object().WorldTurn());
    // The first move waits a frame after the warp and is tied to the life of the role.
    Timers::NextFrame(m_role->Life(), [this] { CarryTo(Data().GetCurrent()); });
}

void StretcherAI::CarryTo(RoleEventBehaviour* point)
{
    rootState->GetState<Stretcher_MovingState>()->DriveTo(point);
}

void Stretcher::Init(int roleID, int configID, Patient& patient)
{
    RegisterComponent();
    // The patient has to be in the data before the Init below, since StretcherData::Init
    // dereferences it to reserve the bed; the data itself exists only after RegisterComponent.
    SetStretcherPatient(&patient);
    patient.GetAnimator()->SetStage(Ani_BaseSleep); // it is seen before its own state begins
    Init(roleID, configID);
    Object().SetLocalScale(Vec3(1));
}

void Stretcher::RegisterComponent()
{
    Register<StretcherAI>(roleAi);
    Register<StretcherData>(roleData);
    Register<StretcherNavMeshAgent>(roleNavMeshAgent);
    Register<StretcherAnimator>(roleAnimator);
}

void Stretcher::StartAI()
{
    RoleBase::StartAI();
    // Needs the patient still on the stretcher, so this must run before Stretcher_PutPatientState
    // clears it.
    Get<StretcherData>()->StretcherPatient->StartStretcherPatientAI();
}

void Stretcher::SetStretcherPatient(Patient* patient)
{
    Get<StretcherData>()->StretcherPatient = patient;
}

void StretcherData::Init(int configID, RoleBase& role)
{
    using enum SceneEventType;
    RoleData::Init(configID, role);
    roleType = RoleType::Stretcher;
    const auto any = [](SceneEventType kind) { return GameSceneEventTarget::GetInstance()->GetRandomSceneEventPos(kind); };
    // The order is the route. The bed is reserved here, long before the stretcher reaches it, so
    // that no other casualty gets it meanwhile.
    RoleEventBehaviourList = {any(StretcherGetOn), CasualtyMgr::GetInstance().GetCasualtyCureEvent(*StretcherPatient),
        any(StretcherGetOn), any(StretcherParking)};
}

void StretcherAnimator::SetStage(RoleAnimatorState state, Callback<> onDone)
{
    // Moving and standing are shown by the two bearers, each with an animator of its own; other
    // states go to the stretcher's usual animator.
    if (state != Ani_Move && state != Ani_Idle)
        return RoleAnimator::SetStage(state, std::move(onDone));
    // While moving each bearer has his own carrying animation, but both share the idle one. A
    // bearer that is not found is skipped, and onDone is passed on for each one found.
    for (const auto& [name, carrying] : {std::pair{"Npc1", RoleAnimatorType::Tuiche1}, {"Npc2", RoleAnimatorType::Tuiche2}})
        if (const SceneObject* const bearer = Object().Find(name))
            AnimatorExtend::SetInteger(*bearer->Get<Animator>(), state == Ani_Move ? carrying : RoleAnimatorType::Idle, onDone);
    roleAnimatorState = state;
}

void StretcherNavMeshAgent::DefaultSpeedMaking()
{
    SetPace(defaultSpeed * 1.5f, 30);
}

void StretcherNavMeshAgent::SetRoleNavMeshAgent()
{
    // The base set-up comes first, so that the pace and turning speed set below are the ones that
    // stay.
    PatientNavMeshAgent::SetRoleNavMeshAgent();
    DefaultSpeedMaking();
    navMeshAgent->turningSpeed = 400; // the bearers walk round its middle
}

// ---- The casualty -------------------------------------------------------------------------------------------------------------

void Patient_Stretcher_LieDown_State::Enter()
{
    ai.SetRoleAnimatorState(Ani_BaseSleep);
    // The stretcher's object moves the patient now, and its own agent must not steer it as well.
    // Exit turns the agent on again.
    ai.GetRole().GetNavMeshAgent()->SetNavMeshAgentEnabled(false);
    Listen(GameEvent::StretcherPutPatient, &Patient_Stretcher_LieDown_State::OnStretcherPutPatient);
    Listen(GameEvent::CasualtyCureFinish, &Patient_Stretcher_LieDown_State::OnCasualtyCureFinish);
    Listen(GameEvent::CasualtyCureICD, &Patient_Stretcher_LieDown_State::OnCasualtyCureICD);
}

void Patient_Stretcher_LieDown_State::Exit()
{
    ai.GetRole().GetNavMeshAgent()->SetNavMeshAgentEnabled(true);
    // Frees the bed if the state is left before the cure is over; after a finished cure the record
    // is already gone and this does nothing.
    CasualtyMgr::GetInstance().RecycleCasualtyCureEvent(ai.GetPatient());
}

bool Patient_Stretcher_LieDown_State::IsAboutMe(const Payload& payload) const
{
    // These events reach each patient who is lying down, so the handlers compare the first value
    // with their own patient.
    return payload.Object<Patient>(0) == &ai.GetPatient();
}

void Patient_Stretcher_LieDown_State::OnStretcherPutPatient(const Payload& payload)
{
    if (IsAboutMe(payload))
        CasualtyMgr::GetInstance().SetPatientWaitNurse(ai.GetPatient());
}

void Patient_Stretcher_LieDown_State::OnCasualtyCureICD(const Payload& payload)
{
    constexpr float ChargeSeconds = 1.5f;
    if (!IsAboutMe(payload))
        return;
    // The defibrillator charges for 1.5 seconds before the jolt, while an injection shakes the
    // patient at once.
    if (payload.Get(1, CasualtyCureType::Injection) == CasualtyCureType::ICD)
        After(ChargeSeconds, [this] { PlayShakeAni(); });
    else
        PlayShakeAni();
}

void Patient_Stretcher_LieDown_State::PlayShakeAni()
{
    const auto lieStill = [this]
    {
        // Asked again here, because the patient may get up while the shake is still playing and
        // must not be laid down when it ends.
        if (!isUp)
            ai.SetRoleAnimatorState(Ani_BaseSleep);
    };
    if (!isUp) // a quick nurse is done before the jolt
        ai.SetRoleAnimatorState(Ani_ICDShake, Later(lieStill));
}

void Patient_Stretcher_LieDown_State::OnCasualtyCureFinish(const Payload& payload)
{
    constexpr float GlowSeconds = 1;
    if (!IsAboutMe(payload))
        return;
    Patient& patient = ai.GetPatient();
    // This erases the record in CasualtyMgr, which is why the bed is read from the event below and
    // not looked up there.
    CasualtyMgr::GetInstance().RecycleCasualtyCureEvent(patient);
    const Vec3 floor = Ref(payload.Object<RoleEventBehaviour>(1))->Pos();
    patient.HopTo(floor);
    // Set before the idle animation begins, so that a late jolt or the end of a shake leaves the
    // patient standing.
    isUp = true;
    ai.SetRoleAnimatorState(Ani_Idle);
    AnimationTool::PlayEffect(EffectName::Fx_ZhiLiao, floor, GlowSeconds);
    // The patient stays in this state for the second that the glow lasts and only then chooses
    // what to do next.
    After(GlowSeconds, [this] { ai.ChangeThink(); });
    GameMgr::GetInstance().ThrowMoney(floor, floor, Patient::FeeOf(DepartmentType::Casualty));
}
