/*
 * Brings a process to a full, busy hospital and times its frames. Fill starts the game if no frame
 * has run yet, loads until the main menu is up, then plays on; a step that a caller has already
 * taken is skipped. Drawing needs OpenScreen first, because Frame asks the renderer whether it is
 * open. FrameTimes runs a frame between readings of three clocks and keeps the sum and the peaks
 * until Report.
 */
#include "FullHospital.h"

#include "../tests/game/hospital/FinishedRecord.h"

#include "app/Game.h"
#include "core/GameDefine.h"
#include "engine/device/SaveBehind.h"
#include "engine/device/Window.h"
#include "engine/objects/World.h"
#include "engine/render/Renderer.h"
#include "roles/RoleMgr.h"
#include "ui/UIManager.h"

#include <epoxy/gl.h>
#include <unistd.h>

#include <ctime>
#include <filesystem>

namespace
{
constexpr int SecondsToFill = 600;

std::string Folder() // on the disk, as a player's is
{
    // The process id keeps apart the benchmark processes that Main forks, so none loads or removes
    // the record of another.
    return std::filesystem::temp_directory_path() / ("sunny-ward-bench-" + std::to_string(getpid()));
}

double Seconds(clockid_t clock)
{
    timespec time{};
    clock_gettime(clock, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}
} // namespace

bool FullHospital::OpenScreen()
{
    return Renderer::IsOpen() || (Window::OpenHidden({720, 1280}) && Renderer::Open());
}

void FullHospital::Start()
{
    std::atexit(
        []
        {
            // The folder goes only after SaveBehind has finished with it.
            SaveBehind::Finish();
            std::filesystem::remove_all(Folder());
        });
    StartGame(
        {.headless = true, .date = Calendar::FromDate(2026, 5, 18, 10), .seed = 1, .language = "en", .dataFolder = Folder()});
}

void FullHospital::Load()
{
    while (Clock::Frame() < 2) // the record is loaded, the hospital is not
        Frame();
    DepartmentDataMgr::GetInstance().InitHospitalData();
    FinishRecord();
    GameDefine::EnableGuideStep = false;
    const UIManager& pages = UIManager::GetInstance();
    while (!pages.IsActive("UIMainMenu") || pages.IsActive("UILoading"))
        Frame();
}

void FullHospital::Fill()
{
    static bool isFull = false;
    if (std::exchange(isFull, true))
        return;
    if (Clock::Frame() == 0)
        Start();
    if (!UIManager::GetInstance().IsActive("UIMainMenu"))
        Load();
    // These frames are not drawn even with a screen open, since World::Frame gets no drawing
    // function here.
    for (int i = 0; i < SecondsToFill * Clock::FramesPerSecond; ++i)
    {
        World::Frame();
        if (i % Clock::FramesPerSecond == 0)
            ClosePages();
    }
}

void FullHospital::Frame()
{
    if (!Renderer::IsOpen())
        return World::Frame();
    World::Frame(Renderer::DrawFrame);
    // GL may only queue its commands; without this wait the drawing would fall outside the
    // measured time.
    glFinish();
}

void FullHospital::ClosePages()
{
    UIManager::GetInstance().CloseAllPages();
}

int FullHospital::People()
{
    return int(RoleMgr::GetInstance().GetAllRoles().Count());
}

void FrameTimes::Take(void (*frame)())
{
    const double allBefore = Seconds(CLOCK_PROCESS_CPUTIME_ID);
    const double ownBefore = Seconds(CLOCK_THREAD_CPUTIME_ID), before = Seconds(CLOCK_MONOTONIC);
    frame();
    // Read first after the frame, so that the bookkeeping below does not count as the game's work.
    const double took = Seconds(CLOCK_THREAD_CPUTIME_ID) - ownBefore;
    slowest = std::max(slowest, Seconds(CLOCK_MONOTONIC) - before);
    slowestOwn = std::max(slowestOwn, took);
    slowestAll = std::max(slowestAll, Seconds(CLOCK_PROCESS_CPUTIME_ID) - allBefore);
    own += took;
    ++frames;
}

void FrameTimes::Report(benchmark::State& state) const
{
    // A mean over all frames, so Take must have run before: 0.3 s in 1000 frames gives 0.3 ms.
    state.counters["own"] = 1000 * own / frames;
    state.counters["slowest own"] = 1000 * slowestOwn;
    state.counters["slowest all"] = 1000 * slowestAll;
    state.counters["slowest"] = 1000 * slowest;
}
