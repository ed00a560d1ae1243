#include "bench/allocations.h"
#include "engine/content/scenes.h"
#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/core/object.h"
#include "engine/device/window.h"

namespace play {
namespace {

void Open() {
  GlobalBase::ResetAll();
  clock = {};
  LoadSceneNow("Street");
  for (int i = 0; i < 3600; ++i) frame->Run(1.0 / 60);  // until all has its largest size
}

void Simulated(benchmark::State& state) {
  Open();
  const CountAllocations count(state);
  for (auto _ : state) frame->Run(1.0 / 60);
  state.counters["times real time"] = benchmark::Counter(1.0 / 60, benchmark::Counter::kIsIterationInvariantRate);
}
BENCHMARK(Simulated)->Name("world/a frame of the street scene without drawing");

void Drawn(benchmark::State& state) {
  Open();
  window->OpenOffscreen({720, 1280});
  for (int i = 0; i < 3; ++i) window->Shoot();
  for (auto _ : state) window->Shoot();
}
BENCHMARK(Drawn)->Name("world/a picture of the street scene")->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();

}  // namespace
}  // namespace play
