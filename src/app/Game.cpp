/*
 * Turns the words of the command line into options and carries the process from there to its exit
 * code. RunGame claims the data folder, sets the signal handlers, opens as much of window and
 * renderer as the options need and calls StartGame, which settles clock, seed and language before
 * the login scene loads. One of two loops then makes the frames: without a window as fast as
 * possible, with one at a steady pace. Both look at isAskedToEnd between frames, so a signal leads
 * through the same orderly end as a finished run.
 */
#include "app/Game.h"

#include "app/Login.h"
#include "app/plan/HospitalPlan.h"
#include "core/CSUtils.h"
#include "data/AnimationEventParameterConfig.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Portraits.h"
#include "engine/assets/Assets.h"
#include "engine/audio/Sound.h"
#include "engine/device/Device.h"
#include "engine/device/Window.h"
#include "engine/objects/World.h"
#include "engine/render/Renderer.h"
#include "hospital/player/PlayerMgr.h"

#include <unistd.h>

#include <charconv>
#include <chrono>
#include <csignal>
#include <cstring>
#include <limits>
#include <thread>

namespace
{
constexpr int MostSpeed = 1000;

template <class Number> Number ReadNumber(std::string_view text, std::string_view option)
{
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // from_chars stops at the first character that does not fit, so the end is compared too: 12x
    // is refused. The negated comparison also refuses NaN, which a plain test for less than 0
    // would let through.
    if (error != std::errc() || end != text.data() + text.size() || !(number >= Number(0)))
        throw std::invalid_argument(std::string(option) + " takes a number, not " + std::string(text));
    return number;
}

Ticks ReadDate(std::string_view text) // 2026-05-18 or 2026-05-18T23:59:50
{
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0, length = 0;
    const std::string copy(text);
    // Neither %n nor the skipped T or space counts in the result, so a date alone gives 3 parts
    // and length 10, a date with time 6 and 19. A time without seconds gives 5 and is refused, and
    // text left over shows as a length short of the whole.
    const int parts = std::sscanf(
        copy.c_str(), "%4d-%2d-%2d%n%*1[T ]%2d:%2d:%2d%n", &year, &month, &day, &length, &hour, &minute, &second, &length);
    const std::chrono::year_month_day date{
        std::chrono::year(year), std::chrono::month(unsigned(month)), std::chrono::day(unsigned(day))};
    // ok() knows the calendar and refuses 2026-02-30. The check for negative parts is needed
    // because %2d accepts a sign.
    if ((parts != 3 && parts != 6) || size_t(length) != copy.size() || !date.ok() || year < 1 ||
        std::min({hour, minute, second}) < 0 || hour > 23 || minute > 59 || second > 59)
        throw std::invalid_argument("--date takes 2026-05-18 or 2026-05-18T10:00:00, not " + copy);
    return Calendar::FromDate(year, month, day, hour, minute, second);
}
} // namespace

// The two switches stand alone; every other option takes the next word as its value. When an
// option is repeated, the last value holds.
GameOptions ReadOptions(int count, char** words)
{
    GameOptions options;
    for (int i = 1; i < count; ++i)
    {
        const std::string option = words[i];
        if (option == "--headless" || option == "--verbose")
        {
            (option == "--headless" ? options.headless : options.verbose) = true;
            continue;
        }
        if (i + 1 == count)
            throw std::invalid_argument("not understood: " + option);
        const std::string value = words[++i];
        if (value.empty()) // as of a script that has lost it
            throw std::invalid_argument(option + " takes a value, not nothing");
        if (option == "--for")
            options.seconds = ReadNumber<double>(value, option);
        else if (option == "--speed")
        {
            // 0 is raised to 1, but too high a speed is an error.
            options.speed = std::max(ReadNumber<int>(value, option), 1);
            if (options.speed > MostSpeed)
                throw std::invalid_argument(option + " takes a number up to " + std::to_string(MostSpeed) + ", not " + value);
        }
        else if (option == "--date")
            options.date = ReadDate(value);
        else if (option == "--seed")
            options.seed = ReadNumber<uint64_t>(value, option);
        else if (option == "--language")
            options.language = value;
        else if (option == "--data-dir")
            options.dataFolder = value;
        else if (option == "--picture")
            options.picture = value;
        else if (const size_t by = value.find('x'); option == "--size" && by != value.npos)
        {
            // 720x1280 is cut at the x. Each side is then brought into the range, so 10x9000
            // becomes 64 by 8192. A value without an x ends in the error below.
            options.hasSize = true;
            options.width = std::clamp(ReadNumber<int>(value.substr(0, by), option), 64, 8192);
            options.height = std::clamp(ReadNumber<int>(value.substr(by + 1), option), 64, 8192);
        }
        else
            throw std::invalid_argument("not understood: " + option + " " + value);
    }
    return options;
}

void StartGame(const GameOptions& options)
{
    if (options.verbose)
        Errors::ShowNotes();
    // Above speed 1 several frames go into one picture, so time must advance by frames and not
    // with the real clock.
    if (options.headless || options.speed > 1)
        Clock::StepFromNow(options.date);
    else if (options.date)
        Clock::SetNow(options.date);
    if (options.headless)
        Device::SetScreenSize({options.width, options.height}); // a window tells its own, which may differ
    // Asks whether a seed was given, not whether it differs from 0: --seed 0 counts.
    if (options.seed)
        CSUtils::Seed(*options.seed);
    if (!options.language.empty())
        Device::SetLanguage(options.language);
    if (!options.dataFolder.empty())
        DataFolder::Set(options.dataFolder);
    Animator::SetEndNumbers(
        [](const std::string& clip)
        {
            // Clips without a row in the table end with 1.
            const auto* row = Config::AnimationEventParameterConfig::getInstace().getCell(clip);
            return row ? row->parameter : 1;
        });
    // Both scenes are registered before the first load, so that each can be found by its name.
    RegisterLoginScene();
    RegisterHospitalScene();
    Scenes::Load("Login");
}

namespace
{
// The type that a signal handler may write. The handler does nothing else; the loops notice the
// change between two frames.
volatile std::sig_atomic_t isAskedToEnd = 0;

// Nothing is safe in a process that has crashed, but there is nothing left to lose either.
void ReportCrash(int signal)
{
    constexpr unsigned Patience = 10; // seconds: the report may wait for a lock that the crashed code holds
    // If the report hangs, SIGALRM ends the process by its default action.
    alarm(Patience);
    Errors::Report(std::string("the game has crashed: ") + strsignal(signal));
    // SA_RESETHAND has restored the default action, so the signal raised here ends the process
    // once the handler returns, and the parent sees the true cause.
    std::raise(signal);
}

void HandleSignals()
{
    // std::signal returns the handler it replaces. That is how an ignored SIGHUP is noticed and
    // ignored again, while SIGINT and SIGTERM are taken over in any case.
    for (const int signal : {SIGINT, SIGTERM, SIGHUP})
        if (std::signal(signal, [](int) { isAskedToEnd = 1; }) == SIG_IGN && signal == SIGHUP)
            std::signal(signal, SIG_IGN); // started to outlive its terminal

    // Static, because the system uses it long after this function has returned.
    static char stack[256 * 1024]; // the crash may be that of a full stack
    const stack_t spare{.ss_sp = stack, .ss_size = sizeof stack};
    struct sigaction onCrash = {}, before = {};
    onCrash.sa_handler = ReportCrash;
    onCrash.sa_flags = SA_ONSTACK | SA_RESETHAND;
    // An alternative stack that is already set up, as a sanitizer may have done, is kept.
    if (stack_t present{}; sigaltstack(nullptr, &present) == 0 && present.ss_flags & SS_DISABLE)
        sigaltstack(&spare, nullptr);
    for (const int signal : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT})
        if (sigaction(signal, nullptr, &before) == 0 && before.sa_handler == SIG_DFL) // a sanitizer's report says more
            sigaction(signal, &onCrash, nullptr);
}

void SetWindowIcon()
{
    constexpr int Side = 128;
    if (const auto sun = Portraits::Make(Assets::Document("icons.json")["atlases"]["ui"]["sun"]))
    {
        Picture icon(Side, Side);
        Renderer::DrawPortrait(*sun, icon);
        Window::SetIcon(Renderer::Read(icon));
    }
}

// A frame that is not to be seen is still drawn when something in it has asked the renderer for a
// picture.
void RunFrame(bool isSeen)
{
    World::Frame(
        [isSeen]
        {
            if (Renderer::IsOpen() && (isSeen || Renderer::IsWanted())) // known only once the frame has done its work
                Renderer::DrawFrame();
        });
}

// As fast as the machine can, all clocks in step, until the time is up or the system asks for an end.
void RunHeadless(const GameOptions& options)
{
    constexpr double Endless = std::numeric_limits<double>::infinity();
    // Counted in frames, so a run of given length does not depend on the machine. Without --for
    // the count is infinite: the loop then ends only by a signal, and i never equals it. Otherwise
    // the last frame is drawn, for --picture.
    const double frames = std::round(options.seconds.value_or(Endless) * Clock::FramesPerSecond);
    for (double i = 1; i <= frames && !isAskedToEnd; ++i)
        RunFrame(i == frames);
}

// The game rests while the player is away; its picture may not, and the date goes on.
void Rest()
{
    using Time = std::chrono::system_clock;
    // Measured by the system's clock around the wait. A stepped clock is moved on by that time,
    // while one that is not stepped needs no help.
    const auto begin = Time::now();
    if (Window::NeedsPicture())
    {
        Guard("drawing", Renderer::ShowAgain);
        Window::Show();
    }
    Window::WaitForEvents();
    const std::chrono::duration<double> rested = Time::now() - begin;
    if (Clock::IsStepped()) // it stands without frames
        Clock::SetNow(Clock::Now() + Ticks(rested.count() * double(TicksPerSecond)));
}

void RunInWindow(const GameOptions& options)
{
    using Time = std::chrono::steady_clock;
    constexpr auto frameLength = std::chrono::nanoseconds(1'000'000'000 / Clock::FramesPerSecond);
    constexpr auto mostBetweenPictures = std::chrono::milliseconds(100); // or the window would not answer
    // Game time, not real time: at speed 10, --for 60 is over after about six seconds if the
    // machine keeps up.
    const auto isOver = [&] { return isAskedToEnd || (options.seconds && Clock::GameTime() >= *options.seconds); };
    auto next = Time::now();
    while (!Window::IsClosing() && !isOver())
    {
        Window::HandleEvents();
        if (Window::IsAway())
        {
            Rest();
            continue;
        }
        const auto begin = Time::now();
        // Begins at 1 because the seen frame below is one of the number: speed 4 makes three
        // unseen frames and one seen, speed 1 none unseen. A slow machine makes fewer.
        for (int i = 1; i < options.speed && !isOver() && Time::now() - begin < mostBetweenPictures; ++i)
            RunFrame(false);
        RunFrame(true);
        Window::Show();
        // Normally one frame length after the last target, so small delays even out. After half a
        // second's stall the target is at most one frame length in the past, and no burst of
        // frames follows to make up the rest.
        next = std::max(next + frameLength, Time::now() - frameLength); // after a stall the pace begins anew
        std::this_thread::sleep_until(next);
    }
}
} // namespace

int RunGame(const GameOptions& options)
{
    // StartGame sets the folder as well, but the claim below needs it now.
    if (!options.dataFolder.empty())
        DataFolder::Set(options.dataFolder);
    // Comes before anything is opened or loaded, so a second process on the same saved game ends
    // without touching it.
    if (!DataFolder::Claim())
    {
        Errors::Report("Sunny Ward is running already with the saved game in " + DataFolder::Path() + "; close that one first");
        return 1;
    }
    HandleSignals();
    const glm::ivec2 size(options.width, options.height);
    // Headless without a picture opens nothing, headless with one opens a hidden window, and
    // otherwise a visible one appears, which may shrink to its display unless --size was given.
    if (options.headless ? !options.picture.empty() && !Window::OpenHidden(size)
                         : !Window::Open("Sunny Ward", size, !options.hasSize))
        return 1;
    if (!Templates::Find("UIRoot"))
    {
        Errors::Report("without its pages the game cannot start");
        return 1;
    }
    const bool isSeen = !options.headless || !options.picture.empty();
    if (isSeen && !Renderer::Open())
        return 1;
    if (!options.headless)
    {
        Renderer::DrawFrame(); // something to look at until the first page is there
        Window::Show();
        Guard("icon of the window", SetWindowIcon);
        if (options.speed == 1) // else everything would break off
            Sounds::Open();
    }
    StartGame(options);
    options.headless ? RunHeadless(options) : RunInWindow(options);
    // The quit is told while sound, window and renderer are still open.
    World::TellQuit();
    // Has to come before the window closes, since the picture is read back from the renderer.
    // Without --picture nothing is read and this counts as written.
    const bool written = options.picture.empty() || Renderer::ReadScreen().WritePng(options.picture);
    if (!written)
        Errors::Report(options.picture + " cannot be written");
    Sounds::Close();
    Window::Close();
    // A failed last save gives 1 even if all else went well, so a calling script can notice.
    return written && PlayerMgr::GetInstance().LastSaveWorked() ? 0 : 1;
}
