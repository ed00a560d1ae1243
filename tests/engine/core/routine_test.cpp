#include "engine/core/routine.h"

#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/frame.h"
#include "engine/core/log.h"
#include "tests/support/logged_errors.h"

namespace play {
namespace {

class Worker : public Component {
 public:
  COMPONENT(Worker)
  std::vector<std::string> done;
  void Do(const std::string& what) { done.push_back(what + "@" + std::to_string(clock.frameCount)); }
};
DEFINE(Worker)

/// Counts its instances, which shows whether a routine's local variables are destroyed exactly once.
struct Local {
  static inline int alive = 0;
  Local() { ++alive; }
  Local(const Local&) { ++alive; }
  ~Local() { --alive; }
};

class RoutineTest : public testing::Test {
 protected:
  RoutineTest() {
    GlobalBase::ResetAll();
    clock = {};
    Local::alive = 0;
    SetLogQuiet(true);
    worker = &MakeObject("worker").Add<Worker>();
  }
  static void Run(int frames = 1, double seconds = 1.0 / 64) {
    for (int i = 0; i < frames; ++i) frame->Run(seconds);
  }
  Ref<Worker> worker;
};
using Done = std::vector<std::string>;

Routine Frames3(Ref<Worker> worker, Local) {
  Local local;
  worker->Do("begin");
  co_await NextFrame();
  worker->Do("next");
  co_await Frames(2);
  worker->Do("end");
}

TEST_F(RoutineTest, TheFirstSectionRunsInsideStart) {
  const RoutineHandle handle = worker->Start(Frames3(worker, {}));
  EXPECT_EQ(worker->done, (Done{"begin@0"}));
  Run(3);
  EXPECT_EQ(worker->done, (Done{"begin@0", "next@1", "end@3"}));
  EXPECT_FALSE(handle.Running());
  EXPECT_EQ(Local::alive, 0);
}

Routine Timed(Ref<Worker> worker) {
  co_await Seconds(0);
  worker->Do("0");
  co_await Seconds(1.0 / 32);
  worker->Do("game");
  co_await RealSeconds(1.0 / 32);
  worker->Do("real");
}

TEST_F(RoutineTest, GameTimeStandsStillInAPause) {
  worker->Start(Timed(worker));
  Run();
  clock.timeScale = 0;
  Run(5);
  EXPECT_EQ(worker->done, (Done{"0@1"}));
  clock.timeScale = 1;
  Run(2);
  clock.timeScale = 0;
  Run(2);
  EXPECT_EQ(worker->done, (Done{"0@1", "game@8", "real@10"}));
}

Routine Inner(Ref<Worker> worker, int frames) {
  const Local local;
  co_await Frames(frames);
  worker->Do("inner");
  if (frames == 3) throw std::runtime_error("three");
}
Routine Outer(Ref<Worker> worker, int frames) {
  try {
    co_await Inner(worker, frames);
  } catch (const std::exception& error) {
    worker->Do(error.what());
  }
  worker->Do("outer");
}

TEST_F(RoutineTest, GoesOnInTheFrameInWhichTheAwaitedOneEnds) {
  worker->Start(Outer(worker, 2));
  Run(3);
  EXPECT_EQ(worker->done, (Done{"inner@2", "outer@2"}));
  worker->done.clear();
  worker->Start(Outer(worker, 3));
  Run(3);
  EXPECT_EQ(worker->done, (Done{"inner@6", "three@6", "outer@6"}));
  EXPECT_EQ(CaughtExceptionCount(), 0);
}

TEST_F(RoutineTest, IsStoppedWithTheOneThatAwaitsIt) {
  const RoutineHandle handle = worker->Start(Outer(worker, 5));
  Run();
  EXPECT_EQ(Local::alive, 1);
  worker->Stop(handle);
  EXPECT_EQ(Local::alive, 0);
  Run(9);
  EXPECT_EQ(worker->done, Done{});
}

Routine AfterHandle(Ref<Worker> worker, RoutineHandle handle) {
  co_await handle;
  worker->Do("after");
}

TEST_F(RoutineTest, AwaitsAHandleHoweverItEnds) {
  const RoutineHandle first = worker->Start(Frames3(worker, {}));
  worker->Start(AfterHandle(worker, first));
  Run(3);
  EXPECT_EQ(worker->done.back(), "after@3");
  const RoutineHandle second = worker->Start(Frames3(worker, {}));
  worker->Start(AfterHandle(worker, second));
  worker->Stop(second);
  Run();
  EXPECT_EQ(worker->done.back(), "after@4");
}

Routine Replace(Ref<Worker> worker) {
  const Local local;
  co_await NextFrame();
  worker->StopRoutines();
  worker->Start(Frames3(worker, {}));
  worker->Do("section ends");
  co_await NextFrame();
  worker->Do("never");
}

TEST_F(RoutineTest, StopsItsOwnComponentAndStartsANewOne) {
  worker->Start(Replace(worker));
  Run(4);
  EXPECT_EQ(worker->done, (Done{"begin@1", "section ends@1", "next@2", "end@4"}));
  EXPECT_EQ(Local::alive, 0);
}

Routine OffAndOn(Ref<Worker> worker) {
  co_await NextFrame();
  worker->object().SetActive(false);
  worker->object().SetActive(true);
  worker->Start(Frames3(worker, {}));
  co_await NextFrame();
  worker->Do("never");
}

TEST_F(RoutineTest, EndsWithItsObjectAndRunsOnWithoutItsComponent) {
  worker->Start(OffAndOn(worker));
  worker->Start(Timed(worker));
  Run(2);
  EXPECT_EQ(worker->done, (Done{"begin@1", "next@2"}));
  worker->SetEnabled(false);
  Run(2);
  EXPECT_EQ(worker->done.back(), "end@4");
  worker->object().SetActive(false);
  ExpectError("a routine was not started");
  EXPECT_FALSE(worker->Start(Frames3(worker, {})).Running());
  EXPECT_EQ(worker->done.size(), 3u);
}

Routine Waits(Ref<Worker> worker, std::shared_ptr<bool> flag) {
  co_await Until([flag] { return *flag; });
  worker->Do("flag");
  co_await EndOfFrame();
  worker->Do("end of frame");
  co_await EndOfFrame();
  worker->Do("end of next");
}

TEST_F(RoutineTest, WaitsForConditionsAndTheEndOfTheFrame) {
  const auto flag = std::make_shared<bool>(false);
  worker->Start(Waits(worker, flag));
  Run(2);
  *flag = true;
  Run(2);
  EXPECT_EQ(worker->done, (Done{"flag@3", "end of frame@3", "end of next@4"}));
}

Routine Fails(Ref<Worker> worker) {
  worker->Do("fails");
  throw std::runtime_error("broken");
  co_return;
}

TEST_F(RoutineTest, AnExceptionEndsItAndTheStarterGoesOn) {
  ExpectError("routine: broken");
  const RoutineHandle handle = worker->Start(Fails(worker));
  EXPECT_TRUE(handle.FailedAtStart());
  EXPECT_EQ(LogLines().back().path, "/worker");
}

struct State {
  Routine routine;
  std::vector<std::string> done;
};
Routine FirstState(State* state);
Routine SecondState(State* state) {
  state->done.push_back("second");
  co_await NextFrame();
  state->done.push_back("second again");
}
Routine FirstState(State* state) {
  const Local local;
  state->done.push_back("first");
  co_await NextFrame();
  state->routine = SecondState(state);  // replaces itself, but runs on to its next wait
  state->done.push_back("first ends");
  co_await NextFrame();
  state->done.push_back("never");
}

TEST_F(RoutineTest, SteppedByHandAndReplacedFromInside) {
  State state;
  state.routine = FirstState(&state);
  EXPECT_EQ(state.done.size(), 0u);
  EXPECT_TRUE(state.routine.Step());
  state.routine.Step();
  EXPECT_EQ(Local::alive, 0);
  EXPECT_TRUE(state.routine.Step());
  EXPECT_FALSE(state.routine.Step());
  EXPECT_FALSE(state.routine.Step());
  EXPECT_EQ(state.done, (std::vector<std::string>{"first", "first ends", "second", "second again"}));
}

}  // namespace
}  // namespace play
