// A department's own object: shows it locked or open, runs its machine, and smokes while that is broken.
#pragma once

#include "base/GameEnums.h"
#include "engine/objects/SceneObject.h"

#include <functional>

class Animator;
class Effect;
class Payload;

class DepartmentTransformMono : public Component
{
public:
    DepartmentType MDepartmentType{};

    void Init(); // the manager knows it from then on
    void Lock();
    void Unlock();
    void PlayUnlockAni(); // the padlock springs, the dust sheets fly off, the furniture drops in under confetti
    void PlayCureAni(float speed, std::function<void()> action = {}); // the action runs when the machine has done its work
    void StopCureAni();
    void SetErrorState(bool isBroken);
    SceneObject* CureDevice();                                                     // none for rooms without a machine
    void SetInteger(int actionID, float speed, std::function<void()> action = {}); // of the machine
    void SetPlayEffect(bool plays);
    void SetEffectPlaySpeed(float speed);

    void OnCreate() override;
    void OnFirstFrame() override;

private:
    void OnDepartmentDeviceError(const Payload& payload);
    void OnFinishFixDepartmentDevice(const Payload& payload);

    Ref<SceneObject> cureDevice, lockObj, unlockObj;
    Ref<Animator> animator;
    std::vector<Ref<Effect>> particleSystems;
    std::vector<Ref<SceneObject>> errorEffectList;
};
