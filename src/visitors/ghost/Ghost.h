// Rises where somebody died, floats through walls and frightens people, until a cleaner's vacuum has it at the fourth try.
#pragma once

#include "engine/time/Tween.h"
#include "roles/RoleAnimator.h"
#include "roles/RoleBase.h"
#include "roles/RoleNavMeshAgent.h"

struct Look;

class GhostData : public RoleData
{
public:
    static constexpr float DefaultSpeed = 0.05f, AddSpeed = 0.3f; // units a frame: roaming, fleeing

    void Init(int configID, RoleBase& role) override;
    // Escapes that it has left. The fewer, the nearer it lets a vacuum come.
    int FlightCount() const { return isDazed ? 1 : flightCount; }
    void SetFlightCount(int count);
    void SetClickGhostFlightCount(); // dazed it has one, and that is its last
    void ResetClickGhostFlightCount();

    double LastScaryRole = 0; // game time
    float Speed = DefaultSpeed;

private:
    void SetCatchRadius(int escapes);

    int flightCount = 0;
    bool isDazed = false;
};

// The values of its "Action".
namespace GhostAnimatorType
{
enum : int
{
    AIdle,
    Move,
    Scare,
    Laugh,
    Run,
    Die,
    Beaten,
    Faint,
    Awake
};
}

class GhostAnimator : public RoleAnimator
{
public:
    void SetStage(RoleAnimatorState state, Callback<> onDone = {}) override;
};

// Straight lines, and no body.
class GhostNavMeshAgent : public RoleNavMeshAgent
{
public:
    void Init() override;
    void Move(Vec3 pos, Vec3, Callback<bool> finish, bool, float, float) override;
    void StopMove() override;

    Ref<Collider> GhostSphereCollider; // in which a vacuum reaches it

private:
    void Fly();
    bool MoveingFinish() const;

    Vec3 currentTargetPos{0};
    Callback<bool> moveFinish;
    Subscription flight;
    Tween turn;
};

class Ghost : public RoleBase
{
public:
    void Init(int roleID, int configID) override;
    void RegisterComponent() override;
    void Recycle() override;

    void ShowDizzyEffect();
    void HideDizzyEffect();
    void SetFlashing(); // for some seconds, in which no tap counts
    bool IsFlashing() const { return flashing.IsRunning(); }
    void ResetFlash();

    GhostData& GetGhostData() const { return static_cast<GhostData&>(*roleData); }
    GhostNavMeshAgent& GetGhostNavMeshAgent() const { return static_cast<GhostNavMeshAgent&>(*roleNavMeshAgent); }

private:
    void SetLook(std::shared_ptr<const Look> look);

    Ref<SceneObject> dizzyEffect;
    Tween flashing;
};
