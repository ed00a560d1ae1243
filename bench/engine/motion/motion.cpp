#include "bench/allocations.h"
#include "bench/engine/physics/track.h"
#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/core/object.h"
#include "engine/motion/clip_player.h"
#include "engine/motion/clip_track.h"
#include "engine/physics/physics.h"

namespace play {
namespace {

/// A figure with the bones that a clip moves.
ClipPlayer& Figure(const Clip& clip) {
  Object& figure = MakeObject("figure");
  for (const ClipTrack& track : clip.tracks()) {
    const std::string& path = track.path;
    Object* parent = &figure;
    for (std::size_t begin = 0; begin < path.size();) {
      const std::size_t end = std::min(path.find('/', begin), path.size());
      const std::string name = path.substr(begin, end - begin);
      Object* const existing = parent->Child(name);
      parent = existing ? existing : &MakeObject(name, parent);
      begin = end + 1;
    }
  }
  return figure.Add<ClipPlayer>();
}

ClipPlayer& PreparePlayer(int clips) {
  GlobalBase::ResetAll();
  clock = {};
  const Asset<Clip> run = Load<Clip>("models/clips/run#run");
  ClipPlayer& player = Figure(*run);
  for (int i = 0; i < clips; ++i) player.Add(run, "run" + std::to_string(i));
  return player;
}

void Frame(benchmark::State& state) {
  ClipPlayer& player = PreparePlayer(static_cast<int>(state.range(0)));
  for (int i = 0; i < 3; ++i) {
    ClipState& clip = *player.State("run" + std::to_string(i));
    clip.layer = i;
    clip.SetWeight(0.5f);
    clip.SetEnabled(true);
  }
  frame->Run(1.0 / 60);
  const AllocationCounter count(state);
  for (auto _ : state) {
    clock.Advance(1.0 / 60);
    frame->animation();
  }
}
BENCHMARK(Frame)->Name("world/a figure's frame with 3 enabled clips, by clips")->Arg(3)->Arg(120);

void Start(benchmark::State& state) {
  ClipPlayer& player = PreparePlayer(120);
  const auto change = [&](int i) {
    player.CrossFade(i % 2 ? "run1" : "run2", 0.02f);
    player.QueueCrossFade("run3", 0.02f);
    clock.Advance(1.0 / 60);
    frame->animation();
  };
  int i = 0;
  while (i < 100) change(++i);
  const AllocationCounter count(state);
  for (auto _ : state) change(++i);
}
BENCHMARK(Start)->Name("world/a lane change of a figure with 120 clips");

/// The work on contacts, the character controller, rays and clips in one frame of a run.
void SimulatedFrame(benchmark::State& state) {
  LayTrack(20'000);
  Object& runner = PutRunner();
  CharacterController& controller = *runner.Get<CharacterController>();
  const Asset<Clip> run = Load<Clip>("models/clips/run#run");
  for (int i = 0; i < 3; ++i) {
    ClipPlayer& figure = Figure(*run);
    figure.Add(run);
    figure.Play("run");
  }
  const auto step = [&] {
    frame->Run(1.0 / 60);
    controller.Move({0, -0.05f, 2});
    for (int i = 0; i < 2; ++i) benchmark::DoNotOptimize(Physics::Raycast(runner.position(), {0, -1, 0}));
    if (runner.position().z > 19'000) runner.SetPosition({0, 0, 0});
  };
  for (int i = 0; i < 10'000; ++i) step();
  const AllocationCounter count(state);
  for (auto _ : state) step();
  state.counters["times real time"] = benchmark::Counter(1.0 / 60, benchmark::Counter::kIsIterationInvariantRate);
}
BENCHMARK(SimulatedFrame)->Name("world/a simulated frame: contacts, controller, rays, three figures");

}  // namespace
}  // namespace play
