// The competition's spy: sneaks about and plays a trick at every second stop, until he has played eight or was hit three times.
#pragma once

#include "roles/RoleAI.h"
#include "roles/RoleAnimator.h"

class SpyData : public RoleData
{
public:
    void Init(int configID, RoleBase& role) override;
    float Speed = 0.26f; // when he sneaks
};

class SpyAnimator : public RoleAnimator
{
public:
    void SetStage(RoleAnimatorState state, Callback<> onDone = {}) override;
};

class Spy : public RoleBase
{
public:
    void Init(int roleID, int configID) override;
    void RegisterComponent() override;
    void ShowHammer(bool show);
};

class SpyAI : public RoleAI
{
public:
    static constexpr int BlowsToKill = 3;

    void Init(RoleBase& role) override;
    void StartAI() override;
    void ClickRole() override;
    void ChangeThink() override;
    bool IsThinkState() const override;

    // ---- For his states -------------------------------------------------------------------------------------------------------
    Spy& GetSpy() const { return static_cast<Spy&>(*m_role); }
    void SetNormalSpeed() { SetSpeed(1); }
    void SetTrickykRunSpeed() { SetSpeed(3); }
    void SetClickRunSpeed() { SetSpeed(6); }
    void RunTo(RoleEventBehaviour& point, Callback<> arrived); // stooped; a run that is stopped tells nobody
    void UpdateHpBar();
    void SetHpBarVisible(bool visible);
    void AfterTrickyFininsh(); // also of a trick that went on by itself after he was tapped
    bool IsLeavingState() const;
    bool IsOverMaxTrickyCount() const;
    bool IsTrickyPersuadeState() const;

    int m_clickCount = 0;
    int m_observeCount = 0; // stops since the last trick or tap

private:
    void StartSpyAI();
    void SetSpeed(float times);

    int m_trickyCount = 0;
};

using SpyState = RoleState<SpyAI>;
