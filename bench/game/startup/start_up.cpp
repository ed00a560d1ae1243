/*
 * Measures the start-up at three scales: single steps of GlobalInit, single parts of the way to
 * the first picture, and the whole way to the menu. Each iteration begins with BeginProgram,
 * repeats untimed whatever has to come before, and passes only the measured work to Time. Time
 * reports it as manual time, which is why every benchmark here is registered with UseManualTime.
 */
#include <benchmark/benchmark.h>

#include <chrono>
#include <filesystem>

#include "bench/measuring.h"
#include "engine/content/scenes.h"
#include "engine/content/settings.h"
#include "engine/core/clock.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/device/application.h"
#include "engine/device/files.h"
#include "engine/device/frame_pacer.h"
#include "engine/device/window.h"
#include "game/startup/global_init.h"
#include "game/startup/load_scene.h"

namespace play {
namespace {

// The iterations share one process, so each has to clear the globals, the clock and the saved
// files that the one before left. The folder is removed before files opens it.
void BeginProgram() {
  SetLogQuiet(true);
  GlobalBase::ResetAll();
  clock = {};
  *application;
  const std::filesystem::path folder = std::filesystem::temp_directory_path() / "play-bench";
  std::filesystem::remove_all(folder);  // as for a new player
  files->Open(folder.string());
}

// Must be called once in each iteration, because the benchmark takes its time only from here. The
// value is in seconds.
template <class Work> void Time(benchmark::State& state, Work work) {
  const auto begin = std::chrono::steady_clock::now();
  work();
  state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count());
}

/// Times one step of the start-up, after all the steps before it.
void Step(benchmark::State& state, std::size_t index) {
  const std::span<const GlobalInit::StartUpStep> steps = GlobalInit::startUpSteps();
  for (auto _ : state) {
    BeginProgram();
    const std::unique_ptr<Object> object = Object::MakeDetached("GlobalInit");
    auto* init = new GlobalInit();
    object->Adopt(init);  // this doesn't run its steps
    // For index 2, steps 0 and 1 run untimed and step 2 is timed.
    for (std::size_t i = 0; i < index; ++i) steps[i].run(*init);
    Time(state, [&] { steps[index].run(*init); });
  }
}

/// One part of the work that has to be done before the player sees the loading screen.
struct Part {
  const char* name;
  void (*run)();
};
// The order is that of a real start, and each part relies on those before it. FirstPicture also
// uses the position in this array.
constexpr Part firstPicture[] = {
    {"the window", [] { OpenDefaultWindow(); }},
    {"the first scene", [] { LoadSceneNow(FirstScene()); }},
    {"its first frame",
     [] {
       application->Launched();
       application->Advance(1.0 / 60);
     }},
    {"drawing it", [] { window->Capture(); }},
};

void FirstPicture(benchmark::State& state, const Part& part) {
  for (auto _ : state) {
    BeginProgram();
    // The span ends just before the part itself, so the first part has nothing to run beforehand.
    // This works only if the reference points into firstPicture; a copy of the part would give a
    // meaningless range.
    for (const Part& before : std::span(firstPicture, &part)) before.run();
    Time(state, part.run);
  }
}

/// Times the start-up from the first scene to the menu in real time, without drawing. Also reports the longest frame.
void Menu(benchmark::State& state) {
  // Lives outside the loop, so it is the longest frame of all iterations together.
  double longest = 0;
  for (auto _ : state) {
    BeginProgram();
    Time(state, [&] {
      LoadSceneNow(FirstScene());
      application->Launched();
      // The result of the first Wait is dropped, so Advance gets only the times between frames of
      // this loop.
      for (framePacer->Wait(); !*LoadScene::finished;) {
        const double elapsed = framePacer->Wait();
        // Begins after the wait, so the pacer's pause counts in the total time but not in the
        // longest frame.
        const auto begin = std::chrono::steady_clock::now();
        application->Advance(elapsed);
        longest = std::max(longest,
                           std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count());
      }
    });
  }
  state.counters["longest frame, ms"] = longest;
}

const bool registered = [] {
  const auto add = [](const std::string& name, auto run) {
    benchmark::RegisterBenchmark(("startup/" + name).c_str(), run)
        ->UseManualTime()
        ->Iterations(5)
        ->Unit(benchmark::kMillisecond);
  };
  // The index is captured by value, because the benchmark runs long after this loop has ended. The
  // parts below can be captured by reference, since their array lasts as long as the program.
  for (std::size_t i = 0; i < GlobalInit::startUpSteps().size(); ++i)
    add(std::string("step: ") + GlobalInit::startUpSteps()[i].name, [i](benchmark::State& state) { Step(state, i); });
  for (const Part& part : firstPicture)
    add(std::string("first picture: ") + part.name, [&part](benchmark::State& state) { FirstPicture(state, part); });
  add("the menu", Menu);
  return true;
}();

}  // namespace
}  // namespace play
