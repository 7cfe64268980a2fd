/*
 * Builds the ghost and gives it its data, clips and flight. Data and movement meet in one
 * collider: GhostData sizes it by the escapes left, and GhostAI hears through it of a vacuum.
 * Movement skips the navigation agent and shifts the object straight towards its target, reading
 * the speed anew at each step. Init needs that collider to exist before it sets the escapes, and
 * Recycle ends flash, stars and flight before the base takes over.
 */
#include "visitors/ghost/Ghost.h"

#include "core/GameDefine.h"
#include "core/ResourceMgr.h"
#include "data/GlobalConfig.h"
#include "engine/animation/Model.h"
#include "engine/physics/Physics.h"
#include "visitors/Visitor.h"
#include "visitors/ghost/GhostAI.h"

namespace
{
constexpr float FullSize = 9;
constexpr int Escapes = 3;
constexpr float FlashSeconds = 0.1f; // to black, and as long back
} // namespace

// Grows from almost nothing to full size in half a second. The escapes come after RoleBase::Init,
// because setting them resizes the collider that GhostAI::Init makes.
void Ghost::Init(int roleID, int configID)
{
    RoleBase::Init(roleID, configID);
    SceneObject& object = Object();
    object.SetLocalScale(Vec3(0.01f));
    Tweens::ScaleTo(object, Vec3(FullSize), 0.5f);
    ResetFlash();
    object.SetLayer(Layers::Named("Ghost"), true); // a finger passes through its wide spheres, and finds its body
    Visitor::AddTapShape(*this);
    GetGhostData().SetFlightCount(Escapes);
}

void Ghost::RegisterComponent()
{
    Register<GhostAnimator>(roleAnimator);
    Register<GhostNavMeshAgent>(roleNavMeshAgent);
    Register<GhostAI>(roleAi);
    Register<GhostData>(roleData);
}

void Ghost::Recycle()
{
    ResetFlash();
    HideDizzyEffect();
    roleNavMeshAgent->StopMove();
    RoleBase::Recycle();
}

// The effect is loaded at the first faint and kept; later calls just switch it on again.
void Ghost::ShowDizzyEffect()
{
    if (!dizzyEffect)
    {
        dizzyEffect = ResourceMgr::GetInstance().LoadEffect(EffectName::Fx_XuanYun);
        dizzyEffect->SetParent(&Object());
        dizzyEffect->SetLocalPosition({0, 0.238f, 0});
        dizzyEffect->SetLocalScale(Vec3(1));
    }
    dizzyEffect->SetActive(true);
}

void Ghost::HideDizzyEffect()
{
    if (dizzyEffect)
        dizzyEffect->SetActive(false);
}

// The tween alters the alpha of the very look that the body wears, so the look is set once. An
// invulnerable time of 2 seconds gives 20 passes of 0.1; rounding keeps a float error from losing
// one.
void Ghost::SetFlashing()
{
    if (IsFlashing())
        return;
    const auto black = std::make_shared<Look>(Look{.name = "flash", .colour = {0, 0, 0, 0}});
    SetLook(black);
    const float seconds = float(Config::GlobalConfig::getInstace().Ghost_inv_time);
    flashing = Tweens::Value(this, 0, 1, FlashSeconds, [black](float share) { black->colour.a = share; })
                   .SetEase(Ease::Linear)
                   .SetLoops(int(std::lround(seconds / FlashSeconds)), Tween::Loop::ThereAndBack)
                   .OnComplete([this] { SetLook(nullptr); });
}

// Taking the look off by hand keeps a flash that is cut short from leaving the ghost darkened.
void Ghost::ResetFlash()
{
    flashing.Stop();
    SetLook(nullptr);
}

void Ghost::SetLook(std::shared_ptr<const Look> look)
{
    if (Model* const body = Object().GetBelow<Model>())
        body->SetLook(std::move(look));
}

// ---- Escapes ------------------------------------------------------------------------------------------------------------------

void GhostData::Init(int configID, RoleBase& role)
{
    RoleData::Init(configID, role);
    roleType = RoleType::Ghost;
    Speed = DefaultSpeed;
    // Far enough in the past that a new ghost need not wait out the scare cool-down, as long as
    // that is under 99 seconds.
    LastScaryRole = -99;
    isDazed = false;
}

void GhostData::SetFlightCount(int count)
{
    flightCount = count;
    SetCatchRadius(count);
}

void GhostData::SetClickGhostFlightCount()
{
    isDazed = true;
    SetCatchRadius(1);
}

// Restores the radius of the true count, but only after a daze. If a vacuum came meanwhile, that
// count is already 0.
void GhostData::ResetClickGhostFlightCount()
{
    if (std::exchange(isDazed, false))
        SetCatchRadius(flightCount);
}

// Three escapes give 0.8, two 0.6, one 0.4 and none 0.2.
void GhostData::SetCatchRadius(int escapes)
{
    Get<GhostNavMeshAgent>()->GhostSphereCollider->radius = float(escapes) * 0.2f + 0.2f;
}

// ---- Clips --------------------------------------------------------------------------------------------------------------------

void GhostAnimator::SetStage(RoleAnimatorState state, Callback<> onDone)
{
    using enum RoleAnimatorState;
    using namespace GhostAnimatorType;
    constexpr OwnClip clips[] = {{Ani_Idle, AIdle}, {Ani_Move, Move}, {Ani_Terrify, Scare}, {Ani_Risus, Laugh}, {Ani_Run, Run},
        {Ani_Die, Die}, {Ani_Beaten, Beaten}, {Ani_Faint, Faint}, {Ani_Awake, Awake}};
    PlayOwn(clips, state, onDone);
    roleAnimatorState = state;
}

// ---- Flying -------------------------------------------------------------------------------------------------------------------

void GhostNavMeshAgent::Init()
{
    navMeshAgent = &GetOrAdd<NavAgent>();
    // Left on, the agent would hold the ghost to the walkable ground.
    navMeshAgent->SetEnabled(false);
}

// A new move replaces the old one without calling its finish callback.
void GhostNavMeshAgent::Move(Vec3 pos, Vec3, Callback<bool> finish, bool, float, float)
{
    Ghost& ghost = *Get<Ghost>();
    currentTargetPos = pos;
    moveFinish = std::move(finish);
    turn.Stop();
    turn = ghost.TurnToFace(pos, 0.4f);
    flight.Cancel();
    flight = Timers::Late(0, ghost.Life(), [this] { Fly(); });
}

void GhostNavMeshAgent::Fly()
{
    if (MoveingFinish())
        return StopMove();
    const Vec3 way = currentTargetPos - Object().Position();
    // The share is capped at 1 so that it can't overshoot: 0.2 away at speed 0.3 would be 1.5, and
    // lands on the target instead. The arrival check above keeps the length from being zero.
    Object().SetPosition(Object().Position() + way * std::min(Get<GhostData>()->Speed / glm::length(way), 1.f));
}

void GhostNavMeshAgent::StopMove()
{
    flight.Cancel();
    turn.Stop();
    // The callback is taken out before it is called, so a new Move started inside it keeps its
    // own. It hears true only if the ghost has arrived.
    std::exchange(moveFinish, {})(MoveingFinish());
}

bool GhostNavMeshAgent::MoveingFinish() const
{
    return FlatDistance(currentTargetPos, Object().Position()) <= GameDefine::ArriveDistance;
}
