/*
 * Plays out one trick of the spy from the draw to its end. Entering the outer state draws a trick
 * by weight and starts the matching step; a step that is done, or finds nothing to do, reports to
 * the AI through AfterTrickyFininsh. Littering and smashing first run to a spot and act there,
 * while persuading wanders until Meet hands over a suitable patient and switches to the talking
 * step. The trash spot and the chat partners are kept in the role data, not in the steps.
 */
#include "visitors/spy/Tricks.h"

#include "core/CSUtils.h"
#include "data/GlobalConfig.h"
#include "engine/time/Tween.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "patients/Patient.h"
#include "roles/RoleMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "staff/scores/TrashMgr.h"
#include "visitors/Visitor.h"

using enum RoleAnimatorState;

// ---- Trash --------------------------------------------------------------------------------------------------------------------

class Spy_TrashState : public SpyState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        // A spot already noted in the role data is used again; if there is none and none is given,
        // the trick ends at once.
        if (!Spot())
            Spot() = GameSceneEventTarget::GetInstance()->GetUseTrash();
        if (!Spot())
            return ai.AfterTrickyFininsh();
        ai.RunTo(*Spot(), Later([this] { Throw(); }));
    }
    // The exchange empties the field while the spot is handed back, so the next Enter has to ask
    // for a new one.
    void Exit() override { TrashMgr::GetInstance().ReleaseSpot(std::exchange(Spot(), nullptr).Get()); }

private:
    Ref<RoleEventBehaviour>& Spot() const { return ai.GetSpy().GetRoleData()->TrashEventBehaviour; }
    void Throw()
    {
        // EvenIfLeft, unlike the Later of the run: once he throws, the trick is closed even if
        // this step was left meanwhile.
        TrashMgr::GetInstance().Litter(ai, EvenIfLeft([this] { ai.AfterTrickyFininsh(); }));
    }
};

// ---- A machine ----------------------------------------------------------------------------------------------------------------

class Spy_DestroyState : public SpyState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        // DoTrickAction can be asked for Destroy directly, without the check in GetRandTrickType,
        // so there may be no working machine to draw.
        const auto drawn = CSUtils::randomArrayItems(DepartmentMgr::GetInstance().GetNoDeviceErrorDepeartmentList(), 1);
        if (drawn.empty())
            return ai.AfterTrickyFininsh();
        const DepartmentType target = drawn.front();
        ai.RunTo(*GameSceneEventTarget::GetInstance()->GetDepartmentFixEventBehaviours(target).at(0),
            Later([this, target] { Smash(target); }));
    }
    void Exit() override { ai.GetSpy().ShowHammer(false); }

private:
    void Smash(DepartmentType target)
    {
        // Takes target by value, as it runs after Smash has returned. The machine breaks when the
        // animation reports back, not when the hammer appears.
        const auto smashed = [this, target]
        {
            DepartmentDataMgr::GetInstance().SetDepartmentDeviceError(target);
            ai.AfterTrickyFininsh();
        };
        ai.GetSpy().ShowHammer(true);
        ai.SetRoleAnimatorState(Ani_Destory, EvenIfLeft(smashed));
    }
};

// ---- A patient ----------------------------------------------------------------------------------------------------------------

// Runs about until he meets one.
class Spy_PersuadeState : public SpyState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        // Waiting a frame before Enter runs again keeps a new run from starting inside the end of
        // the last one.
        ai.RunTo(Visitor::RandomWanderPoint(), Later([this] { NextFrame([this] { Enter(); }); }));
    }
};

// Holds the patient by number and looks him up again after the talk, because he may be gone by
// then.
class Spy_PersuadeChatingState : public SpyState
{
public:
    using RoleState::RoleState;
    int patientID = -1;

    void Enter() override
    {
        constexpr float TalkSeconds = 5;
        Spy& spy = ai.GetSpy();
        RoleBase* const patient = RoleMgr::GetInstance().GetRole(patientID);
        // A patient who cannot be persuaded after all sends the spy back to wandering; the trick
        // goes on.
        if (!patient || !patient->IsCanPersuade())
            return ChangeState<Spy_PersuadeState>();
        patient->ChangePersuade(spy); // first: it ends the small talk that the patient may be in
        patient->GetRoleData()->ChatRole = spy;
        spy.GetRoleData()->ChatRole = patient;
        ai.StopMove();
        spy.TurnToFace(patient->Position());
        Gesture();
        // The number is copied, since Meet may write another one into patientID before the time is
        // up.
        AfterEvenIfLeft(TalkSeconds, [this, id = patientID] { SendHome(id); }); // nobody else lets the patient go
    }

private:
    void Gesture()
    {
        // Idle comes between two gestures so that Ani_Persuade starts afresh each time.
        const auto pause = [this]
        {
            ai.SetRoleAnimatorState(Ani_Idle);
            NextFrame([this] { Gesture(); });
        };
        ai.SetRoleAnimatorState(Ani_Persuade, Later(pause));
    }

    void SendHome(int id)
    {
        ai.GetSpy().GetRoleData()->ChatRole = nullptr;
        auto* const patient = dynamic_cast<Patient*>(RoleMgr::GetInstance().GetRole(id));
        // A patient who is gone or has left the persuaded state is let be, but the spy's own trick
        // ends either way.
        if (patient && patient->GetRoleAI()->IsPersuadeState())
        {
            patient->GetRoleData()->ChatRole = nullptr;
            patient->ExitHospital();
        }
        ai.AfterTrickyFininsh();
    }
};

// ---- Choosing -----------------------------------------------------------------------------------------------------------------

class Spy_ExitTrickState : public ExitStep
{
    using ExitStep::ExitStep;
};

Spy_TrickyState::Spy_TrickyState(SpyAI& ai) : Activity(ai)
{
    AddSteps<Spy_TrashState, Spy_DestroyState, Spy_PersuadeState, Spy_PersuadeChatingState, Spy_ExitTrickState>();
}

void Spy_TrickyState::Enter()
{
    DoTrickAction(GetRandTrickType());
}

void Spy_TrickyState::Exit()
{
    m_spyTrickType = SpyTrickType::UnKnown;
    Activity::Exit();
}

SpyTrickType Spy_TrickyState::GetRandTrickType()
{
    const auto& rules = Config::GlobalConfig::getInstace();
    const int trash = rules.Spy_destroy_trash_weight, talk = rules.Spy_destroy_talk_weight;
    // With no machine left to break, the weight of smashing drops out. Example with weights 20 for
    // trash, 30 for talk and 50 for hit: a roll of 20 litters, 21 to 50 persuades, and 51 or more
    // smashes.
    const int hit = DepartmentMgr::GetInstance().IsAllDepartmentDeviceError() ? 0 : rules.Spy_destroy_hit_weight;
    const int roll = CSUtils::RandomInt(0, trash + talk + hit);
    return roll <= trash ? SpyTrickType::DropTrash : roll <= trash + talk ? SpyTrickType::Persuade : SpyTrickType::Destroy;
}

void Spy_TrickyState::DoTrickAction(SpyTrickType trick)
{
    // Noted before the step starts, as a step may end the trick within its own Enter.
    m_spyTrickType = trick;
    if (trick == SpyTrickType::DropTrash)
        steps.ChangeState<Spy_TrashState>();
    else if (trick == SpyTrickType::Destroy)
        steps.ChangeState<Spy_DestroyState>();
    else
        steps.ChangeState<Spy_PersuadeState>();
}

void Spy_TrickyState::Meet(RoleBase& role)
{
    if (!steps.IsCurrentState<Spy_PersuadeState>() || role.GetRoleType() != RoleType::Patient || !role.IsCanPersuade())
        return;
    // The number must be set before the change of state, because the Enter of the talking step
    // reads it.
    steps.GetState<Spy_PersuadeChatingState>()->patientID = role.GetID();
    steps.ChangeState<Spy_PersuadeChatingState>();
}
