/*
 * Checks delayed calls, tweens and observable variables, the first two by running frames by hand.
 * A frame lasts 0.0625 seconds, which floating point holds exactly, so delays can be stated as
 * frame numbers: 0.25 seconds are 4 frames. The fixture resets globals and clock first, as the
 * recorded frame numbers count from 0.
 */
#include "engine/core/delay.h"

#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/core/my_tween.h"
#include "engine/core/object.h"
#include "engine/core/variable.h"

namespace play {
namespace {

class DelayTest : public testing::Test {
 protected:
  DelayTest() {
    GlobalBase::ResetAll();
    clock = {};
  }
  void Run(int frames) {
    for (int i = 0; i < frames; ++i) frame->Run(0.0625);
  }
  std::function<void()> Note(const std::string& what) {
    // The frame number is read when the function is called, not when it is made.
    return [this, what] { done.push_back(what + "@" + std::to_string(clock.frameCount)); };
  }
  std::function<void(float)> Collect() {
    return [this](float value) { values.push_back(value); };
  }
  std::vector<std::string> done;
  std::vector<float> values;
};
using Done = std::vector<std::string>;
using Values = std::vector<float>;

TEST_F(DelayTest, ActsOnceAfterItsTime) {
  DelayInvoke::delayDo(Note("game"), 0.5f);
  DelayInvoke::delayDo(Note("next"), 0);
  DelayInvoke::delayDo(Note("real"), 0.25f, true);
  // Without a delay, real time acts within the call itself, while game time still waits for the
  // next frame.
  DelayInvoke::delayDo(Note("now"), 0, true);
  DelayInvoke::delayDo({}, 0.1f);
  const RoutineHandle stopped = DelayInvoke::delayDo(Note("stopped"), 0.25f);
  EXPECT_EQ(done, (Done{"now@0"}));
  DelayInvoke::stopCoroutine(stopped);

  // Game time stands still for four frames, so "game" has its full 8 frames left and comes at 4 +
  // 8 = 12. "next" waits for a frame, not for time, and comes regardless.
  clock.timeScale = 0;
  Run(4);
  EXPECT_EQ(done, (Done{"now@0", "next@1", "real@4"}));
  clock.timeScale = 1;
  Run(9);
  EXPECT_EQ(done, (Done{"now@0", "next@1", "real@4", "game@12"}));
}

TEST_F(DelayTest, OutlivesItsStarter) {
  Object& starter = MakeObject("starter");
  CoroutineC::StartCoroutineC(DelayInvoke::start(Note("late"), 0.25f));
  Destroy(&starter);
  // The call is due in the fourth frame; the fifth shows that it isn't repeated.
  Run(5);
  EXPECT_EQ(done, (Done{"late@4"}));
}

TEST_F(DelayTest, TweensMoveAtConstantSpeedAndEndExactly) {
  CoroutineC::StartCoroutineC(myTween::To(0.3f, Collect()));
  EXPECT_EQ(values, (Values{0}));
  Run(9);
  // 0.3 seconds are 4.8 frames: the value at the start, four steps, and a fifth that is cut to
  // exactly 1. The remaining frames add nothing.
  ASSERT_EQ(values.size(), 6u);
  EXPECT_FLOAT_EQ(values[1], 0.0625f / 0.3f);
  EXPECT_EQ(values.back(), 1);

  values.clear();
  // Without a duration, the start value 5 is skipped and only the end is reported.
  CoroutineC::StartCoroutineC(myTween::To(0, 5, 7, Collect()));
  EXPECT_EQ(values, (Values{7}));

  values.clear();
  clock.timeScale = 0;
  CoroutineC::StartCoroutineC(myTween::RealtimeTo(0.125f, 4, 8, Collect()));
  CoroutineC::StartCoroutineC(myTween::To(0.125f, 100, 200, Collect()));
  Run(2);
  // The real-time tween takes two frames. The other is frozen at its start, but still reports in
  // each frame, after the one that was started earlier.
  EXPECT_EQ(values, (Values{4, 100, 6, 100, 8, 100}));
}

TEST(Variable, NotifiesOfChangesOnly) {
  Values notified;
  RefTarget owner;
  Variable<bool> variable(true);
  variable.OnChange.Add(&owner, [&](bool value) { notified.push_back(value); });
  variable.Set(true);
  variable.Set(false);
  variable.FireOnChange();
  // Setting the same value was silent; the change gave the first 0 and FireOnChange the second,
  // without a change.
  EXPECT_EQ(notified, (Values{0, 0}));
  EXPECT_FALSE(variable());
}

TEST(Variable, IsTrueWhileAnyoneHoldsIt) {
  Values notified;
  RefTarget owner, roll, board;
  VariableBool held;
  held.OnChange.Add(&owner, [&](bool value) { notified.push_back(value); });
  held.Add(&roll);
  held.Add(&roll);
  held.Add(&board);
  held.Remove(&roll);
  EXPECT_TRUE(held());
  held.Remove(&roll);
  // The board has held it until here, so Clear causes the only notification of false.
  held.Clear();
  EXPECT_FALSE(held());
  EXPECT_EQ(notified, (Values{1, 0}));
}

}  // namespace
}  // namespace play
