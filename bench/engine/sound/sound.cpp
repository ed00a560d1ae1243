#include "bench/allocations.h"
#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/core/object.h"
#include "engine/sound/sound_source.h"
#include "engine/sound/sound_system.h"

namespace play {
namespace {

std::vector<SoundSource*> Sources(int count) {
  GlobalBase::ResetAll();
  clock = {};
  const Asset<SoundClip> coin = Load<SoundClip>("sounds/coin");
  soundSystem->RecordTo("/dev/null");
  std::vector<SoundSource*> sources;
  for (int i = 0; i < count; ++i) {
    sources.push_back(&MakeObject("source").Add<SoundSource>());
    sources.back()->clip = coin;
    sources.back()->SetSpatialBlend(1);
  }
  return sources;
}

void Frame(benchmark::State& state) {
  const std::vector<SoundSource*> sources = Sources(static_cast<int>(state.range(0)));
  for (int i = 0; i < 10; ++i) {
    sources[static_cast<std::size_t>(i)]->loop = true;
    sources[static_cast<std::size_t>(i)]->Play();
  }
  frame->Run(1.0 / 60);
  const AllocationCounter count(state);
  for (auto _ : state) frame->Run(1.0 / 60);
}
BENCHMARK(Frame)->Name("world/a frame of sound with 10 playing, mixed, by sources")->Arg(10)->Arg(200);

void Start(benchmark::State& state) {
  SoundSource& source = *Sources(1).front();
  const auto play = [&] {
    source.Play();
    frame->Run(1.0 / 60);
  };
  for (int i = 0; i < 10; ++i) play();
  const AllocationCounter count(state);
  for (auto _ : state) play();
}
BENCHMARK(Start)->Name("world/starting a sound, with its frame");

}  // namespace
}  // namespace play
