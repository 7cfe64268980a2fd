// Small movements and small texts that pages share.
#pragma once

#include "engine/time/Clock.h"
#include "engine/time/Tween.h"

#include <map>
#include <string>

class Button;
class Graphic;
class Image;

namespace Game
{
struct GameTool
{
    using Callback = std::function<void()>;

    static constexpr Vec3 MissionRewardScale{0.9f, 1.2f, 1};

    // To the given size and back to size 1; a button takes no clicks meanwhile. Mirrored things stay mirrored.
    static void PlayScaleAnimale(SceneObject& obj, float scale, float time1, float time2, Callback callbakc = {},
        Ease ease0 = Ease::InOutSine, Ease ease1 = Ease::InOutSine);
    static Tween PlayColorAnimale(Graphic& image, float num, float time1, Callback callbakc = {}); // alpha alone
    static Tween PlayImgFadeAnimation(Graphic& image, float value, float time, Ease ease, Callback callbakc = {});
    static Tween PlayMoveAnimation(SceneObject& trans, Vec3 pos, float time, Ease ease, Callback callbakc = {});

    // A reward that can be claimed wiggles every few seconds until StopAllAni. All timers of the object count as the wiggle's,
    // so the object must have none of its own.
    static void PLayMissionExpRewardItemAni(SceneObject& transform);
    static void StopAllAni(SceneObject& obj);
    static bool PLayMissionExpRewardItemTweenContinue(SceneObject& transform);
    static void PLayMissionExpRewardItemTween(SceneObject& transform);

    static std::string GetNowTimeToString();
    static std::string TimeToString(double seconds);
    static std::string TimeToString(Ticks moment);
    static std::string IntToTwoLengthString(int number);
    static Ticks GetNextMonthFirestData();
    static Ticks GetHoursLaterDataTime(int Hour);
    static std::map<int, int>& DicAddItem(std::map<int, int>& dic, int type, int num);
    static std::string FormatCoin(double coin, int fixNum); // 1.5k
};
} // namespace Game

namespace UI::Util
{
struct UGUIUtil
{
    // The bounce of a pressed button, one at a time in the whole game: a press that comes too early is lost with its action.
    static void BtnScaleAnim(SceneObject& btnGo, float bigScale, float smallScale, std::function<void()> cb);
    static bool IsBtnScaling() { return m_isTween; }

private:
    inline static bool m_isTween = false;
};
} // namespace UI::Util

struct ButtonExtension
{
    static void EnableFlowEffect(Button& btn, bool enable);
};

namespace Tools
{
// Angles in degrees.
struct MathTool
{
    static Vec3 AngleToForward(Vec3 EularAngle) { return ForwardOf(Turn(EularAngle)); }
    static Vec3 ForwardToAngle(Vec3 Forward);
    static Vec3 RotationAngle(Vec3 vStartDir, Vec3 vEndDir) { return ForwardToAngle(vEndDir) - ForwardToAngle(vStartDir); }
    static Vec3 Do360To180(Vec3 vAngle);
    static float CalcAngleDeltaAround180(float fCurAngle, float fDescAngle, float speed); // a step the shorter way
    static float CalcAngleDeltaAround180(float fCurAngle, float fDescAngle);              // the whole shorter way
};
} // namespace Tools

// Only while the player has vibration switched on.
struct ShakePhone
{
    static void ShakeLight();
    static void ShakeMedium();
    static void ShakeHeavy();
};
