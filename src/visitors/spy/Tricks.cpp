#include "visitors/spy/Tricks.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "data/GlobalConfig.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "patients/Patient.h"
#include "roles/RoleMgr.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "staff/scores/TrashMgr.h"
#include "visitors/Visitor.h"

using enum RoleAnimatorState;

// Between two tricks.
class Spy_ExitTrickState : public StateBase
{
};

// ---- Trash --------------------------------------------------------------------------------------------------------------------

class Spy_TrashState : public SpyState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        if (!Spot())
            Spot() = GameSceneEventTarget::GetInstance()->GetUseTrash();
        if (!Spot())
            return ai.AfterTrickyFininsh();
        ai.RunTo(*Spot(), Later([this] { Throw(); }));
    }
    void Exit() override { TrashMgr::GetInstance().ReleaseSpot(std::exchange(Spot(), nullptr).Get()); }

private:
    Ref<RoleEventBehaviour>& Spot() const { return ai.GetSpy().GetRoleData()->TrashEventBehaviour; }
    void Throw()
    {
        const Ref<TrashItem> trash = TrashMgr::GetInstance().DropTrash(&ai.GetSpy(), *std::exchange(Spot(), nullptr));
        const auto thrown = [this, trash]
        {
            ai.AfterTrickyFininsh();
            if (!trash)
                return;
            Send<GameEvent::DropTrash>(trash.Get());
            RoleTitleMgr::GetInstance().AddCleanTrashClick(trash->Object());
        };
        ai.SetRoleAnimatorState(Ani_ThrowCoke, EvenIfLeft(thrown));
    }
};

// ---- A machine ----------------------------------------------------------------------------------------------------------------

class Spy_DestroyState : public SpyState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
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
        ai.RunTo(Visitor::RandomWanderPoint(), Later([this] { NextFrame([this] { Enter(); }); }));
    }
};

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
        if (!patient || !patient->IsCanPersuade())
            return ChangeState<Spy_PersuadeState>();
        patient->ChangePersuade(spy); // first: it ends the small talk that the patient may be in
        patient->GetRoleData()->ChatRole = spy;
        spy.GetRoleData()->ChatRole = patient;
        ai.StopMove();
        spy.Object().SetWorldTurn(spy.TurnTowards(patient->Position()));
        Gesture();
        AfterEvenIfLeft(TalkSeconds, [this, id = patientID] { SendHome(id); }); // nobody else lets the patient go
    }

private:
    void Gesture()
    {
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
        if (patient && patient->GetRoleAI()->IsPersuadeState())
        {
            patient->GetRoleData()->ChatRole = nullptr;
            patient->ExitHospital();
        }
        ai.AfterTrickyFininsh();
    }
};

// ---- Choosing -----------------------------------------------------------------------------------------------------------------

Spy_TrickyState::Spy_TrickyState(SpyAI& ai) : RoleState(ai)
{
    rootTrickState.LifetimeObject = ai.Object();
    rootTrickState.AddState<Spy_TrashState>(ai).AddState<Spy_DestroyState>(ai).AddState<Spy_ExitTrickState>();
    rootTrickState.AddState<Spy_PersuadeState>(ai).AddState<Spy_PersuadeChatingState>(ai);
}

void Spy_TrickyState::Enter()
{
    DoTrickAction(GetRandTrickType());
}

void Spy_TrickyState::Exit()
{
    m_spyTrickType = SpyTrickType::UnKnown;
    rootTrickState.ChangeState<Spy_ExitTrickState>();
}

SpyTrickType Spy_TrickyState::GetRandTrickType()
{
    const auto& rules = Config::GlobalConfig::getInstace();
    const int trash = rules.Spy_destroy_trash_weight, talk = rules.Spy_destroy_talk_weight;
    const int hit = DepartmentMgr::GetInstance().IsAllDepartmentDeviceError() ? 0 : rules.Spy_destroy_hit_weight;
    const int roll = CSUtils::RandomInt(0, trash + talk + hit);
    return roll <= trash ? SpyTrickType::DropTrash : roll <= trash + talk ? SpyTrickType::Persuade : SpyTrickType::Destroy;
}

void Spy_TrickyState::DoTrickAction(SpyTrickType trick)
{
    m_spyTrickType = trick;
    if (trick == SpyTrickType::DropTrash)
        rootTrickState.ChangeState<Spy_TrashState>();
    else if (trick == SpyTrickType::Destroy)
        rootTrickState.ChangeState<Spy_DestroyState>();
    else
        rootTrickState.ChangeState<Spy_PersuadeState>();
}

void Spy_TrickyState::Meet(RoleBase& role)
{
    if (!rootTrickState.IsCurrentState<Spy_PersuadeState>() || role.GetRoleType() != RoleType::Patient || !role.IsCanPersuade())
        return;
    rootTrickState.GetState<Spy_PersuadeChatingState>()->patientID = role.GetID();
    rootTrickState.ChangeState<Spy_PersuadeChatingState>();
}
