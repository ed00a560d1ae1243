#include "engine/physics/physics.h"

#include "bench/allocations.h"
#include "bench/engine/physics/track.h"
#include "engine/core/frame.h"

namespace play {
namespace {

void MoveForward(Object& runner) {
  const float z = runner.position().z + 2;
  runner.SetPosition({0, 0, z > 1900 ? 0 : z});
}

void Contacts(benchmark::State& state) {
  LayTrack(static_cast<int>(state.range(0)));
  Object& runner = PutRunner();
  for (int i = 0; i < 1000; ++i) {
    MoveForward(runner);
    frame->Run(1.0 / 60);
  }
  const AllocationCounter count(state);
  for (auto _ : state) {
    MoveForward(runner);
    clock.Advance(1.0 / 60);
    frame->physics();
  }
}
BENCHMARK(Contacts)->Name("world/contacts of a frame, by colliders at rest")->Arg(2000)->Arg(20'000);

void TenRays(benchmark::State& state) {
  LayTrack(20'000);
  for (auto _ : state)
    for (int i = 0; i < 10; ++i) benchmark::DoNotOptimize(Physics::Raycast({0, 20, 1000 + i}, {0, -1, 0}));
}
BENCHMARK(TenRays)->Name("world/ten rays down");

void Move(benchmark::State& state) {
  LayTrack(20'000);
  CharacterController& controller = *PutRunner().Get<CharacterController>();
  const AllocationCounter count(state);
  for (auto _ : state) {
    controller.Move({0, static_cast<float>(-state.range(0)) * 0.01f, 2});
    if (controller.object().position().z > 19'000) controller.object().SetPosition({0, 0, 0});
  }
}
BENCHMARK(Move)->Name("world/Move of the controller, sinking by hundredths")->Arg(5)->Arg(10'000);

/// Moves a piece onto the track from the place where all pieces are parked. Parking them again isn't timed.
void LayPiece(benchmark::State& state) {
  LayTrack(20'000);
  const std::vector<Object*> pieces(Scene::Persistent().roots().begin(), Scene::Persistent().roots().end());
  for (Object* piece : pieces) piece->SetPosition({0, -1000, 0});
  clock.Advance(1.0 / 60);
  frame->physics();
  float z = 0;
  std::size_t next = 0;
  for (auto _ : state) {
    pieces[next++ % pieces.size()]->SetPosition({0, 0, z += 100});
    if (next % pieces.size() == 0) {
      state.PauseTiming();
      for (Object* piece : pieces) piece->SetPosition({0, -1000, 0});
      frame->physics();
      state.ResumeTiming();
    }
    clock.Advance(1.0 / 60);
    frame->physics();
  }
}
BENCHMARK(LayPiece)->Name("world/laying a piece with 100 colliders");

}  // namespace
}  // namespace play
