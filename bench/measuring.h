#pragma once

#include <benchmark/benchmark.h>

#include <ctime>
#include <string>

#include "engine/device/window.h"
#include "engine/draw/graphics.h"

namespace play {

/// By one of the system's clocks. Those of the thread and the process don't count what else the machine does.
inline double SecondsOf(clockid_t which) {
  timespec time{};
  clock_gettime(which, &time);
  return static_cast<double>(time.tv_sec) + 1e-9 * static_cast<double>(time.tv_nsec);
}

/// The window that a desktop of 1080 lines gets, drawn as it is there without a graphics card.
inline void OpenUsualWindow() { window->OpenOffscreen({546, 972}, true); }

/// Compiles all shaders and sends all that is loaded, as the frames of the loading screen and the menu do.
inline void WarmUp() {
  window->Shoot();
  do graphics->BeginFrame();
  while (graphics->cost.bytes > 0 || graphics->programs().CompileNext());
  window->Shoot();
}

/// A benchmark that is played once and tells its own time.
template <class Case>
void MeasureOnce(const std::string& name, void (*measure)(benchmark::State&, const Case&), const Case& which) {
  benchmark::RegisterBenchmark(name.c_str(), measure, which)
      ->Iterations(1)
      ->UseManualTime()
      ->Unit(benchmark::kMillisecond);
}

}  // namespace play
