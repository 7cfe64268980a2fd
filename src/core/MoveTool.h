// Moves and turns an object at a constant speed after a delay, then says so. Nothing in the game uses it.
#pragma once

#include "engine/objects/SceneObject.h"

#include <functional>

class MoveTool : public Component
{
public:
    // To a local place and turn (degrees).
    void MoveTo(
        Vec3 vPos, Vec3 vAngle, float MoveSpeed, float RotationSpeed, float fDelayTime, std::function<void()> CallBack = {});
    // Puts it at a place in the world once the delay has passed.
    void Waitting(Vec3 vPos, Vec3 vAngle, float fDelay, std::function<void()> CallBack = {});

    void OnFrame() override;

private:
    void MoveStep(float seconds);
    void TurnStep(float seconds);
    void WaitStep(float seconds);
    void TellArrival();

    bool m_bIsMoving = false, m_bIsRotation = false, m_bIsWaiting = false;
    Vec3 m_vMovePos{0}, m_vMoveAngle{0};
    float m_fMoveSpeed = 15;     // units a second
    float m_fRotationSpeed = 20; // degrees a second
    float m_fDeleyTime = 0, m_fCurTime = 0;
    std::function<void()> m_CallBack;
};
