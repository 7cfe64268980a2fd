// Ambulance and stretcher hold still while Mia speaks of them.
#pragma once

#include "core/FSMState.h"

class LessonWaitState : public StateBase
{
public:
    explicit LessonWaitState(int step) : step(step) {} // of the lesson on the emergency room, whose end lets it go on
    void Enter() override;
    static bool IsLessonRunning();

private:
    virtual void GoOn() = 0;
    void OnEndGuideStep(const Payload& payload);
    void OnEndGuide(const Payload&) { GoOn(); }

    int step;
};
