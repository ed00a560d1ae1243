#include "engine/device/touches.h"

#include <gtest/gtest.h>

#include "engine/core/text.h"
#include "engine/device/application.h"
#include "engine/device/back_key.h"
#include "engine/device/window.h"
#include "tests/support/stage.h"

namespace play {
namespace {

/// The touches that the next frame shows, such as "1 Began 10 20, 2 Moved 3 4".
std::string NextFrame(Stage& stage) {
  static constexpr const char* phases[] = {"Began", "Moved", "Stationary", "Ended", "Cancelled"};
  stage.Frames();
  std::vector<std::string> shown;
  for (const Touch& touch : touches->all())
    shown.push_back(
        Format("{0} {1} {2} {3}", touch.id, phases[static_cast<int>(touch.phase)], touch.position.x, touch.position.y));
  return Join(shown, ", ");
}

TEST(Touches, ShowOnePhaseAFrame) {
  Stage stage;
  touches->Down(1, {10, 20});
  touches->Move(1, {11, 20});
  touches->Move(1, {30, 40});
  touches->Up(1, {30, 41});
  touches->Down(1, {5, 5});
  EXPECT_EQ(NextFrame(stage), "1 Began 10 20");
  EXPECT_EQ(NextFrame(stage), "1 Moved 30 40") << "of several moves the last one counts";
  EXPECT_EQ(NextFrame(stage), "1 Ended 30 41");
  EXPECT_EQ(NextFrame(stage), "1 Began 5 5");
  EXPECT_EQ(NextFrame(stage), "1 Stationary 5 5");
  touches->Up(1, {5, 5});
  EXPECT_EQ(NextFrame(stage), "1 Ended 5 5");
  EXPECT_EQ(NextFrame(stage), "");
  touches->Move(1, {6, 6});  // a mouse that moves while no button is pressed
  touches->Up(1, {6, 6});
  EXPECT_EQ(NextFrame(stage), "");
}

TEST(Touches, ASecondFingerCountsWhileTheFirstRests) {
  Stage stage;
  const auto next = [&] {
    stage.Frames();
    const Touch *pressed = touches->pressed(), *released = touches->released();
    return std::pair(pressed ? pressed->id : 0, released ? released->id : 0);
  };
  touches->Down(7, {});
  EXPECT_EQ(next(), std::pair(7, 0));
  touches->Down(8, {});
  EXPECT_EQ(next(), std::pair(8, 0));
  EXPECT_EQ(next(), std::pair(0, 0));
  touches->Up(8, {});
  EXPECT_EQ(next(), std::pair(0, 8));
  EXPECT_EQ(next(), std::pair(0, 0));
}

TEST(Touches, GesturesTakeTheirTimeAndFollowEachOther) {
  Stage stage;
  window->Resize({720, 1280});
  touches->Swipe({0, 1}, {300, 600});
  touches->Play({1, 2}, {1, 2}, 0);
  EXPECT_EQ(NextFrame(stage), "-2 Began 300 600");
  EXPECT_EQ(NextFrame(stage), "-2 Moved 300 630");
  stage.Frames(4);
  EXPECT_EQ(NextFrame(stage), "-2 Ended 300 780") << "a quarter of the screen's width in 0.1 s";
  EXPECT_TRUE(touches->playing());
  EXPECT_EQ(NextFrame(stage), "-2 Began 1 2");
  EXPECT_EQ(NextFrame(stage), "-2 Stationary 1 2");
  EXPECT_EQ(NextFrame(stage), "-2 Ended 1 2");
  EXPECT_FALSE(touches->playing());
  EXPECT_EQ(NextFrame(stage), "");

  touches->Swipe({1, 0}, {0, 0});
  stage.Frame(0.5);
  stage.Frame(0.5);
  EXPECT_EQ(touches->all().at(0).phase, TouchPhase::Moved) << "even in long frames, the finger is seen moving";
  stage.Frame(0.5);
  EXPECT_EQ(touches->all().at(0).phase, TouchPhase::Ended);
}

TEST(Touches, TheWheelDragsAndPressesNothing) {
  Stage stage;
  touches->Scroll({100, 600}, {0, -80});
  EXPECT_EQ(NextFrame(stage), "-3 Began 100 600");
  stage.Frames();
  touches->Scroll({100, 600}, {0, -80});  // before the first notch of the wheel has played out
  stage.Frames(4);
  EXPECT_EQ(NextFrame(stage), "-3 Cancelled 100 440") << "a list gets the end of the drag, but no button is pressed";
  EXPECT_EQ(NextFrame(stage), "");
}

TEST(Touches, OfAPageOverTheGameDontReachIt) {
  Stage stage;
  touches->Down(1, {10, 10});
  EXPECT_EQ(NextFrame(stage), "1 Began 10 10");
  application->Suspend();
  touches->Down(2, {20, 20});  // comes just before the page opens: neither the game nor the page gets it
  EXPECT_EQ(NextFrame(stage), "");
  touches->Up(1, {10, 10});
  touches->Down(3, {30, 30});
  PressBack();
  EXPECT_EQ(NextFrame(stage), "3 Began 30 30");
  EXPECT_TRUE(BackPressed());
  application->Resume();
  EXPECT_EQ(NextFrame(stage), "1 Cancelled 10 10");
  EXPECT_FALSE(BackPressed());
  EXPECT_EQ(NextFrame(stage), "");
  application->Suspend();
  EXPECT_EQ(NextFrame(stage), "3 Cancelled 30 30");
}

TEST(Back, ClosesOneThing) {
  Stage stage;
  PressBack();
  EXPECT_FALSE(BackPressed());
  stage.Frames();
  EXPECT_TRUE(BackPressed());
  EXPECT_TRUE(ConsumeBack());
  EXPECT_FALSE(ConsumeBack());
  PressBack();
  stage.Frames(2);
  EXPECT_FALSE(ConsumeBack()) << "a press counts in its own frame only";
}

}  // namespace
}  // namespace play
