/*
 * Carries an object to a target frame by frame, or puts it there at once after a wait, then runs a
 * callback. MoveTo and Waitting store their orders in the same target, delay and callback fields,
 * so a later order overwrites the earlier one's. OnFrame advances whatever the flags say is under
 * way.
 */
#include "core/MoveTool.h"

#include "core/GameTool.h"

#include <cmath>

using Tools::MathTool;

void MoveTool::MoveTo(
    Vec3 vPos, Vec3 vAngle, float MoveSpeed, float RotationSpeed, float fDelayTime, std::function<void()> CallBack)
{
    m_fMoveSpeed = MoveSpeed;
    m_fRotationSpeed = RotationSpeed;
    m_vMovePos = vPos;
    m_vMoveAngle = MathTool::Do360To180(vAngle);
    m_CallBack = std::move(CallBack);
    m_fDeleyTime = fDelayTime;
    Timers::After(fDelayTime, Owner(this), [this] { m_bIsMoving = m_bIsRotation = true; });
}

void MoveTool::Waitting(Vec3 vPos, Vec3 vAngle, float fDelay, std::function<void()> CallBack)
{
    m_vMovePos = vPos;
    m_vMoveAngle = MathTool::Do360To180(vAngle);
    m_fDeleyTime = fDelay;
    m_CallBack = std::move(CallBack);
    m_fCurTime = 0;
    m_bIsWaiting = true;
}

void MoveTool::OnFrame()
{
    const float seconds = Clock::FrameTime();
    if (m_bIsMoving || m_bIsRotation)
    {
        if (m_bIsMoving)
            MoveStep(seconds);
        if (m_bIsRotation)
            TurnStep(seconds);
        // Moving and turning end separately; the callback waits for the later of the two.
        if (!m_bIsMoving && !m_bIsRotation)
            TellArrival();
    }
    // Tested after the arrival above, so a wait ordered by that callback already starts in this
    // frame.
    if (m_bIsWaiting)
        WaitStep(seconds);
}

void MoveTool::MoveStep(float seconds)
{
    const Vec3 now = Object().LocalPosition(), way = m_vMovePos - now;
    const float step = m_fMoveSpeed * seconds, distance = glm::length(way);
    // A step that would reach or pass the target lands on it exactly, which also keeps a zero
    // distance out of the division.
    m_bIsMoving = step < distance;
    Object().SetLocalPosition(m_bIsMoving ? now + way / distance * step : m_vMovePos);
}

void MoveTool::TurnStep(float seconds)
{
    const float step = m_fRotationSpeed * seconds;
    Vec3 angles = MathTool::Do360To180(Object().LocalDegrees());
    // Counted afresh each frame: turning ends only when all three axes are within one step
    // together.
    int reached = 0;
    for (int i = 0; i < 3; ++i)
        if (step >= std::abs(m_vMoveAngle[i] - angles[i]))
        {
            angles[i] = m_vMoveAngle[i];
            ++reached;
        }
        else
            angles[i] += MathTool::CalcAngleDeltaAround180(angles[i], m_vMoveAngle[i], step);
    Object().SetLocalDegrees(angles);
    m_bIsRotation = reached < 3;
}

void MoveTool::WaitStep(float seconds)
{
    if (m_fCurTime < m_fDeleyTime)
    {
        m_fCurTime += seconds;
        return;
    }
    Object().SetPosition(m_vMovePos);
    Object().SetWorldTurn(Turn(m_vMoveAngle));
    // Cleared before the callback, which may order another wait.
    m_bIsWaiting = false;
    TellArrival();
}

void MoveTool::TellArrival()
{
    if (const auto call = m_CallBack) // it may order the next move, which replaces it
        call();
}
