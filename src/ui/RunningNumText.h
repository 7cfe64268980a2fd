// A number that rolls to its new value, with a little jolt.
#pragma once

#include "core/MoneyData.h"
#include "engine/time/Tween.h"
#include "engine/ui/Widgets.h"

class RunningNumText : public Component
{
public:
    void SetNumber(int number, float delay = 0) { SetNumber(MoneyData(number), delay); }
    void SetNumber(const MoneyData& number, float delay = 0);

    static void Describe(Fields<RunningNumText>& fields) { fields("moneyTextValue", &RunningNumText::moneyTextValue); }

private:
    void Roll();
    void Punch();

    Vec3 moneyTextValue{0.2f}; // how strong the jolt is
    MoneyData m_oldNum = -1;   // shown now, on the way too
    MoneyData wanted = -1;
    Subscription waiting;
    Tween roll, punchScale;
};
