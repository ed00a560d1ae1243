#include <malloc.h>

#include <thread>

#include "bench/allocations.h"
#include "bench/game/playing.h"
#include "engine/widgets/controls/bar.h"
#include "game/modes/worlds/crazy_runner_loading.h"
#include "tests/support/season.h"

namespace play {
namespace {

double MegabytesInUse() {
  const struct mallinfo2 heap = mallinfo2();
  return static_cast<double>(heap.uordblks + heap.hblkhd) / (1 << 20);
}

/// Goes to a world. Returns the number of frames in which the loading bar stood still before it was full.
int Travel(Stage& stage, World world) {
  UIScreenController& screens = UIScreenController::Instance();
  CrazyRunnerLoading::GoTo(world);
  const Bar& bar = *screens.GetScreen<CrazyRunnerLoading>(CrazyRunnerLoading::name)->slider;
  int still = 0;
  while (screens.PopupContains(CrazyRunnerLoading::name)) {
    const float before = bar.value;
    std::this_thread::sleep_for(std::chrono::milliseconds(1));  // or thousands of frames pass while one file loads
    stage.Frames();
    still += bar.value <= before && before < 1;
  }
  stage.Frames(60);
  return still;
}

/// Goes from the cities to a special mode and back, twenty times, to each mode in turn. Runs for a few seconds in each
/// world.
void Trips(benchmark::State& state) {
  constexpr int trips = 20, tripsToWarmUp = 4;
  for (auto _ : state) {
    Stage stage;
    OpenMenu(stage, "introduced; profile AmountOfLevel 4");
    SetSeason(Duration::Days(1), Duration::Days(20));
    int still = 0;
    for (int trip = 1; trip <= trips; ++trip) {
      for (const World world : {trip % 2 == 0 ? World::TeamWork : World::CrazyRunner, World::Cities}) {
        still += Travel(stage, world);
        if (CurrentWorld() != world) return state.SkipWithError("a world couldn't be loaded");
        Game::Instance()->StartGame();
        stage.Frames(180);
        UIScreenController::Instance().GoToMainMenuFromGame();
        stage.Frames(60);
      }
      if (trip == tripsToWarmUp) state.counters["MB after 4"] = MegabytesInUse();
    }
    state.counters["MB after 20"] = MegabytesInUse();
    state.counters["frames of a still bar"] = still;
  }
}
BENCHMARK(Trips)->Name("modes/twenty trips")->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace play
