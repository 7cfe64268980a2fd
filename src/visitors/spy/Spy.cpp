/*
 * Drives the spy through sneaking, stops, tricks, blows and departure, each as a state of SpyAI.
 * The stops, tricks and blows are counted on SpyAI, because they must outlast the single state.
 * Enough stops lead to a trick, enough tricks to leaving, and enough blows to death, after which a
 * ghost is created. Leaving and dying both end in the recycle state, which starts the cool-down
 * for the next spy.
 */
#include "visitors/spy/Spy.h"

#include "core/AnimationTools.h"
#include "core/CSUtils.h"
#include "core/ResourceMgr.h"
#include "core/SoundMgr.h"
#include "data/GlobalConfig.h"
#include "data/PatientConfig.h"
#include "engine/ui/Widgets.h"
#include "hospital/GameMgr.h"
#include "roles/RoleMgr.h"
#include "roles/RoleNavMeshAgent.h"
#include "roles/overhead/RoleTitleMgr.h"
#include "roles/points/GameSceneEventTarget.h"
#include "visitors/Visitor.h"
#include "visitors/spy/SpyMgr.h"
#include "visitors/spy/Tricks.h"

using enum RoleAnimatorState;

// ---- Sneaking about -----------------------------------------------------------------------------------------------------------

class Spy_WanderState : public SpyState
{
public:
    using RoleState::RoleState;
    void Enter() override;
    void Exit() override { ai.StopMove(); }
};

class Spy_ObserveState : public SpyState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        ++ai.m_observeCount;
        // Draws from 51 to 100 look round, the rest use the phone, which is shown only for that
        // clip and hidden on exit.
        const bool looksRound = CSUtils::RandomInt(0, 100) > 50;
        ai.SetRoleAnimatorState(looksRound ? Ani_Observe : Ani_Phone, Later([this] { GoOn(); }));
        ai.GetSpy().ShowPhone(!looksRound);
    }
    void Exit() override { ai.GetSpy().ShowPhone(false); }

private:
    void GoOn()
    {
        constexpr int StopsBeforeATrick = 2;
        // The first stop makes the count 1 and sends him on; the second makes it 2, clears it and
        // starts a trick.
        if (ai.m_observeCount < StopsBeforeATrick)
            return ChangeState<Spy_WanderState>();
        ai.m_observeCount = 0;
        ChangeState<Spy_TrickyState>();
    }
};

// Sneaks to a random point and then observes. The arrival flag is ignored, so a sneak that ends
// short of its point counts as a stop too.
void Spy_WanderState::Enter()
{
    constexpr float LongestSneak = 5; // seconds
    const RoleEventBehaviour& point = Visitor::RandomWanderPoint();
    ai.SetNormalSpeed();
    ai.Move(point.Pos(), point.Orientation(), Later([this](bool) { NextFrame([this] { ChangeState<Spy_ObserveState>(); }); }));
    ai.SetRoleAnimatorState(Ani_Move);
    // Keeps a far or blocked point from holding him longer than this.
    After(LongestSneak, [this] { ai.StopMove(); });
}

class Spy_ThinkState : public SpyState
{
public:
    using RoleState::RoleState;
    void Enter() override;
};

// ---- Leaving ------------------------------------------------------------------------------------------------------------------

class Spy_RecycleState : public SpyState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        NextFrame(
            [this]
            {
                ai.Recycle();
                // The cool-down runs from when he has gone, not from when he came, whether he left
                // or died.
                SpyMgr::GetInstance().SetLastSpyTime();
            });
    }
};

// Taps are ignored from here on, so the bar for his remaining blows is of no more use.
class Spy_LeavingState : public SpyState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        ai.SetHpBarVisible(false);
        ai.RunTo(*GameSceneEventTarget::GetInstance()->GetRandomSceneEventPos(SceneEventType::recycle, nullptr, true),
            Later([this] { NextFrame([this] { ChangeState<Spy_RecycleState>(); }); }));
    }
};

void Spy_ThinkState::Enter()
{
    // His last trick may have ended under the hammer.
    NextFrame([this] { ai.IsOverMaxTrickyCount() ? ChangeState<Spy_LeavingState>() : ChangeState<Spy_WanderState>(); });
}

// ---- Under the hammer ---------------------------------------------------------------------------------------------------------

class Spy_ClickRoleState : public SpyState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        // A tap costs him his progress: he needs two full stops again before his next trick.
        ai.m_observeCount = 0;
        ai.StopMove();
        GameMgr::GetInstance().ShowHammer(ai.GetSpy().Position(), {}, Later([this] { TakeBlow(); }));
    }

private:
    void TakeBlow();
};

class Spy_ClickRoleRunState : public SpyState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        ai.RunTo(Visitor::RandomWanderPoint(), Later([this] { NextFrame([this] { ai.ChangeThink(); }); }));
        // Must follow RunTo, which sets three times his speed; this raises it to six, 1.56 instead
        // of 0.78 at the default of 0.26. The next line likewise replaces the stooped run that
        // RunTo has started.
        ai.SetClickRunSpeed();
        ai.GetSpy().GetAnimator()->SetInteger(RoleAnimatorType::Run);
    }
};

class Spy_ClickRoleDieState : public SpyState
{
public:
    using RoleState::RoleState;
    void Enter() override
    {
        SoundMgr::Play(SoundName::death_man);
        // The place is taken now, so the ghost rises where he stood when he began to die.
        ai.SetRoleAnimatorState(Ani_Die, Later([this, place = ai.GetSpy().Position()] { RiseAsGhost(place); }));
    }

private:
    void RiseAsGhost(Vec3 place)
    {
        AnimationTool::PlayEffect(EffectName::Fx_Die, ai.GetSpy().Position(), 1);
        RoleMgr::GetInstance().CreateGhost(place);
        // The bar is given back before the recycle state takes him away.
        RoleTitleMgr::GetInstance().RecycleSpyHpBar(ai.GetSpy());
        ChangeState<Spy_RecycleState>();
    }
};

// The choice is made when the beaten clip ends, by which time this blow has been counted: blows
// one and two make him run, the third kills him.
void Spy_ClickRoleState::TakeBlow()
{
    const auto react = [this]
    { ai.m_clickCount >= SpyAI::BlowsToKill ? ChangeState<Spy_ClickRoleDieState>() : ChangeState<Spy_ClickRoleRunState>(); };
    ai.SetRoleAnimatorState(Ani_Beaten, Later(react));
    ++ai.m_clickCount;
    ai.UpdateHpBar();
}

// ---- What happens to him ------------------------------------------------------------------------------------------------------

void SpyAI::Init(RoleBase& role)
{
    RoleAI::Init(role);
    AddStates<Spy_WanderState, Spy_ObserveState, Spy_ThinkState, Spy_TrickyState, Spy_LeavingState, Spy_RecycleState,
        Spy_ClickRoleState, Spy_ClickRoleRunState, Spy_ClickRoleDieState>(*this);
    // Cleared at each Init, so that a spy set up again doesn't inherit old blows or tricks.
    m_clickCount = m_observeCount = m_trickyCount = 0;
    Visitor::AddSense(role, "PersuadeRoleCollider", 0.5f,
        [this](RoleBase& other)
        {
            // The sphere stays in place all the time, but whom he meets matters only while he
            // persuades.
            if (IsTrickyPersuadeState())
                rootState->GetState<Spy_TrickyState>()->Meet(other);
        });
}

void SpyAI::StartAI()
{
    Timers::NextFrame(m_role->Life(), [this] { StartSpyAI(); });
}

void SpyAI::StartSpyAI()
{
    // Comes before the first state, whose Enter already moves him.
    m_role->GetNavMeshAgent()->SetRoleNavMeshAgent();
    rootState->ChangeState<Spy_WanderState>();
}

// Tappable only while sneaking, stopping, thinking or at a trick. A blow, the run after it and the
// dying shut out further taps, so each blow is played to its end.
void SpyAI::ClickRole()
{
    if (IsIn<Spy_WanderState, Spy_ObserveState, Spy_ThinkState, Spy_TrickyState>())
        rootState->ChangeState<Spy_ClickRoleState>();
}

void SpyAI::AfterTrickyFininsh()
{
    // Counted even if he has been tapped meanwhile, so that thinking can send him away once he has
    // recovered. With a limit of 8, the eighth trick is his last.
    ++m_trickyCount;
    if (IsIn<Spy_ClickRoleState, Spy_ClickRoleDieState, Spy_RecycleState>()) // no trick undoes a blow
        return;
    IsOverMaxTrickyCount() ? rootState->ChangeState<Spy_LeavingState>() : ChangeUnlessIn<Spy_WanderState>();
}

bool SpyAI::IsLeavingState() const
{
    return IsIn<Spy_LeavingState>();
}

bool SpyAI::IsOverMaxTrickyCount() const
{
    return m_trickyCount >= Config::GlobalConfig::getInstace().Spy_destroy_limit;
}

bool SpyAI::IsTrickyPersuadeState() const
{
    // The state is checked first, because the trick type tells nothing about him once he is out of
    // that state.
    return IsIn<Spy_TrickyState>() && rootState->GetState<Spy_TrickyState>()->GetTrickyType() == SpyTrickType::Persuade;
}

void SpyAI::ChangeThink()
{
    rootState->ChangeState<Spy_ThinkState>();
}

bool SpyAI::IsThinkState() const
{
    return IsIn<Spy_ThinkState>();
}

void SpyAI::SetSpeed(float times)
{
    m_role->GetNavMeshAgent()->SetSpeed(times * Get<SpyData>()->Speed);
}

// Sets the trick pace itself, so a caller who wants another must set it afterwards.
void SpyAI::RunTo(RoleEventBehaviour& point, Callback<> arrived)
{
    WalkTo(point, std::move(arrived), Ani_Run);
    SetTrickykRunSpeed();
}

void SpyAI::UpdateHpBar()
{
    if (const SceneObject* const bar = RoleTitleMgr::GetInstance().GetSpyHpBar(*m_role))
        bar->GetBelow<Slider>()->SetValue(float(BlowsToKill - m_clickCount));
}

void SpyAI::SetHpBarVisible(bool visible)
{
    if (SceneObject* const bar = RoleTitleMgr::GetInstance().GetSpyHpBar(*m_role))
        bar->SetActive(visible);
}

// ---- What he is made of -------------------------------------------------------------------------------------------------------

void Spy::Init(int roleID, int configID)
{
    RoleBase::Init(roleID, configID);
    ShowHammer(false);
    Visitor::AddTapShape(*this);
}

void Spy::RegisterComponent()
{
    Register<SpyAnimator>(roleAnimator);
    Register<SpyAI>(roleAi);
    Register<SpyData>(roleData);
    RoleBase::RegisterComponent();
}

void Spy::ShowHammer(bool show)
{
    if (SceneObject* const hammer = HammerObj())
        hammer->SetActive(show);
}

void SpyData::Init(int configID, RoleBase& role)
{
    RoleData::Init(configID, role);
    // An id without a row leaves the speed as it is.
    if (const Config::PatientCell* const row = Config::PatientConfig::getInstace().getCell(configID))
        Speed = row->speed;
    roleType = RoleType::Spy;
}

void SpyAnimator::SetStage(RoleAnimatorState state, Callback<> onDone)
{
    using namespace RoleAnimatorType;
    constexpr OwnClip clips[] = {{Ani_Move, TeGong_Walk}, {Ani_Run, TeGong_Run}, {Ani_Die, Die}, {Ani_Phone, TeGong_DaDianHua},
        {Ani_Observe, TeGong_GuanCha}, {Ani_Destory, TeGong_QiaoDa}, {Ani_Persuade, TeGong_QuanShuo},
        {Ani_Beaten, TeGong_Shouji}};
    // States without a clip of his own fall back on the common ones.
    if (!PlayOwn(clips, state, onDone))
        RoleAnimator::SetStage(state, std::move(onDone));
}
