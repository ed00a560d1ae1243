/*
 * Measures what two screens cost when they open from the menu, while they are dragged, and after
 * repeated visits. Visits starts the game afresh and then runs everything as stories through Play,
 * which returns the cost of their frames. Drawing happens only between stories, to read the draw
 * calls. The number of components after the first and the last visit shows whether visits leave
 * any behind.
 */
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <filesystem>

#include "bench/measuring.h"
#include "engine/content/scenes.h"
#include "engine/content/settings.h"
#include "engine/core/clock.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "engine/device/files.h"
#include "engine/device/window.h"
#include "engine/draw/graphics.h"
#include "engine/stories/story_player.h"

namespace play {
namespace {

struct Route {
  const char *button, *screen;
};
constexpr Route routes[] = {{"charactersBtn", "CharacterScreen"}, {"boardsBtn", "HelmScreen"}};

/// The cost of a story's frames, without drawing. Files load in the background, as they do for a player.
struct Cost {
  double total = 0, slowest = 0;  // milliseconds
  int frames = 0;
};

// Each frame advances the game by 1/60 s, whatever it really took, and the next follows without a
// wait. Frames of 2, 9 and 4 ms give a total of 15, a slowest of 9 and a count of 3.
Cost Play(const std::string& story) {
  Cost cost;
  StoryPlayer drive("bench", story);
  while (drive.Step() == StoryPlayer::State::Playing) {
    const auto begin = std::chrono::steady_clock::now();
    application->Advance(1.0 / 60);
    const double milliseconds =
        std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count();
    cost = {cost.total + milliseconds, std::max(cost.slowest, milliseconds), cost.frames + 1};
  }
  return cost;
}

// The order matters: the globals are reset before anything is set up, the old save folder is gone
// before files opens it, and the window and the first scene exist before Launched.
void OpenMenu() {
  SetLogQuiet(true);
  GlobalBase::ResetAll();
  clock = {};
  *application;
  const std::filesystem::path folder = std::filesystem::temp_directory_path() / "play-bench";
  std::filesystem::remove_all(folder);
  files->Open(folder.string());
  OpenDefaultWindow();
  LoadSceneNow(FirstScene());
  application->Launched();
  Play("wait screen loading; introduced; wait screen FrontUI within 6000; wait 1");
}

void Visits(benchmark::State& state, Route route) {
  const std::string enter = Format("tap FrontUI/{0}; wait screen {1}", route.button, route.screen);
  const std::string leave = Format("wait 0.5; tap {0}/backBtn; wait screen FrontUI; wait 0.5", route.screen);
  for (auto _ : state) {
    OpenMenu();
    const Cost opening = Play(enter);
    state.counters["frames to the first picture"] = opening.frames;
    state.counters["their work, ms"] = opening.total;
    // Lets the work of the opening die down, so that it doesn't count as part of a fling.
    Play("wait 1");
    double slowest = 0;
    int calls = 0;
    for (int fling = 0; fling < 10; ++fling) {
      // The wait is part of the measured story, so the frames after the drag count too.
      slowest = std::max(slowest, Play("drag 530 820 76 820 0.1; wait 0.5").slowest);
      window->Capture();
      calls = std::max(calls, graphics->stats.drawCalls);
    }
    state.counters["slowest frame of a fling, ms"] = slowest;
    state.counters["draw calls"] = calls;
    Play(leave);
    state.counters["components after 1 visit"] = static_cast<double>(FindAll<Component>(true).size());
    // Starts at 1 because one visit is already over: 19 more make 20.
    for (int visit = 1; visit < 20; ++visit) Play(enter + "; " + leave);
    state.counters["after 20"] = static_cast<double>(FindAll<Component>(true).size());
  }
}

// Without manual time, the benchmark's own time covers everything in Visits, including the way to
// the menu. The results to compare are the counters.
const bool registered = [] {
  for (const Route route : routes)
    benchmark::RegisterBenchmark((std::string("selection/") + route.screen).c_str(), Visits, route)
        ->Iterations(1)
        ->Unit(benchmark::kMillisecond);
  return true;
}();

}  // namespace
}  // namespace play
