/*
 * Times the loading of the game's tables and the loading, changing and saving of the player's
 * profile, with files in a folder under the system's temporary directory. Begin() gives each
 * benchmark fresh globals, a zeroed clock, loaded tables and the player. SavingTogether makes its
 * changes while the timer is paused, so that only the end of the frame is timed.
 */
#include "bench/allocations.h"
#include "dev/stories/belongings.h"
#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/core/log.h"
#include "engine/device/disk_worker.h"
#include "engine/device/files.h"
#include "engine/device/preferences.h"
#include "game/data/character_themes.h"
#include "game/data/characters.h"
#include "game/data/helmets.h"
#include "game/data/upgrades.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/progression/missions/achievements.h"

#include <filesystem>

namespace play {
namespace {

void LoadTables() {
  Characters::LoadFile();
  Helmets::Load();
  Upgrades::LoadFile();
  CharacterThemes::LoadFile();
  Achievements::LoadFile();
}

PlayerInfo& Begin() {
  SetLogQuiet(true);
  GlobalBase::ResetAll();
  clock = {};
  // Nothing here empties this folder, so files of an earlier run can still be in it.
  files->Open((std::filesystem::temp_directory_path() / "play-bench").string());
  LoadTables();
  return PlayerInfo::Instance();
}

void Tables(benchmark::State& state) {
  Begin();
  const AllocationCounter count(state);
  for (auto _ : state) LoadTables();
}
BENCHMARK(Tables)->Name("profile/load the tables")->Unit(benchmark::kMillisecond);

void Loading(benchmark::State& state) {
  PlayerInfo& player = Begin();
  // Writes the file first, so that the timed loads have this player's profile to read.
  player.Save();
  const AllocationCounter count(state);
  for (auto _ : state) player.Load();
}
BENCHMARK(Loading)->Name("profile/load")->Unit(benchmark::kMillisecond);

void Saving(benchmark::State& state) {
  PlayerInfo& player = Begin();
  const AllocationCounter count(state);
  for (auto _ : state) player.Save();
}
BENCHMARK(Saving)->Name("profile/save, to the disk")->Unit(benchmark::kMillisecond);

/// The cost of a frame that saves both files, outside runs. If `asked`, it calls SaveTogether() and waits for the disk.
/// Otherwise the worker thread does the slow part.
void SavingTogether(benchmark::State& state, bool asked) {
  PlayerInfo& player = Begin();
  preferences->Open();
  for (int i = 0; i < 200; ++i) preferences->Write("key" + std::to_string(i), i);
  player.Save();
  const AllocationCounter count(state);
  for (auto _ : state) {
    state.PauseTiming();
    // Lets the previous round's writing finish, or it would run into the next timed frame.
    diskWorker->WaitUntilDone();
    // One more coin each round makes the profile differ from what was saved, and the new amount
    // does the same for the preferences below.
    SetBalance(Currency::Coins, player.amountOfCoins() + 1);
    preferences->Write("claim", player.amountOfCoins());
    // Moves the real time on by 5 and sets the game time equal to it.
    clock.gameTime = clock.realTime += 5;
    if (asked) SaveTogether();
    state.ResumeTiming();
    frame->end();
  }
}
BENCHMARK_CAPTURE(SavingTogether, both, false)->Name("profile/a frame that saves both files");
BENCHMARK_CAPTURE(SavingTogether, asked, true)->Name("profile/a frame with SaveTogether()");

void ReadsAndWrites(benchmark::State& state) {
  PlayerInfo& player = Begin();
  const AllocationCounter count(state);
  for (auto _ : state)
    for (int i = 0; i < 10'000; ++i) {
      // Changes the values 10,000 times without calling Save(), and the step is a different number
      // each time.
      player.Add(Currency::Coins, 1);
      player.tutorialStep.Set(i);
    }
}
BENCHMARK(ReadsAndWrites)->Name("profile/10000 reads and writes of coins and a step")->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace play
