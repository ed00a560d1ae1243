#pragma once

#include <benchmark/benchmark.h>

#include <ctime>
#include <string>

#include "engine/device/window.h"
#include "engine/draw/graphics.h"

namespace play {

/// The time of one of the system's clocks. The CPU clocks of the thread and the process don't count the work of other
/// programs.
inline double ClockSeconds(clockid_t which) {
  timespec time{};
  clock_gettime(which, &time);
  return static_cast<double>(time.tv_sec) + 1e-9 * static_cast<double>(time.tv_nsec);
}

/// Opens a window as large as the game's on a full HD screen, and draws it as a desktop without a graphics card does.
inline void OpenDefaultWindow() { window->OpenOffscreen({546, 972}, true); }

/// Compiles all shaders and uploads everything that is loaded to the graphics driver. In the game, the frames of the
/// loading screen and the menu do this.
inline void WarmUp() {
  window->Capture();
  do graphics->BeginFrame();
  while (graphics->stats.bytes > 0 || graphics->shaderPrograms().CompileNext());
  window->Capture();
}

/// Registers a benchmark that runs once and measures its own time.
template <class Case>
void MeasureOnce(const std::string& name, void (*measure)(benchmark::State&, const Case&), const Case& which) {
  benchmark::RegisterBenchmark(name.c_str(), measure, which)
      ->Iterations(1)
      ->UseManualTime()
      ->Unit(benchmark::kMillisecond);
}

}  // namespace play
