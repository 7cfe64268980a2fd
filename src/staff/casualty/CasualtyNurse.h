// The nurse of the emergency room: runs for a syringe or the defibrillator, treats whoever lies waiting, and runs it back.
#pragma once

#include "roles/RoleAnimator.h"
#include "staff/NurseAI.h"

#include <array>

// The values are the syringe's clips.
enum class InjectorState : int
{
    Null = -1, // she holds none
    IDLE,
    CURE,
    Empty
};

class CasualtyNurseData : public NurseData
{
public:
    void Init(int configID, RoleBase& role) override;
    bool IsHaveInjector() const { return injectorState != InjectorState::Null; }

    InjectorState injectorState = InjectorState::Null;
    bool IsHaveICD = false;
};

class CasualtyNurseAnimator : public RoleAnimator
{
public:
    void SetStage(RoleAnimatorState state, Callback<> onDone = {}) override;
};

class CasualtyNurse : public Nurse
{
public:
    void RegisterComponent() override;
    void Recycle() override;

    // With either in her hands she runs. Taking one puts the other away.
    void ShowInjector(bool show);
    void ShowICDObj(bool show);
    void SetInjectorState(InjectorState state, Callback<> onDone = {}); // told when the plunger has moved
    SceneObject* InjectorObj() { return Prop(injectorObj, InjectorProp); }
    std::array<SceneObject*, 2> ICDObj() { return {Prop(leftPaddle, LeftPaddleProp), Prop(rightPaddle, RightPaddleProp)}; }
    CasualtyNurseData& GetCasualtyNurseData() const { return static_cast<CasualtyNurseData&>(*roleData); }

private:
    static constexpr const char *InjectorProp = "ZhenGuan_R", *LeftPaddleProp = "ChuChanQi_L", *RightPaddleProp = "ChuChanQi_R";

    void AnimatorCall(int moment);

    Ref<SceneObject> injectorObj, leftPaddle, rightPaddle;
};

class CasualtyNurseAI : public NurseAI
{
public:
    bool IsWorking() const override;
    bool IsHavePatient() const override;
    void ChangeWorking() override;
    CasualtyNurse& GetCasualtyNurse() const { return static_cast<CasualtyNurse&>(GetNurse()); }

private:
    void StateInit() override;
};
