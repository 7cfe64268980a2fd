// The first opening of every page over the full hospital, drawn. Aim: no frame over 50 ms.
#include "FullHospital.h"

#include "engine/objects/World.h"
#include "engine/time/Waiting.h"
#include "hospital/departments/DepartmentMgr.h"
#include "progression/collection/IllustrateMgr.h"
#include "progression/offers/UIGameEvent.h"
#include "progression/rewards/SlotMgr.h"
#include "ui/UIManager.h"

namespace
{
constexpr int FramesOfOpening = 20;

// Brings the shared hospital to rest, shows one page and times the frames that follow. The call of
// show itself lies outside the timed loop.
void Open(benchmark::State& state, const std::function<void()>& show)
{
    // Asked before Fill, so a machine that cannot draw skips at once instead of playing ten
    // minutes first.
    if (!FullHospital::OpenScreen())
        return state.SkipWithError("nothing to draw with");
    Waiting::isPretended = true; // the start is a player's, too
    FullHospital::Fill();
    Waiting::isPretended = false;
    FullHospital::ClosePages();
    UIManager::GetInstance().Close("UIFurnitureLevelUp"); // which stays behind the others
    for (int i = 0; i < 60; ++i)                          // the last one goes, the camera comes back
        World::Frame();
    for (int i = 0; i < 6; ++i) // what stands still is kept again
        FullHospital::Frame();
    Waiting::isPretended = true;
    show();
    FrameTimes times;
    for (auto _ : state)
        times.Take(FullHospital::Frame);
    times.Report(state);
}

void Add(const std::string& name, const std::function<void()>& show)
{
    // With a fixed count the library calls Open once for a page. Left to find a count itself, it
    // would call Open repeatedly, and the later calls would no longer measure a first opening.
    benchmark::RegisterBenchmark(("pages/" + name).c_str(), Open, show)
        ->Unit(benchmark::kMillisecond)
        ->MeasureProcessCPUTime()
        ->UseRealTime()
        ->Iterations(FramesOfOpening);
}

template <class Data = EventValue> void AddPage(const char* page, Data data = {})
{
    // Captured by value, because the page is shown long after AddPage has returned. Without an
    // argument the page gets an empty EventValue.
    Add(page, [=] { UIManager::GetInstance().ShowPage(page, data); });
}

void TapRoom(DepartmentType type)
{
    auto& departments = DepartmentMgr::GetInstance();
    departments.ShowDepartmentClickPopup(*departments.GetDepartmentTransform(type), type);
}

// Initialised before main, which is how the pages are registered by the time the benchmarks are
// chosen. The managers are asked only inside the lambdas, once a benchmark runs.
const bool areAdded = []
{
    // The hospital without a page, to compare the others with.
    Add("none", [] {});
    Add("UIFurnitureLevelUp", [] { TapRoom(DepartmentType::CosPlay); });
    AddPage("UIUnlockDepartment", DepartmentType::CosPlay);
    for (const char* page : {"UISettings", "UIHelp", "UIProject", "UIMission", "UITrophy", "UIIllustrate", "UILogInfo",
             "UISignIn", "UISlot", "UISpeedUp", "UIGetBuff", "UIGetDebuff"})
        AddPage(page);
    for (const char* page : {"UITrophyDetails", "UITrophyRewards", "UIOffline"})
        AddPage(page, 0);
    AddPage("UILevelUpRewards", 2);
    AddPage("UIGameEvent", Offer{3});
    AddPage("UIGetRewards", std::vector{100});
    // Data is deduced from the argument, so the string is spelled out; a bare literal would be
    // sent as a pointer to characters.
    AddPage("UIGetMissionExpReward", std::string("101"));
    AddPage("UISignInGetReward", Config::DaysLoginCell{1, 100});
    AddPage("UIIllustrateDetails", IllustrateInfo{"h_patient", "h_tip02", "", "100030", RoleType::Patient});
    AddPage("UIIllustrateDepartmentDetails", IllustrateInfo{"h_department", "h_tip02", "machine007"});
    // The item is looked up when the page is shown; AddPage would need it here, before main has
    // begun.
    Add("UISlotGetReward",
        [] { UIManager::GetInstance().ShowPage("UISlotGetReward", *SlotMgr::GetInstance().getItemData(107)); });
    return true;
}();
} // namespace
