// A coin that lies about until the player taps it, or pays itself after ten seconds.
#pragma once

#include "engine/time/Timers.h"

class PatientMoneyItem : public Component
{
public:
    int Money = 0; // set by whoever throws it
    void Click();

    void OnEnable() override;
    void OnDisable() override { waiting.Cancel(); }

private:
    void GetMoney();
    Subscription waiting;
};
