#include "bench/allocations.h"
#include "bench/measuring.h"
#include "engine/core/global.h"
#include "engine/device/application.h"
#include "engine/device/overlay.h"
#include "engine/device/preferences.h"
#include "engine/device/touches.h"
#include "engine/device/window.h"

namespace play {
namespace {

void ReadPreference(benchmark::State& state) {
  GlobalBase::ResetAll();
  for (int i = 0; i < 500; ++i) preferences->Write("some preference " + std::to_string(i), i);
  const AllocationCounter count(state);
  for (auto _ : state) benchmark::DoNotOptimize(preferences->ReadInt("some preference 250"));
}
BENCHMARK(ReadPreference);

/// A frame in which a finger moves and the overlay gets a line of text, but nothing is drawn.
void UnseenFrame(benchmark::State& state) {
  GlobalBase::ResetAll();
  *application;
  auto next = [x = 0.0f]() mutable {
    touches->Move(1, {x += 1, 0});
    application->Advance(1.0 / 60);
    overlay->DrawText({0, 0}, "60.00 FPS");
  };
  touches->Down(1, {0, 0});
  for (int i = 0; i < 10; ++i) next();
  const AllocationCounter count(state);
  for (auto _ : state) next();
}
BENCHMARK(UnseenFrame);

void CaptureWindow(benchmark::State& state) {
  GlobalBase::ResetAll();
  OpenDefaultWindow();
  overlay->DrawText({0, 0}, "60.00 FPS");
  for (auto _ : state) benchmark::DoNotOptimize(window->Capture());
}
BENCHMARK(CaptureWindow)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace play
