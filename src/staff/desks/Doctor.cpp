/*
 * Gives doctors a working state built on the nurse's, with a sitting pose, longer intervals and
 * events of their own, and adds a cure doctor who also performs a cure on request. Both AIs join a
 * thinking, a walking and the same working state into a loop, and differ in the seat they head
 * for. StartCure passes from the character to her AI, which enters the cure state only from work;
 * in the frog's department the end of the animation leads back there.
 */
#include "staff/desks/Doctor.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "core/ResourceMgr.h"
#include "data/GlobalConfig.h"
#include "roles/idle/ShortStates.h"
#include "roles/points/GameSceneEventTarget.h"
#include "staff/dining/Meal.h"

using enum RoleAnimatorState;

void Doctor::RegisterComponent()
{
    Register<DoctorAI>(roleAi);
    Nurse::RegisterComponent();
}

class Doctor_MovingState : public RunTo<SceneEventType::DoctorSit>
{
    using RunTo::RunTo;
};

class Doctor_ThinkState : public ThinkBefore<Doctor_MovingState>
{
    using ThinkBefore::ThinkBefore;
};

void DoctorAI::StateInit()
{
    AddIdleStates();
    AddWorkLoop<Doctor_ThinkState, Doctor_MovingState, Doctor_WorkingState>();
    AddStates<Role_EatState, Role_ScareState>(*this);
}

RoleEventBehaviour* DoctorAI::GetWorkEventBehaviour() const
{
    return GameSceneEventTarget::GetInstance()->GetDepartmentDoctorEvent(Department());
}

// ---- At the desk -------------------------------------------------------------------------------------------------------------

float Doctor_WorkingState::DetectionWorkingIntervalTime() const
{
    return CSUtils::RandomFloat(4, 5.5f);
}

void Doctor_WorkingState::EnterWorking()
{
    Nurse_WorkingState::EnterWorking();
    GameSceneEventTarget::GetInstance()->NoticeRoleQueueInfo(ai.Department()); // the doctor is in
}

void Doctor_WorkingState::PlayWorkAni()
{
    ai.SetRoleAnimatorState(Ani_DefaultSit);
}

// Replaces the nurse's choice by role and does not call it, so a doctor hears only the three
// events below.
void Doctor_WorkingState::RegisterEvent()
{
    Listen(GameEvent::PatientStartTalk, &Doctor_WorkingState::OnPatientStartTalk);
    Listen(GameEvent::PatientStartTalkFinish, &Doctor_WorkingState::OnPatientStartTalkFinish);
    Listen(GameEvent::PatientCureFinish, &Doctor_WorkingState::OnPatientCureFinish);
}

void Doctor_WorkingState::OnPatientStartTalk(const Payload& payload)
{
    // One of three poses is drawn for each talk that is the doctor's own; its end brings back the
    // plain sitting pose.
    if (IsMyTalk(payload))
        ai.SetRoleAnimatorState(CSUtils::RandomArrayItem(std::vector{Ani_DoctorSitTalk, Ani_DoctorSitNote, Ani_DoctorSitDoubt}));
}

void Doctor_WorkingState::OnPatientStartTalkFinish(const Payload& payload)
{
    if (IsMyTalk(payload))
        PlayWorkAni();
}

void Doctor_WorkingState::OnPatientCureFinish(const Payload& payload)
{
    // The effort falls due at the end of a cure, not of a talk.
    if (ai.IsMyDepartment(payload))
        ai.SubtractPhysical(Config::GlobalConfig::getInstace().Rest_enery_cure);
}

// ---- The cure doctor ---------------------------------------------------------------------------------------------------------

void CureDoctor::Init(int id, int configID, DepartmentType departmentType)
{
    Doctor::Init(id, configID, departmentType);
    // Set after the base Init, so that these values have the last word.
    GetNurseData()->SetRoleType(RoleType::CureDoctor); // she has no row in the staff table to say so
    GetNurseData()->SetRoleSex(RoleSex::Woman);
}

void CureDoctor::RegisterComponent()
{
    // Registered ahead of the base call, which registers DoctorAI for the same roleAi; StartCure
    // later asks for a CureDoctorAI.
    Register<CureDoctorAI>(roleAi);
    Doctor::RegisterComponent();
}

void CureDoctor::StartCure()
{
    Get<CureDoctorAI>()->StartCure();
}

class CureDoctor_MovingState : public RunTo<SceneEventType::CureDoctorSit>
{
    using RunTo::RunTo;
};

class CureDoctor_ThinkState : public ThinkBefore<CureDoctor_MovingState>
{
    using ThinkBefore::ThinkBefore;
};

void CureDoctorAI::StateInit()
{
    AddIdleStates();
    AddWorkLoop<CureDoctor_ThinkState, CureDoctor_MovingState, Doctor_WorkingState>();
    AddStates<CureDoctor_CureState, Role_EatState, Role_ScareState>(*this);
}

void CureDoctorAI::StartCure()
{
    // A call while she is not working is dropped, not kept for later.
    if (IsWorking())
        rootState->ChangeState<CureDoctor_CureState>();
}

RoleEventBehaviour* CureDoctorAI::GetWorkEventBehaviour() const
{
    return GameSceneEventTarget::GetInstance()->GetDepartmentCureDoctorEvent(Department());
}

// The hearts rise even if she is called away in the middle of the kiss.
static void SendHeartsToTheFrog()
{
    constexpr float Delay = 0.3f, Seconds = 1;
    const auto show = []
    {
        // Looked up when the timer fires, not when the kiss begins.
        const Ref frog(GameSceneEventTarget::GetInstance()->GetCureEventBehaviour(DepartmentType::Frog));
        const Ref hearts(ResourceMgr::GetInstance().LoadEffect(EffectName::Fx_Love));
        hearts->SetParent(&frog->Object());
        hearts->SetPosition(frog->Pos() + Vec3(0, 1, 0));
        hearts->SetLocalScale(Vec3(1));
        // The timer belongs to the effect itself and gives it back after 1 second, about 1.3
        // seconds after the kiss began.
        Timers::After(Seconds, hearts, [hearts] { ResourceMgr::GetInstance().Recycle(hearts.Get()); });
    };
    // Owned by the process and not by her state, which is what lets it outlast her leaving.
    Timers::After(Delay, Owner::Process(), show);
}

void CureDoctor_CureState::Enter()
{
    StateBase::Enter();
    if (ai.Department() != DepartmentType::Frog)
        return;
    ai.SetRoleAnimatorState(Ani_KISS, Later([this] { ai.ChangeWorking(); }));
    SendHeartsToTheFrog();
}
