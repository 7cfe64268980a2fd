/*
 * Builds a wrongly parked car and handles the player's tap on it. Its data lays down a route of
 * parking place, exit and recycling point, which the car states drive along. Once parked, the car
 * gets a button; tapping that or the car itself leads to ClickCar, which pays the fine, plays its
 * effects and sends the car off a second later. The isFined flag keeps the two ways of tapping
 * from paying twice.
 */
#include "patients/cars/AwardCar.h"

#include "core/AnimationTools.h"
#include "core/CSUtils.h"
#include "core/GameEvent.h"
#include "core/LanguageMgr.h"
#include "core/MoneyData.h"
#include "core/ResourceMgr.h"
#include "core/SoundMgr.h"
#include "data/GlobalConfig.h"
#include "hospital/GameMgr.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/player/PlayerMgr.h"
#include "patients/PatientNavMeshAgent.h"
#include "patients/cars/CarStates.h"
#include "patients/cars/CarWheelCtrl.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "tutorial/GuideMgr.h"
#include "ui/PromptText.h"

void AwardCarAI::Init(RoleBase& role)
{
    RoleAI::Init(role);
    // Reset here as well, so that an AI that is initialised again can be fined again.
    isFined = false;
    GetOrAdd<CarWheelCtrl>();
    AddStates<Car_MovingState, Car_ExitParkingState, Car_RecycleState>(*this);
    rootState->AddState<Car_WaitClickState>(*this, Owned(role.Life(), [this] { ClickCar(); }));
}

void AwardCarAI::StartAI()
{
    // Waits a frame, by which time AwardCar::StartAI has also given the agent its car settings.
    Timers::NextFrame(m_role->Life(), [this] { StartPatientAI(); });
    SetRoleAnimatorState(RoleAnimatorState::Ani_Idle);
}

void AwardCarAI::StartPatientAI()
{
    rootState->GetState<Car_MovingState>()->DriveTo(m_role->GetRoleData()->GetCurrent());
}

// A tap on the body counts as a tap on the button while that button exists and no tutorial runs.
// Before parking and after the fine the car just bounces and hoots.
void AwardCarAI::ClickRole()
{
    // From its button's coming to its going: a button that came after the fine would hang there for good.
    if (!GuideMgr::GetInstance().IsGuide() && RoleTitleMgr::GetInstance().GetClickAwardCar(Object()))
        ClickCar();
    else
        Get<CarWheelCtrl>()->Click();
}

void AwardCarAI::ClickCar()
{
    // Reads the old value and sets the flag in one step, so a second tap returns before any money
    // is added.
    if (std::exchange(isFined, true))
        return;
    RoleTitleMgr::GetInstance().RemoveClickAwardCarList(Object());
    const int average = DepartmentMgr::GetInstance().GetAllUnlockDepartsAverageCurePayMoney();
    // Rounded down and held within int: a factor of 1.5 and an average of 25 give 37. The detour
    // through 64 bits keeps a large product from overflowing before it is limited.
    const int fine = CSUtils::Saturated(int64_t(Config::GlobalConfig::getInstace().Car_money * float(average)));
    PlayerMgr::GetInstance().AddGold(fine);
    SetRoleAnimatorState(RoleAnimatorState::Ani_CLickCar);
    SoundMgr::Play(SoundName::car);
    PromptText::CreatePromptText(
        FormatText(LanguageMgr::GetInstance().GetLanguageText("h_tip22"), {MoneyData(fine).GetUnitFormat()}));
    Timers::After(0.3f, m_role->Life(),
        [this]
        { AnimationTool::PlayEffect(EffectName::Fx_MoneyPickup, m_role->Position(), 1, &GameMgr::GetInstance().MoneyParent()); });
    // Leaves the click animation a second to play before the car backs out. Like the effect above,
    // it is bound to the role's life, so it does not fire for a car that is gone.
    Timers::After(1, m_role->Life(),
        [this]
        {
            SetRoleAnimatorState(RoleAnimatorState::Ani_Idle);
            rootState->ChangeState<Car_ExitParkingState>();
        });
    Send<GameEvent::GetClickCarAward>(static_cast<AwardCar*>(m_role));
}

// ---- What it is made of -------------------------------------------------------------------------------------------------------

void AwardCar::Init(int roleID, int configID)
{
    RoleBase::Init(roleID, configID);
    Object().SetLocalScale(Vec3(1));
}

void AwardCar::RegisterComponent()
{
    Register<AwardCarAI>(roleAi);
    Register<AwardCarData>(roleData);
    Register<PatientNavMeshAgent>(roleNavMeshAgent);
    Register<AwardCarAnimator>(roleAnimator);
}

void AwardCar::StartAI()
{
    RoleBase::StartAI();
    Get<PatientNavMeshAgent>()->SetCarInfo();
}

void AwardCarData::Init(int configID, RoleBase& role)
{
    RoleData::Init(configID, role);
    roleType = RoleType::AwardCar;
    GameSceneEventTarget& points = *GameSceneEventTarget::GetInstance();
    // The order is the route, since GetNext moves through this list. The parking place is taken in
    // this role's name and given back by Car_ExitParkingState.
    RoleEventBehaviourList = {points.GetUseParking(&role), points.GetRandomSceneEventPos(SceneEventType::carExit),
        points.GetRandomSceneEventPos(SceneEventType::carRecycle)};
}

void AwardCarAnimator::SetStage(RoleAnimatorState state, Callback<> onDone)
{
    constexpr OwnClip clips[] = {{RoleAnimatorState::Ani_Idle, 0}, {RoleAnimatorState::Ani_CLickCar, 1}};
    PlayOwn(clips, state, onDone);
    // Recorded even when the state has no clip in the table above.
    roleAnimatorState = state;
}
