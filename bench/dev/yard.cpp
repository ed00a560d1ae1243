#include "bench/allocations.h"
#include "engine/content/scenes.h"
#include "engine/core/clock.h"
#include "engine/core/global.h"
#include "engine/device/application.h"

namespace play {
namespace {

void YardFrame(benchmark::State& state) {
  GlobalBase::ResetAll();
  clock = {};
  LoadSceneNow("Yard");
  for (int i = 0; i < 120; ++i) application->Advance(1.0 / 60);
  const CountAllocations count(state);
  for (auto _ : state) application->Advance(1.0 / 60);
  state.SetItemsProcessed(state.iterations());  // frames per second
}
BENCHMARK(YardFrame);

}  // namespace
}  // namespace play
