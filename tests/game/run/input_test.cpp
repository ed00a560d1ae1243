#include <gtest/gtest.h>

#include <functional>

#include "engine/core/the_one.h"
#include "engine/device/touches.h"
#include "engine/device/window.h"
#include "game/run/run_input.h"
#include "game/run/states/character_state.h"
#include "tests/game/run/plain_street.h"

namespace play {
namespace {

/// Records the player's gestures: u, d, l and r for swipes, 2 for a double tap.
class Listening : public CharacterState {
 public:
  Routine Begin() override {
    for (;; co_await NextFrame()) Game::Instance()->HandleControls();
  }
  void HandleSwipe(SwipeDir direction) override { heard += "udlr"[static_cast<int>(direction)]; }
  void HandleDoubleTap() override { heard += '2'; }
  std::string heard;
};

class Input : public testing::Test {
 protected:
  Input() { street.game().ChangeState(&listening); }
  void Tap(double seconds) {
    touches->Down(1, {300, 300});
    street.RunFor(seconds);
    touches->Up(1, {300, 300});
    street.Frame();
  }
  PlainStreet street;
  Listening& listening = MakeObject("listening").Add<Listening>();
};

TEST_F(Input, ASwipeIsHeardWhileTheFingerStillMovesAndOnce) {
  touches->Down(1, {300, 300});
  street.Frame();
  for (int x = 300; x < 700; x += 40) {
    touches->Move(1, {x, 310});
    street.Frame();
  }
  EXPECT_EQ(listening.heard, "r");
  touches->Up(1, {700, 310});
  street.RunFor(0.1);
  EXPECT_EQ(listening.heard, "r");
}

/// As on a slow phone, which learns of the whole swipe at once.
TEST_F(Input, ASwipeWithinAFrameIsHeardInTheNext) {
  touches->Down(1, {300, 300});
  touches->Move(1, {500, 310});
  touches->Up(1, {700, 310});
  street.Frame();
  EXPECT_EQ(listening.heard, "r");
  street.RunFor(0.1);
  EXPECT_EQ(listening.heard, "r");
}

TEST_F(Input, TheLongerDirectionDecidesAndVerticalWinsATie) {
  const float enough = RunInput::AnalyzeSwipe({0, 0}, {60, 0}, 0.1f) == SwipeDir::Right ? 60 : 0;
  ASSERT_GT(enough, 0);
  struct Way {
    glm::vec2 way;
    SwipeDir direction;
  };
  for (const Way& each :
       {Way{{60, 60}, SwipeDir::Up}, Way{{-60, 60}, SwipeDir::Up}, Way{{61, -60}, SwipeDir::Right},
        Way{{-60, -60}, SwipeDir::Down}, Way{{-90, 20}, SwipeDir::Left}, Way{{20, 20}, SwipeDir::None}})
    EXPECT_EQ(RunInput::AnalyzeSwipe({100, 100}, glm::vec2(100) + each.way, 0.1f), each.direction)
        << each.way.x << " " << each.way.y;
}

TEST_F(Input, TwoQuickTapsAreADoubleTap) {
  Tap(0.05);
  street.RunFor(0.05);
  Tap(0.05);
  EXPECT_EQ(listening.heard, "2");
  street.RunFor(0.5);
  Tap(0.05);
  street.RunFor(0.3);
  Tap(0.05);
  EXPECT_EQ(listening.heard, "2");  // these were too slow
}

TEST_F(Input, ALoneTapDoesNotSpoilTheNextDoubleTap) {
  Tap(0.05);
  street.RunFor(1);
  Tap(0.05);
  street.RunFor(0.05);
  Tap(0.05);
  EXPECT_EQ(listening.heard, "2");
}

TEST_F(Input, ASwipeCancelsAHalfDoubleTap) {
  Tap(0.03);
  touches->Swipe({0, 1}, {300, 300});
  street.RunFor(0.15);
  Tap(0.03);
  EXPECT_EQ(listening.heard, "u");
}

TEST_F(Input, TheMousesWheelIsNoSwipeAndHidesNone) {
  touches->Scroll({300, 600}, {0, -400});
  street.RunFor(0.03);
  touches->Down(1, {300, 300});
  street.Frame();
  touches->Move(1, {500, 310});
  street.RunFor(0.1);
  EXPECT_EQ(listening.heard, "r");
}

TEST_F(Input, TheLastFingerSteersAndEachTouchOnlyOnce) {
  const auto move = [&](int finger, glm::vec2 from, glm::vec2 way) {
    for (int step = 1; step <= 5; ++step) {
      touches->Move(finger, from + way * (static_cast<float>(step) / 5));
      street.Frame();
    }
  };
  const auto swipe = [&](glm::vec2 way) {
    touches->Down(2, {300, 900});
    street.Frame();
    move(2, {300, 900}, way);
    touches->Up(2, glm::vec2(300, 900) + way);
    street.RunFor(0.1);
  };
  touches->Down(1, {600, 300});  // the thumb of the hand that holds the phone
  street.RunFor(0.5);
  swipe({-200, 0});
  swipe({200, 0});
  for (int i = 0; i < 2; ++i) {
    touches->Down(2, {300, 900});
    street.RunFor(0.05);
    touches->Up(2, {300, 900});
    street.RunFor(0.05);
  }
  EXPECT_EQ(listening.heard, "lr2");

  move(1, {600, 300}, {0, 5});
  EXPECT_EQ(listening.heard, "lr2") << "the way from one finger to the other isn't a swipe";
  move(1, {600, 305}, {0, 200});
  swipe({0, -200});
  move(1, {600, 505}, {0, -200});
  EXPECT_EQ(listening.heard, "lr2ud") << "the thumb has already steered in this touch";
}

/// A time in which nobody reads the touches. Phones reuse finger numbers, so all touches in these tests have the same.
struct Rest {
  const char* name;
  std::function<void(PlainStreet&)> begin, end;
};
const Rest rests[] = {
    {"pause", [](PlainStreet& street) { street.game().TriggerPause(true); },
     [](PlainStreet& street) { street.game().TriggerPause(false); }},
    {"crash", [](PlainStreet& street) { street.game().ChangeState(&MakeObject("deaf").Add<CharacterState>()); },
     [](PlainStreet& street) { street.game().ChangeState(TheOne<Listening>()); }},
};

TEST_F(Input, AThumbLaidDownWhileNobodyReadsSwipesOnceAndFromWhereItIs) {
  for (const Rest& rest : rests) {
    SCOPED_TRACE(rest.name);
    listening.heard.clear();
    touches->Swipe({0, 1}, {300, 300});  // the last swipe before the rest, which also lifts this finger
    street.RunFor(0.05);
    rest.begin(street);
    for (int i = 0; i < 20; ++i) street.Frame();
    touches->Down(Touches::simulated, {500, 700});
    for (int i = 0; i < 20; ++i) street.Frame();
    rest.end(street);
    street.RunFor(0.1);
    EXPECT_EQ(listening.heard, "u");
    touches->Move(Touches::simulated, {502, 698});
    street.RunFor(0.1);
    EXPECT_EQ(listening.heard, "u") << "two pixels aren't a swipe";
    touches->Move(Touches::simulated, {700, 698});
    street.RunFor(0.1);
    EXPECT_EQ(listening.heard, "ur");
    touches->Up(Touches::simulated, {700, 698});
    street.RunFor(0.1);
  }
}

TEST_F(Input, WhatAThumbDoesWhileNobodyReadsIsNoSwipeAndNoHalfOfADoubleTap) {
  for (const Rest& rest : rests) {
    SCOPED_TRACE(rest.name);
    touches->Down(1, {300, 300});
    street.RunFor(0.05);
    rest.begin(street);
    touches->Move(1, {300, 600});
    for (int i = 0; i < 20; ++i) street.Frame();
    rest.end(street);
    street.RunFor(0.05);
    touches->Move(1, {300, 602});
    street.RunFor(0.05);
    touches->Up(1, {300, 602});
    street.RunFor(0.5);

    Tap(0.05);
    rest.begin(street);
    for (int i = 0; i < 60; ++i) street.Frame();
    rest.end(street);
    street.Frame();
    Tap(0.05);
    street.RunFor(0.5);
    EXPECT_EQ(listening.heard, "");
  }
}

TEST_F(Input, NothingIsHeardInAPause) {
  street.game().TriggerPause(true);
  touches->Swipe({0, 1}, {300, 300});
  for (int i = 0; i < 20; ++i) street.Frame();
  EXPECT_EQ(listening.heard, "");
}

}  // namespace
}  // namespace play
