// Small tools that the whole game uses: chance, time, texts, places on the screen.
#pragma once

#include "base/NamedEnum.h"
#include "base/OrderedMap.h"
#include "engine/physics/Physics.h"
#include "engine/time/Clock.h"

#include <algorithm>
#include <array>
#include <climits>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

namespace CSUtils
{
// ---- Chance: one generator for all rules of the game ----------------------------------------------------------------------
void Seed(uint64_t seed);        // else from the clock
int RandomInt(int min, int max); // both included; an empty range (max = min - 1) gives min
float RandomFloat(float min, float max);
double randomFloat(double min, double max);

template <class T> T RandomArrayItem(const std::vector<T>& items) // none or 0 of an empty list
{
    return items.empty() ? T() : items[size_t(RandomInt(0, int(items.size()) - 1))];
}
template <class T> T RandomListItem(const std::vector<T>& items)
{
    return RandomArrayItem(items);
}
template <class T> std::vector<T> randomArrayItems(std::vector<T> items, int count) // distinct positions, in the order drawn
{
    std::vector<T> drawn;
    for (int left = std::min(int(items.size()), count); left > 0; --left)
    {
        const int index = RandomInt(0, int(items.size()) - 1);
        drawn.push_back(items[size_t(index)]);
        items.erase(items.begin() + index);
    }
    return drawn;
}

// ---- Sums that stop at the largest number, where a fortune would turn into a debt --------------------------------------------
constexpr int Saturated(int64_t number)
{
    return int(std::clamp<int64_t>(number, INT_MIN, INT_MAX));
}
constexpr int AddSaturated(int a, int b)
{
    return Saturated(int64_t(a) + b);
}

// ---- Looking up -----------------------------------------------------------------------------------------------------------
// The key of a table's row, found by the very row.
template <class Key, class Value> Key GetFirstIdWithValue(const OrderedMap<Key, Value>& dic, const Value* value)
{
    for (const auto& [key, row] : dic)
        if (&row == value)
            return key;
    return Key();
}
template <class Key, class Value> std::vector<Key> GetAllIdsWithValue(const OrderedMap<Key, Value>& dic, const Value& value)
{
    std::vector<Key> keys;
    for (const auto& [key, other] : dic)
        if (other == value)
            keys.push_back(key);
    return keys;
}

// The number of a member, found by its name; throws without such a member.
template <class Enum> int GetEnumValue(std::string_view enumName)
{
    static_assert(HasMemberNames<Enum>, "enumType必须是枚举类型");
    if (const auto member = FromName<Enum>(enumName))
        return int(*member);
    throw std::invalid_argument("no member " + std::string(enumName));
}

// ---- Time: moments are local ticks ----------------------------------------------------------------------------------------
int64_t GetSecondTimestamp();                   // since 1970, universal
int64_t GetTimestamp();                         // the same in milliseconds
std::string GetNowTimeToString();               // 2026-05-18 10:00:00
std::string GetCurTimeStr();                    // 2026-05-18 10:00:00, the year without zeros before it
std::string TimeToString(double seconds);       // of a duration: hours within the day, minutes, seconds
std::string TimeToString(Ticks moment);         // 2026/05/18 10:00:00, by the 12-hour clock
std::string ChageSecondsToMinutes(int seconds); // 75:00: minutes are not capped
std::string ChageSecondsToHourMinutes(int seconds);
std::string ChageSecondsToDayHourMinutes(int seconds); // 2 days 00:00:00
std::string IntToTwoLengthString(int number);
int GetWeekOfYear(Ticks moment); // week 1 holds 1 January, each Monday begins the next. The game does not use it
bool IsInSameDay(Ticks a, Ticks b);
bool IsInSameWeek(Ticks a, Ticks b); // from Monday to Sunday, also over the turn of a year
bool IsThisWeek(Ticks moment);
bool IsLastWeek(Ticks moment);

// ---- Texts ----------------------------------------------------------------------------------------------------------------
int Str2Int(const std::string& text);                                   // 0 for an empty one; throws when it is no number
std::vector<int> Str2IntArray(const std::string& text, char separator); // an empty piece is 0
std::vector<int> Str2IntList(const std::string& text, char separator);  // the empty text has one empty piece
std::vector<std::string> Str2StringArray(const std::string& text, char separator);
double Str2Decimal(const std::string& text);
std::optional<std::vector<std::string>> StringToStringArray(const std::string& text); // at ","; none for the empty text
std::optional<std::vector<int>> StringToIntArray(const std::string& text);            // an empty piece throws
std::optional<std::vector<int>> StringToIntHashSet(const std::string& text);          // each number once
bool IntArrayEquals(const std::optional<std::vector<int>>& a, const std::optional<std::vector<int>>& b);
std::string PathToFileName(std::string path);
std::string PathToFileNameToLower(std::string path);
Colour ColorFromHex(const std::string& hex); // RRGGBB or RRGGBBAA; black for any other length
std::string ColorToHex(const Colour& color);
int PowerOfTwo(int number); // the exponent; 0 when it is no power of two
constexpr float GetCostDiamondScaleFactor()
{
    return 1;
}

// ---- The device -----------------------------------------------------------------------------------------------------------
constexpr bool IsIphoneXFamily()
{
    return false;
}
constexpr bool IsIphoneXR()
{
    return false;
}
bool IsTabletDevice(); // the screen is at most one and a half times as high as wide
constexpr bool IsAndroidDevice()
{
    return false;
}
constexpr bool IsIosDevice()
{
    return false;
}
constexpr const char* GetDeviceTypeName()
{
    return IsAndroidDevice() ? "android" : "iOS";
}
constexpr bool GetApkInfo(std::string_view /*appName*/)
{
    return false;
} // there is no app beside this one
std::string AndroidGetCountry();
std::string GetStreamingAssets(); // the folder of tables that are read while the game runs

// ---- Places ---------------------------------------------------------------------------------------------------------------
Vec2 Convert3DWorldPosToScreenPos(Vec3 worldPos);
Vec2 Convert3DWorldPosToUIPos(Vec3 worldPos); // a local point of the interface's root; (0, 0) when there is none
bool CameraCanLookPos(Vec3 worldPos);
using Corners = std::array<Vec3, 4>;
Corners GetBoxColliderVertexPositions(const Collider& box);         // of its lower face
Corners GetBoxColliderVertex2DCameraPositions(const Collider& box); // the same, over the object on the interface's layer
Corners GetSphereColliderVertex2DCameraPositions(const Collider& sphere);
float GetBoxColliderDiagonalTo2DCamera(const Collider& box);

std::vector<Vec3> GetBeizerList(int segmentNum, Vec3 startPoint, Vec3 controlPoint, Vec3 endPoint); // without the start
Vec3 CalculateCubicBezierPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2);
Vec3 GetRandomPos(Vec3 pos, float radius);
inline float NavMeshDistance(Vec3 a, Vec3 b)
{
    return FlatDistance(a, b);
}
float GetDOLocalRotateTime(const Quat& orientation, const Quat& targetOrientation, float speed); // seconds for a turn

inline SceneObject* FindChild(const SceneObject& transform, std::string_view childPath)
{
    return transform.FindChild(childPath);
}
void ClearAllChild(SceneObject* transform);
void Destroy(SceneObject* object); // its tweens end first
void Destroy(Component* component);
void KillAllTween(SceneObject* object);
SceneObject& GameObjectCopyData(SceneObject& copy, const SceneObject& target); // local place, turn and scale
} // namespace CSUtils
