/*
 * Times how long TasksManager takes to handle one event in a run, for a target that nothing counts
 * and for one that an achievement counts. The globals are reset and the three tables loaded before
 * the manager is first asked for.
 */
#include <filesystem>

#include "bench/allocations.h"
#include "engine/core/clock.h"
#include "engine/core/global.h"
#include "engine/device/files.h"
#include "game/data/characters.h"
#include "game/profile/player_info.h"
#include "game/progression/missions/achievements.h"
#include "game/progression/missions/tasks_manager.h"

namespace play {
namespace {

/// Counts an event in a run, for a player who has the first three missions.
void Measure(benchmark::State& state, TaskTarget target) {
  GlobalBase::ResetAll();
  clock = {};
  files->Open((std::filesystem::temp_directory_path() / "play-bench").string());
  TasksData::LoadFiles();
  Achievements::LoadFile();
  Characters::LoadFile();
  TasksManager& tasks = TasksManager::Instance();
  tasks.SetInRun(true);
  const AllocationCounter count(state);
  // The same manager gets every event, so its progress carries over between iterations.
  for (auto _ : state) tasks.PlayerDidThis(target, 1);
}

BENCHMARK_CAPTURE(Measure, unwanted, TaskTarget::NoCoinsWithoutScore)->Name("progress/event that nothing counts");
BENCHMARK_CAPTURE(Measure, wanted, TaskTarget::CoinsWithMagnet)->Name("progress/event that an achievement counts");

}  // namespace
}  // namespace play
