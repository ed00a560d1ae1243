#include "bench/allocations.h"
#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/device/files.h"
#include "game/data/character_themes.h"
#include "game/data/characters.h"
#include "game/data/helmets.h"
#include "game/data/upgrades.h"
#include "game/profile/player_info.h"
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
  files->Open((std::filesystem::temp_directory_path() / "play-bench").string());
  LoadTables();
  return PlayerInfo::Instance();
}

void Tables(benchmark::State& state) {
  Begin();
  const CountAllocations count(state);
  for (auto _ : state) LoadTables();
}
BENCHMARK(Tables)->Name("profile/load the tables")->Unit(benchmark::kMillisecond);

void Loading(benchmark::State& state) {
  PlayerInfo& player = Begin();
  player.Save();
  const CountAllocations count(state);
  for (auto _ : state) player.Load();
}
BENCHMARK(Loading)->Name("profile/load")->Unit(benchmark::kMillisecond);

void Saving(benchmark::State& state) {
  PlayerInfo& player = Begin();
  const CountAllocations count(state);
  for (auto _ : state) player.Save();
}
BENCHMARK(Saving)->Name("profile/save, to the disk")->Unit(benchmark::kMillisecond);

void ReadsAndWrites(benchmark::State& state) {
  PlayerInfo& player = Begin();
  const CountAllocations count(state);
  for (auto _ : state)
    for (int i = 0; i < 10'000; ++i) {
      player.Give(Currency::Coins, 1);
      player.tutorialStep.Set(i);
    }
}
BENCHMARK(ReadsAndWrites)->Name("profile/10000 reads and writes of coins and a step")->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace play
