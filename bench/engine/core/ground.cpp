#include "bench/allocations.h"
#include "engine/core/clock.h"
#include "engine/core/event.h"
#include "engine/core/fields.h"
#include "engine/core/frame.h"
#include "engine/core/object.h"

namespace play {
namespace {

class Stepper : public Component {
 public:
  COMPONENT(Stepper, number, other)
  int number = 0;
  OptionalRef<Stepper> other;
  void Step() override { ++number; }
};
DEFINE(Stepper)

class Idle : public Component {
 public:
  COMPONENT(Idle, number)
  int number = 0;
};
DEFINE(Idle)

Object& ResetScene() {
  GlobalBase::ResetAll();
  clock = {};
  return MakeObject("top");
}

Object& Tree(Object& top, int count) {
  Object* parent = &top;
  for (int i = 0; i < count; ++i) {
    Object& object = MakeObject("child", i % 10 == 9 ? parent : &top);
    if (i % 10 == 0) parent = &object;
    object.Add<Stepper>();
  }
  return top;
}

void PlainLoop(benchmark::State& state) {
  Tree(ResetScene(), 10'000);
  const std::vector<Stepper*> all = FindAll<Stepper>();
  for (auto _ : state)
    for (Component* each : all) each->Step();
}
BENCHMARK(PlainLoop)->Name("ground/10000 virtual calls in a plain loop");

void Steps(benchmark::State& state) {
  Object& top = Tree(ResetScene(), 10'000);
  for (int i = 0; i < state.range(0); ++i) top.Add<Idle>();
  frame->Run(0.01);
  frame->Run(0.01);
  const AllocationCounter count(state);
  for (auto _ : state) frame->Run(0.01);
}
BENCHMARK(Steps)->Name("ground/frame of 10000 steps, and others without one")->Arg(0)->Arg(10'000);

void MoveAndRead(benchmark::State& state) {
  Object& top = Tree(ResetScene(), static_cast<int>(state.range(0)));
  Object& child = *top.children().back();
  float x = 0;
  for (auto _ : state) {
    top.SetLocalPosition({x += 1, 0, 0});
    benchmark::DoNotOptimize(child.position());
  }
}
BENCHMARK(MoveAndRead)->Name("ground/move a root and read one below it")->Arg(10)->Arg(1000);

void OffAndOn(benchmark::State& state) {
  Object& top = Tree(ResetScene(), 500);
  frame->Run(0.01);
  for (auto _ : state) {
    top.SetActive(false);
    top.SetActive(true);
  }
}
BENCHMARK(OffAndOn)->Name("ground/switch 500 objects off and on");

void PlainWalk(benchmark::State& state) {
  Object& top = Tree(ResetScene(), 500);
  for (auto _ : state) benchmark::DoNotOptimize(top.GetAllBelow<Stepper>(true).size());
}
BENCHMARK(PlainWalk)->Name("ground/walk over 500 objects");

void MakeByCode(benchmark::State& state) {
  Object& top = ResetScene();
  for (auto _ : state) {
    Object& made = MakeObject("made", &top);
    Tree(made, 200);
    Destroy(&made);
    frame->Run(0.01);
  }
}
BENCHMARK(MakeByCode)->Name("ground/make 200 objects by code");

void MakeByCopy(benchmark::State& state) {
  Object& top = ResetScene();
  Object& original = MakeObject("original");
  original.SetActive(false);
  Tree(original, 200);
  for (auto _ : state) {
    Object& made = Copy(original, &top);
    made.SetActive(true);
    Destroy(&made);
    frame->Run(0.01);
  }
}
BENCHMARK(MakeByCopy)->Name("ground/copy 200 objects");

Routine Waiting() {
  for (;;) co_await Seconds(1e9);
}
Routine EveryFrame() {
  for (;;) co_await NextFrame();
}
void WaitingRoutines(benchmark::State& state) {
  Idle& host = ResetScene().Add<Idle>();
  for (int i = 0; i < state.range(0); ++i) host.Start(Waiting());
  const AllocationCounter count(state);
  for (auto _ : state) frame->Run(0.01);
}
BENCHMARK(WaitingRoutines)->Name("ground/frame with routines that wait for seconds")->Arg(10)->Arg(1000);

void RunningRoutines(benchmark::State& state) {
  Idle& host = ResetScene().Add<Idle>();
  for (int i = 0; i < 1000; ++i) host.Start(EveryFrame());
  frame->Run(0.01);
  const AllocationCounter count(state);
  for (auto _ : state) frame->Run(0.01);
}
BENCHMARK(RunningRoutines)->Name("ground/frame with 1000 routines that go on in each");

void StartRoutine(benchmark::State& state) {
  Idle& host = ResetScene().Add<Idle>();
  host.Stop(host.Start(EveryFrame()));
  const AllocationCounter count(state);
  for (auto _ : state) host.Stop(host.Start(EveryFrame()));
}
BENCHMARK(StartRoutine)->Name("ground/start and stop a routine");

struct Listener : RefTarget {
  int sum = 0;
  void OnEvent(int number) { sum += number; }
};
void RaiseEvent(benchmark::State& state) {
  Event<int> event;
  std::array<Listener, 10> listeners;
  for (Listener& listener : listeners) event.Add(&listener, &Listener::OnEvent);
  const AllocationCounter count(state);
  for (auto _ : state) event(1);
}
BENCHMARK(RaiseEvent)->Name("ground/raise an event with 10 handlers");

}  // namespace
}  // namespace play
