/*
 * Drives a state machine on a screen through a small chart and reads the result from the x
 * position of the child "arm", which the clips move. An empty trigger lets a state go on by itself
 * when its clip ends, a named one waits for SetTrigger. The clips have distinct values, so that
 * ArmX tells which state plays and how far it is.
 */
#include "engine/motion/state_machine.h"

#include <gtest/gtest.h>

#include "engine/core/object.h"
#include "tests/engine/motion/clips.h"
#include "tests/support/stage.h"

namespace play {
namespace {

class StateMachineTest : public testing::Test {
 protected:
  Stage stage;
  Object& screen = MakeObject("Screen");
  Object& arm = MakeObject("arm", &screen);
  StateMachine& machine = screen.Add<StateMachine>([](StateMachine& made) {
    auto chart = std::make_shared<StateChart>();
    chart->states["enter"].clip = MakeClip("enter", 0, 10, 0.5f);
    chart->states["stay"] = {MakeClip("stay", 20, 20, 1), MakeClip("sway", 40, 40, 2), "wind", 1};
    chart->states["exit"].clip = MakeClip("exit", 10, 0, 0.5f);
    chart->states["gone"];
    chart->transitions = {{"enter", "stay", "", 0},
                          {"enter", "exit", "trigger", 0},
                          {"stay", "exit", "trigger", 0.2f},
                          {"exit", "gone", "", 0}};
    made.chart = {chart};
  });
  float ArmX() const { return arm.localPosition().x; }
};

TEST_F(StateMachineTest, LeadsAScreenInAndOut) {
  std::vector<std::string> calls;
  bool half = false;
  // The time is a fraction of the clip: 0.6 of 0.5 seconds is 18 frames, between the checks after
  // 12 and 24 frames.
  machine.OnState("enter", [&](float time) {
    if (time >= 0.6f && !std::exchange(half, true)) calls.push_back("shown");
  });
  machine.OnLeave("exit", [&] { calls.push_back("hidden"); });
  stage.Frames(12);
  EXPECT_EQ(calls, std::vector<std::string>{});
  stage.Frames(12);
  EXPECT_EQ(calls, std::vector<std::string>{"shown"});
  stage.Frames(10);
  EXPECT_EQ(machine.current(), "stay");
  EXPECT_EQ(ArmX(), 20);
  machine.SetNumber("wind", 0.5f);
  stage.Frames();
  EXPECT_FLOAT_EQ(ArmX(), 30);
  EXPECT_FLOAT_EQ(machine.CurrentLength(), 1.5f);

  machine.SetTrigger("trigger");
  stage.Frames(1 + 6);  // half of the fade
  // The old state still gives 30, and the new one has gone 0.1 of its 0.5 seconds from 10 to 0,
  // which gives 8.
  EXPECT_NEAR(ArmX(), (30 + 8) / 2.0f, 0.2);
  stage.Seconds(0.5);
  EXPECT_EQ(calls, (std::vector<std::string>{"shown", "hidden"}));
  EXPECT_EQ(machine.current(), "gone");
}

TEST_F(StateMachineTest, EachActivationStartsOver) {
  machine.SetEnabled(false);  // like a row of a list that waits for its turn
  machine.Advance(0);
  EXPECT_EQ(ArmX(), 0);
  machine.Advance(0.4f);
  EXPECT_NEAR(ArmX(), 8, 1e-4);
  machine.SetEnabled(true);
  stage.Frames(1);
  EXPECT_GT(ArmX(), 8);

  // Deactivation forgets the trigger and the progress: three frames later the arm is at 0.05 / 0.5
  // * 10 = 1 again.
  machine.SetTrigger("trigger");
  screen.SetActive(false);
  screen.SetActive(true);
  stage.Frames(3);
  EXPECT_EQ(machine.current(), "enter");
  EXPECT_NEAR(ArmX(), 1, 1e-3);
  machine.Play("exit");
  machine.Play("nowhere");
  EXPECT_TRUE(stage.Logged("nowhere"));
  EXPECT_EQ(machine.current(), "exit");
}

}  // namespace
}  // namespace play
