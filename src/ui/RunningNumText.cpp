/*
 * Rolls a shown amount to its target in 0.2 seconds and jolts its scale, with SetNumber storing
 * the target and Roll starting from whatever m_oldNum has reached.
 */
#include "ui/RunningNumText.h"

static const NamedComponent<RunningNumText> runningNumText("RunningNumText");

void RunningNumText::SetNumber(const MoneyData& number, float delay)
{
    // Asking for the same target again neither restarts the roll nor touches a delay that is still
    // running.
    if (number == wanted)
        return;
    wanted = number;
    waiting.Cancel();
    if (delay > 0)
        waiting = Timers::After(delay, Owner(Object()), [this] { Roll(); });
    else
        Roll();
}

// One roll at a time: a new value goes on from the number that is shown.
void RunningNumText::Roll()
{
    roll.Stop();
    const MoneyData start = m_oldNum, change = wanted - start;
    roll = Tweens::Value(Owner(this), 0, 1, 0.2f,
        [this, start, change](float share)
        {
            m_oldNum = share < 1 ? start + change * share : wanted;
            Get<Label>()->SetText(m_oldNum.GetUnitFormat());
        });
    Punch();
}

void RunningNumText::Punch()
{
    punchScale.Stop();
    // A jolt stopped halfway leaves an odd scale, on which the next one would build.
    Object().SetLocalScale(Vec3(1));
    punchScale = Tweens::PunchScale(Object(), moneyTextValue, 0.04f);
    punchScale.OnComplete([this] { Object().SetLocalScale(Vec3(1)); });
}
