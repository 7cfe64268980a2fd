/*
 * Moves page objects for a moment, formats times and amounts, compares angles and vibrates the
 * phone. The movements start tweens and return at once; a disabled button or the shared bounce
 * flag is set right in the tweens' end handlers, so that a stopped tween leaves nothing locked.
 * The reward wiggle keeps its state in the timers of the object itself: having one means wiggling.
 */
#include "core/GameTool.h"

#include "core/CSUtils.h"
#include "engine/device/Device.h"
#include "engine/ui/Widgets.h"
#include "hospital/player/PlayerMgr.h"

#include <cmath>

using Game::GameTool;

// ---- Tweens ---------------------------------------------------------------------------------------------------------------

void GameTool::PlayScaleAnimale(
    SceneObject& obj, float scale, float time1, float time2, Callback callbakc, Ease ease0, Ease ease1)
{
    Ref<Button> button = obj.Get<Button>();
    // A button that is off already is left out, or switchOn would enable what somebody else has
    // switched off.
    if (button && (!button->IsInteractable() || !button->enabled))
        button = nullptr;
    if (button)
        button->enabled = false;
    const auto switchOn = [button]
    {
        if (button)
            button->enabled = true;
    };

    const Vec3 now = obj.LocalScale();
    // Signs are kept: x = -1 with scale 1.2 goes to -1.2 and then rests at -1.
    const float sx = now.x < 0 ? -scale : scale, sy = now.y < 0 ? -scale : scale;
    const Vec3 rest(sx < 0 ? -1 : 1, sy < 0 ? -1 : 1, 1);
    // Shared, because the two handlers below copy what they capture and a plain bool would be set
    // in one copy only.
    const auto goesOn = std::make_shared<bool>(false);
    Tweens::ScaleTo(obj, {sx, sy, 1}, time1)
        .SetEase(ease0)
        .OnComplete(
            [=, object = Ref<SceneObject>(obj)]
            {
                *goesOn = true;
                Tweens::ScaleTo(*object, rest, time2)
                    .SetEase(ease1)
                    .OnEnded(switchOn)
                    .OnComplete(
                        [=]
                        {
                            // Before the callback, which may want to disable the button again.
                            switchOn();
                            if (callbakc)
                                callbakc();
                        });
            })
        .OnEnded(
            [=]
            {
                if (!*goesOn) // stopped on the way: the button must work again
                    switchOn();
            });
}

Tween GameTool::PlayImgFadeAnimation(Graphic& image, float value, float time, Ease ease, Callback callbakc)
{
    const Ref<Graphic> target = image;
    return Tweens::Value(
        Owner(image), [target] { return target->colour.a; }, value, time, [target](float alpha) { target->SetAlpha(alpha); })
        .SetEase(ease)
        .OnComplete(std::move(callbakc));
}

Tween GameTool::PlayColorAnimale(Graphic& image, float num, float time1, Callback callbakc)
{
    return PlayImgFadeAnimation(image, num, time1, Ease::InOutSine, std::move(callbakc));
}

Tween GameTool::PlayMoveAnimation(SceneObject& trans, Vec3 pos, float time, Ease ease, Callback callbakc)
{
    return Tweens::LocalMoveTo(trans, pos, time).SetEase(ease).OnComplete(std::move(callbakc));
}

void GameTool::PLayMissionExpRewardItemAni(SceneObject& transform)
{
    if (PLayMissionExpRewardItemTweenContinue(transform))
        return;
    StopAllAni(transform);
    const Ref<SceneObject> item = transform;
    // The interval is drawn once per call, so items started together drift apart.
    Timers::Every(CSUtils::RandomFloat(2.2f, 2.6f), Owner(transform), [item] { PLayMissionExpRewardItemTween(*item); });
}

void GameTool::StopAllAni(SceneObject& obj)
{
    Timers::EndAll(obj);
    Tweens::Stop(obj);
}

// More than a question: without a timer it also puts the object back to size 1, which tidies up a
// wiggle that has ended.
bool GameTool::PLayMissionExpRewardItemTweenContinue(SceneObject& transform)
{
    if (Timers::HasAny(transform))
        return true;
    transform.SetLocalScale(Vec3(1));
    return false;
}

void GameTool::PLayMissionExpRewardItemTween(SceneObject& transform)
{
    // Out and back take 1 + 0.2 seconds, less than the shortest interval of 2.2, so the next
    // wiggle takes a size at rest as its origin.
    const Vec3 origin = transform.LocalScale();
    const Ref<SceneObject> item = transform;
    Tweens::ScaleTo(transform, origin * MissionRewardScale, 1)
        .SetEase(Ease::InElastic)
        .OnComplete(
            [=]
            {
                if (PLayMissionExpRewardItemTweenContinue(*item))
                    Tweens::ScaleTo(*item, origin, 0.2f)
                        .SetEase(Ease::OutSine)
                        .OnComplete([item] { PLayMissionExpRewardItemTweenContinue(*item); });
            });
}

// ---- Texts and numbers ----------------------------------------------------------------------------------------------------

std::string GameTool::GetNowTimeToString()
{
    return CSUtils::GetNowTimeToString();
}
std::string GameTool::TimeToString(double seconds)
{
    return CSUtils::TimeToString(seconds);
}
std::string GameTool::TimeToString(Ticks moment)
{
    return CSUtils::TimeToString(moment);
}
std::string GameTool::IntToTwoLengthString(int number)
{
    return CSUtils::IntToTwoLengthString(number);
}

Ticks GameTool::GetNextMonthFirestData()
{
    const auto [year, month, day] = Calendar::DateOf(Clock::Now());
    // December leads to January 1 of the next year, as there is no month 13.
    return month == 12 ? Calendar::FromDate(year + 1, 1, 1) : Calendar::FromDate(year, month + 1, 1);
}

Ticks GameTool::GetHoursLaterDataTime(int Hour)
{
    // Hour * 3600 is int arithmetic, so Hour must stay below about 596,000.
    return Clock::Now() + Hour * 3600 * TicksPerSecond;
}

std::map<int, int>& GameTool::DicAddItem(std::map<int, int>& dic, int type, int num)
{
    // A missing type starts at 0.
    dic[type] += num;
    return dic;
}

std::string GameTool::FormatCoin(double coin, int fixNum)
{
    constexpr std::pair<double, const char*> units[] = {
        {1e27, "ae"}, {1e24, "ad"}, {1e21, "ac"}, {1e18, "ab"}, {1e15, "aa"}, {1e12, "t"}, {1e9, "b"}, {1e6, "m"}, {1e3, "k"}};
    const auto written = [](double number, int decimals)
    {
        const double step = std::pow(10., decimals);
        char text[64];
        std::snprintf(text, sizeof text, "%.*f", decimals, std::round(number * step) / step); // half away from zero
        return std::string(text);
    };
    // Largest first, as the first unit that fits wins. With one decimal 1500 gives 1.5k and 2000
    // gives 2.0k; amounts below 1000, negative ones too, are written whole and without a unit.
    for (const auto& [size, suffix] : units)
        if (coin >= size)
            return written(coin / size, fixNum) + suffix;
    return written(coin, 0);
}

// ---- Buttons --------------------------------------------------------------------------------------------------------------

void UI::Util::UGUIUtil::BtnScaleAnim(SceneObject& btnGo, float bigScale, float smallScale, std::function<void()> cb)
{
    if (m_isTween)
        return;
    const Vec3 s = btnGo.LocalScale();
    Tweens::Stop(btnGo);
    Sequence bounce{Owner(btnGo)};
    bounce.Then(Tweens::ScaleTo(btnGo, s * bigScale, 0.07f).SetEase(Ease::InSine));
    bounce.Then(Tweens::ScaleTo(btnGo, s * smallScale, 0.07f).SetEase(Ease::InSine));
    m_isTween = true;
    bounce.Start()
        .OnComplete(
            [=, button = Ref<SceneObject>(btnGo)]
            {
                // Cleared before cb runs, so that cb may start the next bounce.
                m_isTween = false;
                if (button)
                    button->SetLocalScale(s);
                if (cb)
                    cb();
            })
        .OnEnded([] { m_isTween = false; }); // also when the button goes in mid-bounce, or no button would ever work again
}

void ButtonExtension::EnableFlowEffect(Button& btn, bool enable)
{
    Image* image = btn.Get<Image>();
    if (!image)
        return;
    if (!enable)
        image->SetMaterial("");
    else if (image->Material().empty() || image->Material() == "UI/Default")
        image->SetMaterial("Custom/UI/Flowlight");
}

// ---- Angles ---------------------------------------------------------------------------------------------------------------

Vec3 Tools::MathTool::ForwardToAngle(Vec3 Forward)
{
    // A zero vector points nowhere, so it gets zero angles.
    return Forward == Vec3(0) ? Vec3(0) : DegreesOf(Facing(Forward));
}

Vec3 Tools::MathTool::Do360To180(Vec3 vAngle)
{
    // At most one turn is taken off: 270 becomes -90 and 180 becomes -180, but 540 stops at 180.
    for (int i = 0; i < 3; ++i)
        if (vAngle[i] >= 180)
            vAngle[i] -= 360;
    return vAngle;
}

float Tools::MathTool::CalcAngleDeltaAround180(float fCurAngle, float fDescAngle)
{
    if (fCurAngle * fDescAngle > 0)
        return fDescAngle - fCurAngle;
    // Angles of opposite sign are joined through 0 or through 180. From 170 to -170 that is 340 or
    // 20 degrees, which gives +20; from 10 to -20 it is 30 or 330, which gives -30.
    const float through0 = std::abs(fCurAngle) + std::abs(fDescAngle), through180 = 360 - through0;
    if (through180 < through0)
        return fCurAngle > 0 ? through180 : -through180;
    return fCurAngle > 0 ? -through0 : through0;
}

float Tools::MathTool::CalcAngleDeltaAround180(float fCurAngle, float fDescAngle, float speed)
{
    // The step keeps its full length near the target and a difference of 0 gives +speed, so
    // arrival is for the caller to notice.
    return CalcAngleDeltaAround180(fCurAngle, fDescAngle) < 0 ? -speed : speed;
}

// ---- Vibration ------------------------------------------------------------------------------------------------------------

namespace
{
void Shake(int milliseconds)
{
    // Asked at every call, so a change of the setting counts from the next shake on.
    if (PlayerMgr::GetInstance().IsShakeEnabled())
        Device::Vibrate(milliseconds);
}
} // namespace

void ShakePhone::ShakeLight()
{
    Shake(30);
}
void ShakePhone::ShakeMedium()
{
    Shake(50);
}
void ShakePhone::ShakeHeavy()
{
    Shake(100);
}
