/*
 * Holds a state back until its step of the casualty lesson, or a guide as a whole, has ended, and
 * then calls GoOn.
 */
#include "patients/casualty/LessonWaitState.h"

#include "core/GameEvent.h"
#include "tutorial/GuideMgr.h"

bool LessonWaitState::IsLessonRunning()
{
    return GuideMgr::GetInstance().IsCurrentGuideType(GuideType::UnlockDepartCasualty);
}

void LessonWaitState::Enter()
{
    // For step 7, a lesson already at step 8 goes on at once, while one at 7 waits.
    if (!IsLessonRunning() || GuideMgr::GetInstance().GetCurrentGuideStep() > step) // that step ends no second time
        return GoOn();
    Listen(GameEvent::EndGuideStep, &LessonWaitState::OnEndGuideStep);
    Listen(GameEvent::EndGuide, &LessonWaitState::OnEndGuide);
}

void LessonWaitState::OnEndGuideStep(const Payload& payload)
{
    if (payload.Get(0, GuideType::None) == GuideType::UnlockDepartCasualty && payload.Get(1, -1) == step)
        GoOn();
}
