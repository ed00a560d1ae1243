/*
 * Measures what it costs to draw a run in each city and special mode. OneFill() first finds the
 * price of covering the window once, which serves as a unit that depends less on the machine.
 * DrawnRun then plays a minute automatically, lets Pictures capture some of the frames, and
 * reports averages per picture.
 */
#include <benchmark/benchmark.h>

#include "bench/engine/draw/wall.h"
#include "bench/game/playing.h"
#include "bench/measuring.h"
#include "engine/draw/camera.h"
#include "engine/draw/graphics.h"
#include "engine/draw/mesh_renderer.h"
#include "game/modes/worlds/crazy_runner_loading.h"
#include "tests/support/season.h"

namespace play {
namespace {

/// Takes pictures, and adds up what they cost.
struct Pictures {
  // Reads three clocks around the capture: elapsed time, CPU time of the whole process and CPU
  // time of this thread. With several threads at work, the process's time can exceed the elapsed
  // time.
  void Take() {
    const double elapsedBefore = ClockSeconds(CLOCK_MONOTONIC), allBefore = ClockSeconds(CLOCK_PROCESS_CPUTIME_ID),
                 mainBefore = ClockSeconds(CLOCK_THREAD_CPUTIME_ID);
    window->Capture();
    elapsed += ClockSeconds(CLOCK_MONOTONIC) - elapsedBefore;
    allThreads += ClockSeconds(CLOCK_PROCESS_CPUTIME_ID) - allBefore;
    mainThread += ClockSeconds(CLOCK_THREAD_CPUTIME_ID) - mainBefore;
    triangles += graphics->stats.triangles;
    ++count;
  }

  // Doubles, so that the averages don't become whole-number divisions.
  double count = 0, triangles = 0;
  double elapsed = 0, allThreads = 0, mainThread = 0;  // seconds
};

/// The CPU time for filling the whole window once with the shader of the world, in seconds.
double OneFill() {
  constexpr int fills = 10, rounds = 12;
  const Stage stage;
  OpenDefaultWindow();
  Object& wall = MakeObject("wall");
  wall.SetPosition({0, 0, 100});
  wall.Add<MeshRenderer>([](MeshRenderer& renderer) {
    renderer.SetMesh(WallMesh());
    renderer.materials = {Load<Material>("materials/solid")};
  });
  // Each camera clears only the depth, so the wall is drawn anew over the last one's picture: ten
  // fills in each capture, 120 in all.
  for (int i = 0; i < fills; ++i) MakeObject("camera").Add<Camera>([](Camera& camera) { camera.clear = Clear::Depth; });
  WarmUp();
  Pictures pictures;
  while (pictures.count < rounds) pictures.Take();
  return pictures.allThreads / (fills * rounds);
}

struct Location {
  const char* name;
  World world = World::Cities;
};
constexpr Location locations[] = {{"Start"},
                                  {"Mine"},
                                  {"Water"},
                                  {"Winter"},
                                  {"Harbour"},
                                  {"CrazyRunner", World::CrazyRunner},
                                  {"TeamWork", World::TeamWork}};

// The cities are reached by a story command, the other worlds through their loading screen, which
// has to close before the run can start.
void GoTo(Stage& stage, const Location& location) {
  if (location.world == World::Cities) return void(stage.Play(std::string("city ") + location.name));
  SetSeason(Duration::Days(1), Duration::Days(20));
  CrazyRunnerLoading::GoTo(location.world);
  while (UIScreenController::Instance().PopupContains(CrazyRunnerLoading::name)) stage.Frames();
  stage.Seconds(1);
}

/// Draws every twelfth frame of a run's first minute, including the display. The frames a second are only right on an
/// otherwise idle machine.
void DrawnRun(benchmark::State& state, const Location& location) {
  for (auto _ : state) {
    // Measured before this function's own stage exists; OneFill() has a stage of its own, gone by
    // the time it returns.
    const double fill = OneFill();
    Stage stage;
    OpenDefaultWindow();
    OpenMenu(stage, "introduced; profile AmountOfLevel 25");
    GoTo(stage, location);
    WarmUp();
    Pictures pictures;
    const auto look = [&](int frame) {
      // A minute has 3600 frames, so this takes 300 pictures, beginning with frame 0.
      if (frame % 12 == 0) pictures.Take();
    };
    AutoPlayer player;
    // Refuses every portal, so that the run stays in the place being measured.
    player.takesPortalTo = [](int) { return false; };
    if (!RunAutomatically(stage, 1, look, player)) return state.SkipWithError("the runner has crashed");
    state.SetIterationTime(pictures.elapsed / pictures.count);
    state.counters["frames a second"] = pictures.count / pictures.elapsed;
    // If a picture takes 6 ms of CPU time and a fill 2 ms, this is 3.
    state.counters["fills"] = pictures.allThreads / pictures.count / fill;
    state.counters["ms of all threads"] = 1000 * pictures.allThreads / pictures.count;
    state.counters["ms of the main one"] = 1000 * pictures.mainThread / pictures.count;
    state.counters["triangles"] = pictures.triangles / pictures.count;
  }
}

// The initializer registers one benchmark for each location before main() begins; the value itself
// has no meaning.
const bool registered = [] {
  for (const Location& location : locations) MeasureOnce(std::string("drawn/") + location.name, DrawnRun, location);
  return true;
}();

}  // namespace
}  // namespace play
