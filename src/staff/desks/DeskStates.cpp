/*
 * Plays a nurse's part at her working place by answering game events. The working state idles,
 * listens for what concerns her role, and now and then looks whether she may leave. A cure or a
 * sale of medicine moves her to the workbench or the shelf state, and these lead back to working
 * unless PayForTask sends her to the lounge. FindMedicineMgr is shared by the nurses and picks the
 * shelf.
 */
#include "staff/desks/DeskStates.h"

#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "data/GlobalConfig.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/PowerUpMgr.h"
#include "roles/RoleAnimator.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "staff/NurseAI.h"
#include "tutorial/GuideMgr.h"

using enum RoleAnimatorState;

namespace
{
bool PayForTask(NurseAI& ai) // true: she is off to the lounge
{
    return ai.SubtractPhysical(Config::GlobalConfig::getInstace().Rest_enery_cure);
}

float FetchSeconds()
{
    constexpr float Usual = 8, Least = 1;
    const PowerUpMgr& bonuses = PowerUpMgr::GetInstance();
    // Bonuses are added, so only negative ones save time: with -2 and -3 she takes 3 seconds; with
    // -4 and -5 the sum is -1 and the floor makes it 1.
    return std::max(bonuses.GetDepartmentPowerUp(DepartmentType::Pharmacy, PowerUpType::AddCureSpeed) + Usual +
                        bonuses.GetDepartmentPowerUp(DepartmentType::Pharmacy, PowerUpType::AddPharmaSpeed),
        Least);
}
} // namespace

// ---- At her place ------------------------------------------------------------------------------------------------------------

void Nurse_WorkingState::Enter()
{
    StateBase::Enter();
    EnterWorking();
    RegisterEvent();
}

float Nurse_WorkingState::DetectionWorkingIntervalTime() const
{
    return CSUtils::RandomFloat(2.5f, 3.5f);
}

void Nurse_WorkingState::EnterWorking()
{
    PlayWorkAni();
    // The interval is drawn once per entry and then kept for all the looks that follow.
    Every(DetectionWorkingIntervalTime(), [this] { GetOffWork(); });
}

void Nurse_WorkingState::PlayWorkAni()
{
    ai.SetRoleAnimatorState(Ani_Idle);
}

void Nurse_WorkingState::GetOffWork()
{
    // She stays while a guide runs or she has a patient; the timer then simply asks again.
    if (!GuideMgr::GetInstance().IsGuide() && !ai.IsHavePatient() && !ai.IsInNewPlayerGuide())
        ai.ChangeThink();
}

void Nurse_WorkingState::RegisterEvent()
{
    switch (ai.GetNurse().GetRoleType())
    {
    case RoleType::Reception:
        Listen(GameEvent::PatientStartReception, &Nurse_WorkingState::OnPatientStartReception);
        Listen(GameEvent::PatientStartReceptionFinish, &Nurse_WorkingState::OnPatientStartReceptionFinish);
        break;
    case RoleType::Nurse:
        Listen(GameEvent::PatientMoveCurePos, &Nurse_WorkingState::OnPatientMoveCurePos);
        break;
    case RoleType::PharmacyNurse:
        Listen(GameEvent::BuyMedicine, &Nurse_WorkingState::OnBuyMedicine);
        break;
    case RoleType::RecoveryNurse:
        Listen(GameEvent::StartRecovery, &Nurse_WorkingState::OnStayBegins);
        Listen(GameEvent::RecoveryFinish, &Nurse_WorkingState::OnStayEnds);
        break;
    case RoleType::WardNurse:
        Listen(GameEvent::StartWard, &Nurse_WorkingState::OnStayBegins);
        Listen(GameEvent::WardFinish, &Nurse_WorkingState::OnStayEnds);
        break;
    default:
        break;
    }
}

bool Nurse_WorkingState::IsAtMyDesk(const Payload& payload) const
{
    // The department alone could match a colleague too, so the payload must also name her.
    return ai.IsMyDepartment(payload) && payload.Object<Nurse>(1) == &ai.GetNurse();
}

void Nurse_WorkingState::OnPatientStartReception(const Payload& payload)
{
    if (IsAtMyDesk(payload))
        ai.SetRoleAnimatorState(Ani_JieDai);
}

void Nurse_WorkingState::OnPatientStartReceptionFinish(const Payload& payload)
{
    if (IsAtMyDesk(payload))
        PlayWorkAni();
}

void Nurse_WorkingState::OnPatientMoveCurePos(const Payload& payload)
{
    if (ai.IsMyDepartment(payload))
        ChangeState<Nurse_WorkbenchState>();
}

void Nurse_WorkingState::OnBuyMedicine(const Payload& payload)
{
    if (ai.IsMySlot(payload))
        ChangeState<Nurse_FindMedicineState>();
}

void Nurse_WorkingState::OnStayBegins(const Payload& payload)
{
    if (ai.IsMySlot(payload))
        ai.SetRoleAnimatorState(Ani_Notebook);
}

void Nurse_WorkingState::OnStayEnds(const Payload& payload)
{
    if (!ai.IsMySlot(payload))
        return;
    const auto standAtEase = [this]
    {
        if (ai.GetNurse().GetAnimator()->GetRoleAnimatorState() == Ani_InPocket) // else the next patient has come
            PlayWorkAni();
    };
    ai.SetRoleAnimatorState(Ani_InPocket, Later(standAtEase));
    // The result can be dropped, for she is already in her working state and need not return to
    // it.
    PayForTask(ai);
}

// ---- During a cure -----------------------------------------------------------------------------------------------------------

void Nurse_WorkbenchState::Enter()
{
    StateBase::Enter();
    Listen(GameEvent::PatientCureFinish, &Nurse_WorkbenchState::OnPatientCureFinish);
    // A cure broken off before PatientCureFinish would leave it set.
    isPlaying = false;
    RoleEventBehaviour* const workbench = ai.DepartmentNursWorkbenchEvent();
    if (!workbench)
        return ai.SetRoleAnimatorState(Ani_Notebook);
    // With no patient in cure any more there is no finish to wait for, so she goes back at once.
    if (!DepartmentMgr::GetInstance().IsHaveCurePatient(ai.Department()))
        return MoveWorkingEventPos();
    ai.WalkTo(workbench, Later(
                             [this]
                             {
                                 isPlaying = true;
                                 PlayWorkbenchAni();
                             }));
}

void Nurse_WorkbenchState::PlayWorkbenchAni()
{
    // Each end of the animation calls in here again, so the loop lasts until isPlaying is cleared.
    if (isPlaying)
        ai.SetRoleAnimatorState(Ani_Operate, Later([this] { PlayWorkbenchAni(); }));
}

void Nurse_WorkbenchState::OnPatientCureFinish(const Payload& payload)
{
    if (!ai.IsMyDepartment(payload))
        return;
    // Cleared first, or the operating animation could start again over what follows.
    isPlaying = false;
    if (ai.DepartmentNursWorkbenchEvent())
        MoveWorkingEventPos();
    else
        ai.SetRoleAnimatorState(Ani_InPocket, Later([this] { ai.ChangeWorking(); }));
}

void Nurse_WorkbenchState::MoveWorkingEventPos()
{
    const auto back = [this]
    {
        // If the task has sent her to the lounge, going back to work would undo that.
        if (!PayForTask(ai))
            ai.ChangeWorking();
    };
    ai.WalkTo(ai.GetWorkEventBehaviour(), Later(back));
}

// ---- In the pharmacy ---------------------------------------------------------------------------------------------------------

void Nurse_FindMedicineState::Enter()
{
    StateBase::Enter();
    isFindFinish = false;
    if (RoleEventBehaviour* const shelf = FindMedicineMgr::GetInstance().GetFindMedicine())
        return ai.WalkTo(shelf, Later([this] { Search(); }));
    Errors::Report("FindMedicine  " + std::to_string(ai.GetNurse().Type()));
    Search(); // below the counter, then
}

void Nurse_FindMedicineState::Search()
{
    const float seconds = FetchSeconds();
    // The timer, not the animation, decides when the search ends; AniTakeCallBack only repeats the
    // reaching until then.
    After(seconds, [this] { FindMedicineBackIdlePos(); });
    AniTakeCallBack();
    RoleTitleMgr::GetInstance().AddCureTime(ai.GetNurse(), seconds);
}

void Nurse_FindMedicineState::AniTakeCallBack()
{
    if (isFindFinish)
        return;
    ai.SetRoleAnimatorState(Ani_Idle);
    NextFrame(
        [this]
        {
            // Asked a second time, as the search may end in the frame between idling and reaching.
            if (!isFindFinish)
                ai.SetRoleAnimatorState(Ani_Take, Later([this] { AniTakeCallBack(); }));
        });
}

void Nurse_FindMedicineState::FindMedicineBackIdlePos()
{
    // Comes before the walk, so that a late callback of the reaching animation does not replace
    // the walking one.
    isFindFinish = true;
    ai.GetNurse().ShowMedicineObj(true);
    const RoleEventBehaviour& counter = *Ref(ai.GetWorkEventBehaviour());
    ai.Move(counter.Pos(), counter.Orientation(), Later([this](bool) { HandOver(); })); // the patient asks only once
    ai.SetRoleAnimatorState(Ani_Move);
    RoleTitleMgr::GetInstance().RemoveTalkEvent(ai.GetNurse());
}

void Nurse_FindMedicineState::HandOver()
{
    ai.SetRoleAnimatorState(Ani_GiveBack, Later([this] { Finish(); }));
    // Sent as the gesture starts; the medicine leaves her hand only at its end, in Finish.
    Send<GameEvent::GiveMedicine>(ai.GetNurse().Type());
}

void Nurse_FindMedicineState::Finish()
{
    ai.GetNurse().ShowMedicineObj(false);
    if (!PayForTask(ai))
        ai.ChangeWorking();
}

void Nurse_FindMedicineState::Exit()
{
    StateBase::Exit();
    // Needed when she is called away in mid-search or with the medicine in hand, before the usual
    // steps have tidied up.
    ai.GetNurse().ShowMedicineObj(false);
    RoleTitleMgr::GetInstance().RemoveTalkEvent(ai.GetNurse());
}

RoleEventBehaviour* FindMedicineMgr::GetFindMedicine()
{
    RoleEventBehaviour* shelf = nullptr;
    // One round at most, beginning where the last call stopped. With three shelves, index 1 and
    // shelf 1 in use, a usable shelf 2 is returned and index becomes 0. If none is usable, 1, 2
    // and 0 are looked at, the last of them is returned, and index is 1 again. Without shelves the
    // loop does not run, which also avoids a modulo by zero.
    for (size_t looks = 0; looks < findMedicineBehaviours.size(); ++looks)
    {
        shelf = findMedicineBehaviours[index].Get();
        index = (index + 1) % findMedicineBehaviours.size();
        if (shelf && shelf->IsCanUseEvent())
            break;
    }
    return shelf;
}
