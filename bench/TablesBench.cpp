// How long the tables take to build, once each, at their first use. Aim: 2 ms for all of them together.

#include "data/AnimationEventParameterConfig.h"
#include "data/DepartmentConfig.h"
#include "data/EventConfig.h"
#include "data/FurnitureConfig.h"
#include "data/ItemConfig.h"
#include "data/LanguageConfig.h"
#include "data/LevelConfig.h"
#include "data/MissionConfig.h"
#include "data/PatientConfig.h"
#include "data/StaffConfig.h"
#include "data/TrophyConfig.h"
#include "data/UnitsConfig.h"

#include <benchmark/benchmark.h>

namespace
{
// Builds the given tables one after another, from new objects in each iteration, so that no table
// is measured already filled. The temporaries live until the whole fold expression ends: with
// several tables all of them are in memory together, and their destruction counts in the time.
template <class... Tables> void Build(benchmark::State& state)
{
    const auto build = []<class Table>(Table&& table)
    {
        table.InitData();
        // Uses a result of the table, so the compiler cannot drop the work as unneeded.
        benchmark::DoNotOptimize(table.GetRowNum());
    };
    for (auto _ : state)
        (build(Tables()), ...);
}
} // namespace

using namespace Config;

BENCHMARK(Build<StaffConfig>)->Name("staff")->Unit(benchmark::kMicrosecond);
BENCHMARK(Build<FurnitureLevelupConfig>)->Name("furniture")->Unit(benchmark::kMicrosecond);
BENCHMARK(Build<LanguageConfig>)->Name("texts")->Unit(benchmark::kMicrosecond);
// Listed by hand: a new table counts towards the total only once it is added here. The three
// measured singly above are included.
BENCHMARK(Build<AnimationEventParameterConfig, DepartmentConfig, SceneInfoConfig, PowerConfig, CureDoctorConfig,
              IllusDepartRoleConfig, EventConfig, MsgInfoConfig, TopInfoConfig, PlotDialogConfig, FurnitureLevelupConfig,
              ItemConfig, DaysLoginConfig, SlotConfig, OnlineConfig, TrashbonusConfig, LanguageConfig, LevelConfig,
              MissionsConfig, MissionRewardConfig, MissionsRandomConfig, PatientConfig, StaffConfig, TrophyConfig, UnitsConfig>)
    ->Name("all tables")
    ->Unit(benchmark::kMicrosecond);
