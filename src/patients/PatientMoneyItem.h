// A coin that lies about until the player taps it, or pays itself after ten seconds.
#pragma once

#include "engine/time/Timers.h"

class PatientMoneyItem : public Component
{
public:
    int Money = 0;     // set by whoever throws it
    int Worth() const; // what it pays now, with the buffs that run
    void Click();

    void OnEnable() override;
    void OnDisable() override { waiting.Cancel(); }

private:
    void GetMoney();
    Subscription waiting;
};
