/*
 * Measures the start-up step by step, up to the first picture, and up to the menu. Each iteration
 * resets the program with BeginProgram, does the preparation untimed, and lets Time measure the
 * rest and report it as manual time. Frames advance by a fixed 1/60 s with no wait between them,
 * so the results are the work done and not the time a player would wait.
 */
#include <benchmark/benchmark.h>

#include <chrono>
#include <filesystem>

#include "engine/content/scenes.h"
#include "engine/core/clock.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/device/application.h"
#include "engine/device/files.h"
#include "engine/device/window.h"
#include "game/startup/globalinit.h"
#include "game/startup/loadscene.h"

namespace play {
namespace {

// Makes every iteration a first start: nothing remains of the globals, the clock or the saved
// files of the one before. The folder has to be removed before files opens it.
void BeginProgram() {
  SetLogQuiet(true);
  GlobalBase::ResetAll();
  clock = {};
  *application;
  const std::filesystem::path folder = std::filesystem::temp_directory_path() / "play-bench";
  std::filesystem::remove_all(folder);             // a player who comes for the first time
  files->Open(folder.string());
}

// Reports seconds for the current iteration. Setup that shouldn't count has to happen before the
// call, outside the work.
template <class Work>
void Time(benchmark::State& state, Work work) {
  const auto begin = std::chrono::steady_clock::now();
  work();
  state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count());
}

/// One step of the start-up, after those before it.
void Step(benchmark::State& state, std::size_t number) {
  const std::span<const GlobalInit::StartUpStep> steps = GlobalInit::startUpSteps();
  for (auto _ : state) {
    BeginProgram();
    const std::unique_ptr<Object> object = Object::Bare("GlobalInit");
    auto* init = new GlobalInit();
    object->Adopt(init);                           // without running its steps
    // Later steps may need what earlier ones set up. For number 3, steps 0 to 2 run untimed first.
    for (std::size_t i = 0; i < number; ++i) steps[i].run(*init);
    Time(state, [&] { steps[number].run(*init); });
  }
}

/// From an open window to the loading screen on it.
void FirstPicture(benchmark::State& state) {
  for (auto _ : state) {
    BeginProgram();
    // Opened outside the timed work, so the cost of the window itself isn't part of the result.
    window->OpenOffscreen({720, 1280});
    Time(state, [] {
      LoadSceneNow("Launch");
      application->Launched();
      application->Advance(1.0 / 60);
      window->Shoot();
    });
  }
}

/// The work of all frames until the menu is there, and of the longest one. Nothing is drawn.
void Menu(benchmark::State& state) {
  for (auto _ : state) {
    BeginProgram();
    double longest = 0;
    Time(state, [&] {
      LoadSceneNow("Launch");
      application->Launched();
      // The limit of 1000 frames, about 16.7 s of game time, ends the loop even if the menu never
      // comes.
      for (int frames = 0; !*LoadScene::finished && frames < 1000; ++frames) {
        const auto begin = std::chrono::steady_clock::now();
        application->Advance(1.0 / 60);
        longest = std::max(longest, std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count());
      }
    });
    state.counters["longest frame, ms"] = longest;
  }
}

const bool registered = [] {
  // Manual time is needed because the loops also contain untimed preparation, which would
  // otherwise count.
  const auto add = [](const std::string& name, auto run) { benchmark::RegisterBenchmark(("startup/" + name).c_str(), run)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond); };
  // Captures the index by value, since the benchmarks run only after this loop is over.
  for (std::size_t i = 0; i < GlobalInit::startUpSteps().size(); ++i)
    add(std::string("step: ") + GlobalInit::startUpSteps()[i].name, [i](benchmark::State& state) { Step(state, i); });
  add("the first picture", FirstPicture);
  add("the menu", Menu);
  return true;
}();

}  // namespace
}  // namespace play
