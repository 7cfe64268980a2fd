// Walks a character to where it is sent, one walk at a time, and says when it is there.
#pragma once

#include "core/FSMState.h"
#include "engine/navigation/Navigation.h"

class Collider;

class RoleNavMeshAgent : public Component
{
public:
    virtual void Init();
    virtual void DefaultSpeedMaking();  // walking
    virtual void SetRoleNavMeshAgent(); // on foot, at walking speed, switched on
    virtual void SetAreaMask();
    virtual void StateInit();
    // Never over inside the call. Tells true when it has arrived and turned; when stopped, whether it was there. The walk before
    // is dropped without a word. An arriveDistance of 6 means passing through: it tells, and drives on.
    virtual void Move(Vec3 pos, Vec3 orientation, Callback<bool> finish, bool isTurn, float arriveDistance, float distanceFinish);
    virtual void StopMove();
    virtual void SetRoleController(); // the body of somebody on foot

    void SpeedUpMaking(); // running
    void SetSpeed(float speed) { navMeshAgent->speed = speed; }
    void SetNoMoveParking();
    void CopyRoleNavMeshAgent(const RoleNavMeshAgent& other) { navMeshAgent->areaMask = other.navMeshAgent->areaMask; }
    bool IsCanMovePos(Vec3 pos) const;
    bool IsOnItsWay() const; // sent somewhere, and not there
    Vec3 Goal() const;       // where it stands, or will when it has arrived
    void SetNavMeshAgentEnabled(bool flag) { navMeshAgent->SetEnabled(flag); }
    void Recycle(); // switched off, and its walk is forgotten
    float GetRoleHeight() const { return navMeshAgent->height; }
    NavAgent& Agent() const { return *navMeshAgent; }
    Collider& CharacterController() const { return *characterController; }

protected:
    void SetPace(float speed, float acceleration);

    Collider* characterController = nullptr;
    NavAgent* navMeshAgent = nullptr;

private:
    std::unique_ptr<FSMState> rootState; // stays with the object through all its lives
};
