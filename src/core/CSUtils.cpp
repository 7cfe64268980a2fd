#include "core/CSUtils.h"

#include "engine/device/Device.h"
#include "engine/render/Camera.h"
#include "engine/time/Tween.h"
#include "engine/ui/Rect.h"

#include <bit>
#include <cmath>
#include <random>

namespace
{
std::mt19937_64& Generator()
{
    static std::mt19937_64 generator(std::random_device{}());
    return generator;
}

float Share() // from 0 to just below 1
{
    return float(Generator()() >> 40) / float(1 << 24);
}

template <class... Arguments>
std::string Formatted(const char* format, Arguments... arguments)
{
    char text[64];
    std::snprintf(text, sizeof text, format, arguments...);
    return text;
}
} // namespace

void CSUtils::Seed(uint64_t seed) { Generator().seed(seed); }

int CSUtils::RandomInt(int min, int max)
{
    const int64_t outcomes = int64_t(max) - min + 1;
    if (outcomes < 0)
        throw std::invalid_argument("a random number between " + std::to_string(min) + " and " + std::to_string(max));
    return outcomes == 0 ? min : int(min + int64_t(Generator()() % uint64_t(outcomes)));
}

float CSUtils::RandomFloat(float min, float max) { return (max - min) * Share() + min; }
double CSUtils::randomFloat(double min, double max) { return (max - min) * double(Generator()() >> 11) * 0x1p-53 + min; }

// ---- Time -----------------------------------------------------------------------------------------------------------------

int64_t CSUtils::GetTimestamp()
{
    return (Clock::UtcNow() - Calendar::FromDate(1970, 1, 1)) / (TicksPerSecond / 1000);
}
int64_t CSUtils::GetSecondTimestamp() { return GetTimestamp() / 1000; }

std::string CSUtils::GetNowTimeToString()
{
    const auto [year, month, day] = Calendar::DateOf(Clock::Now());
    const int second = Calendar::SecondOfDay(Clock::Now());
    return Formatted("%04d-%02d-%02d %02d:%02d:%02d", year, month, day, second / 3600, second / 60 % 60, second % 60);
}

std::string CSUtils::GetCurTimeStr()
{
    const auto [year, month, day] = Calendar::DateOf(Clock::Now());
    const int second = Calendar::SecondOfDay(Clock::Now());
    return Formatted("%d-%02d-%02d %02d:%02d:%02d", year, month, day, second / 3600, second / 60 % 60, second % 60);
}

std::string CSUtils::TimeToString(double seconds)
{
    const int64_t whole = int64_t(std::abs(seconds));
    return Formatted("%02d:%02d:%02d", int(whole / 3600 % 24), int(whole / 60 % 60), int(whole % 60));
}

std::string CSUtils::TimeToString(Ticks moment)
{
    const auto [year, month, day] = Calendar::DateOf(moment);
    const int second = Calendar::SecondOfDay(moment);
    return Formatted("%04d/%02d/%02d %02d:%02d:%02d", year, month, day, (second / 3600 + 11) % 12 + 1, second / 60 % 60, second % 60);
}

std::string CSUtils::ChageSecondsToMinutes(int seconds) { return Formatted("%02d:%02d", seconds / 60, seconds % 60); }

std::string CSUtils::ChageSecondsToHourMinutes(int seconds)
{
    return Formatted("%02d:%02d:%02d", seconds / 3600, seconds % 3600 / 60, seconds % 60);
}

std::string CSUtils::ChageSecondsToDayHourMinutes(int seconds)
{
    return Formatted("%d %s %02d:%02d:%02d", seconds / 86400, seconds > 172799 ? "days" : "day", seconds % 86400 / 3600,
        seconds % 3600 / 60, seconds % 60);
}

std::string CSUtils::IntToTwoLengthString(int number) { return (number > 9 ? "" : "0") + std::to_string(number); }

int CSUtils::GetWeekOfYear(Ticks moment)
{
    const Ticks newYear = Calendar::FromDate(Calendar::DateOf(moment).year, 1, 1);
    return (Calendar::DayOfYear(moment) + Calendar::WeekDay(newYear)) / 7 + 1;
}

bool CSUtils::IsInSameDay(Ticks a, Ticks b) { return Calendar::Midnight(a) == Calendar::Midnight(b); }
bool CSUtils::IsInSameWeek(Ticks a, Ticks b) { return IsInSameDay(a, b) || GetWeekOfYear(a) == GetWeekOfYear(b); }
bool CSUtils::IsThisWeek(Ticks moment) { return IsInSameWeek(moment, Clock::Now()); }
bool CSUtils::IsLastWeek(Ticks moment) { return IsInSameWeek(moment + 7 * TicksPerDay, Clock::Now()); }

// ---- Texts ----------------------------------------------------------------------------------------------------------------

int CSUtils::Str2Int(const std::string& text)
{
    int number = 0;
    if (text.empty())
        return 0;
    const char* const begin = text.data() + (text[0] == '+');
    const auto [end, error] = std::from_chars(begin, text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size())
        throw std::invalid_argument("not a whole number: " + text);
    return number;
}

std::vector<std::string> CSUtils::Str2StringArray(const std::string& text, char separator)
{
    std::vector<std::string> pieces(1);
    for (const char letter : text)
        if (letter == separator)
            pieces.emplace_back();
        else
            pieces.back() += letter;
    return pieces;
}

std::vector<int> CSUtils::Str2IntList(const std::string& text, char separator)
{
    std::vector<int> numbers;
    for (const std::string& piece : Str2StringArray(text, separator))
        numbers.push_back(Str2Int(piece));
    return numbers;
}

std::vector<int> CSUtils::Str2IntArray(const std::string& text, char separator)
{
    return text.empty() ? std::vector<int>() : Str2IntList(text, separator);
}

double CSUtils::Str2Decimal(const std::string& text) { return text.empty() ? 0 : std::stod(text); }

std::optional<std::vector<std::string>> CSUtils::StringToStringArray(const std::string& text)
{
    if (text.empty())
        return std::nullopt;
    return Str2StringArray(text, ',');
}

std::optional<std::vector<int>> CSUtils::StringToIntArray(const std::string& text)
{
    if (text.empty())
        return std::nullopt;
    return Str2IntList(text, ',');
}

std::optional<std::vector<int>> CSUtils::StringToIntHashSet(const std::string& text)
{
    auto numbers = StringToIntArray(text);
    if (numbers)
    {
        std::ranges::sort(*numbers);
        numbers->erase(std::unique(numbers->begin(), numbers->end()), numbers->end());
    }
    return numbers;
}

bool CSUtils::IntArrayEquals(const std::optional<std::vector<int>>& a, const std::optional<std::vector<int>>& b)
{
    return a && b && *a == *b;
}

std::string CSUtils::PathToFileName(std::string path)
{
    std::ranges::replace(path, '\\', '/');
    return path.substr(path.rfind('/') + 1);
}

std::string CSUtils::PathToFileNameToLower(std::string path)
{
    path = PathToFileName(std::move(path));
    std::ranges::transform(path, path.begin(), [](unsigned char letter) { return char(std::tolower(letter)); });
    return path;
}

Colour CSUtils::ColorFromHex(const std::string& hex)
{
    if (hex.size() != 6 && hex.size() != 8)
        return {0, 0, 0, 1};
    if (hex.find_first_not_of("0123456789abcdefABCDEF") != hex.npos)
        throw std::invalid_argument("not a colour: " + hex);
    return Colour::FromHex("#" + hex);
}

std::string CSUtils::ColorToHex(const Colour& color)
{
    const auto byte = [](float share) { return unsigned(std::lrint(share * 255)); };
    return Formatted("%02X%02X%02X%02X", byte(color.r), byte(color.g), byte(color.b), byte(color.a));
}

int CSUtils::PowerOfTwo(int number)
{
    return number > 0 && std::has_single_bit(unsigned(number)) ? std::countr_zero(unsigned(number)) : 0;
}

// ---- The device and places on its screen ----------------------------------------------------------------------------------

bool CSUtils::IsTabletDevice() { return Device::ScreenSize().y / Device::ScreenSize().x <= 1.5f; }
std::string CSUtils::AndroidGetCountry() { return Device::Country(); }

Vec2 CSUtils::Convert3DWorldPosToScreenPos(Vec3 worldPos)
{
    const Camera* camera = Camera::Main();
    return camera ? Vec2(camera->WorldToScreen(worldPos)) : Vec2(0);
}

Vec2 CSUtils::Convert3DWorldPosToUIPos(Vec3 worldPos)
{
    const RootCanvas* root = RootCanvas::Get();
    if (!root || !Camera::Main())
        return Vec2(0);
    return root->Object().Get<UiRect>()->ToLocal(root->FromPixels(Convert3DWorldPosToScreenPos(worldPos)));
}

bool CSUtils::CameraCanLookPos(Vec3 worldPos)
{
    const Camera* camera = Camera::Main();
    return camera && camera->IsInView(worldPos);
}

CSUtils::Corners CSUtils::GetBoxColliderVertexPositions(const Collider& box)
{
    const Vec3 c = box.centre, h = box.size / 2.f;
    Corners corners = {c + Vec3(h.x, -h.y, h.z), c + Vec3(-h.x, -h.y, h.z), c + Vec3(-h.x, -h.y, -h.z), c + Vec3(h.x, -h.y, -h.z)};
    for (Vec3& corner : corners)
        corner = box.Object().ToWorld(corner);
    return corners;
}

namespace
{
CSUtils::Corners OntoInterface(CSUtils::Corners corners)
{
    const RootCanvas* root = RootCanvas::Get();
    if (root)
        for (Vec3& corner : corners)
            corner = root->FromPixels(CSUtils::Convert3DWorldPosToScreenPos(corner));
    return corners;
}
} // namespace

CSUtils::Corners CSUtils::GetBoxColliderVertex2DCameraPositions(const Collider& box)
{
    return OntoInterface(GetBoxColliderVertexPositions(box));
}

CSUtils::Corners CSUtils::GetSphereColliderVertex2DCameraPositions(const Collider& sphere)
{
    const Vec3 c = sphere.centre;
    const float r = sphere.radius / 2; // half the radius: the spotlight is meant to be narrow
    Corners corners = {c + Vec3(r, r, r), c + Vec3(-r, r, r), c + Vec3(-r, r, -r), c + Vec3(r, r, -r)};
    for (Vec3& corner : corners)
        corner = sphere.Object().ToWorld(corner);
    return OntoInterface(corners);
}

float CSUtils::GetBoxColliderDiagonalTo2DCamera(const Collider& box)
{
    const Corners corners = GetBoxColliderVertexPositions(box);
    const auto distance = [&](int a, int b) {
        return glm::distance(Convert3DWorldPosToUIPos(corners[size_t(a)]), Convert3DWorldPosToUIPos(corners[size_t(b)]));
    };
    return std::max(distance(0, 2), distance(1, 3));
}

std::vector<Vec3> CSUtils::GetBeizerList(int segmentNum, Vec3 startPoint, Vec3 controlPoint, Vec3 endPoint)
{
    std::vector<Vec3> points;
    for (int i = 1; i <= segmentNum; ++i)
        points.push_back(CalculateCubicBezierPoint(float(i) / float(segmentNum), startPoint, controlPoint, endPoint));
    return points;
}

Vec3 CSUtils::CalculateCubicBezierPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2)
{
    return (1 - t) * (1 - t) * p0 + 2 * (1 - t) * t * p1 + t * t * p2;
}

Vec3 CSUtils::GetRandomPos(Vec3 pos, float radius)
{
    const float angle = glm::radians(float(RandomInt(0, 360)));
    return pos + Vec3(std::sin(angle), 0, std::cos(angle)) * RandomFloat(0, radius);
}

float CSUtils::GetDOLocalRotateTime(const Quat& orientation, const Quat& targetOrientation, float speed)
{
    const float alike = std::min(std::abs(glm::dot(orientation, targetOrientation)), 1.f);
    return glm::degrees(2 * std::acos(alike)) / speed;
}

// ---- Objects --------------------------------------------------------------------------------------------------------------

void CSUtils::KillAllTween(SceneObject* object)
{
    if (object)
        Tweens::StopBelow(*object);
}

void CSUtils::Destroy(SceneObject* object)
{
    if (object)
        object->Destroy(); // which ends the tweens of all below it
}

void CSUtils::Destroy(Component* component)
{
    if (component)
        component->Object().Remove(*component);
}

void CSUtils::ClearAllChild(SceneObject* transform)
{
    if (transform)
        for (SceneObject* child : std::vector(transform->Children()))
            child->Destroy();
}

SceneObject& CSUtils::GameObjectCopyData(SceneObject& copy, const SceneObject& target)
{
    copy.SetLocalPosition(target.LocalPosition());
    copy.SetLocalTurn(target.LocalTurn());
    copy.SetLocalScale(target.LocalScale());
    return copy;
}
