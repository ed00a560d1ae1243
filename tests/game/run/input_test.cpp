/*
 * Feeds simulated touches into a run and compares the gestures that reach the character state. The
 * fixture makes a GestureRecorder the game's current state; its routine calls HandleControls once
 * a frame, and what is recognised comes back as a letter in one string. Events are put into
 * `touches` between frames, so the frames and seconds that a test lets pass between them decide
 * the outcome.
 */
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
class GestureRecorder : public CharacterState {
 public:
  Routine Begin() override {
    for (;; co_await NextFrame()) Game::Instance()->HandleControls();
  }
  // The direction's value indexes the string, so the letters have to stand in the order of
  // SwipeDir.
  void HandleSwipe(SwipeDir direction) override { gestures += "udlr"[static_cast<int>(direction)]; }
  void HandleDoubleTap() override { gestures += '2'; }
  std::string gestures;
};

class Input : public testing::Test {
 protected:
  Input() { street.game().ChangeState(&recorder); }
  // The frame after the finger is lifted lets the controls read the release before the test goes
  // on. A tap therefore takes one frame longer than `seconds`.
  void Tap(double seconds) {
    touches->Down(1, {300, 300});
    street.RunFor(seconds);
    touches->Up(1, {300, 300});
    street.Frame();
  }
  // The street has to be declared before the recorder: members are built in this order, and the
  // recorder's object needs the stage that the street sets up.
  PlainStreet street;
  GestureRecorder& recorder = MakeObject("listening").Add<GestureRecorder>();
};

TEST_F(Input, ASwipeIsHeardWhileTheFingerStillMovesAndOnce) {
  touches->Down(1, {300, 300});
  street.Frame();
  // Ten moves, one a frame, up to x 660. The finger is still down at the first check, so the swipe
  // can't have waited for the release.
  for (int x = 300; x < 700; x += 40) {
    touches->Move(1, {x, 310});
    street.Frame();
  }
  EXPECT_EQ(recorder.gestures, "r");
  touches->Up(1, {700, 310});
  street.RunFor(0.1);
  EXPECT_EQ(recorder.gestures, "r");
}

/// As on a slow phone, which learns of the whole swipe at once.
TEST_F(Input, ASwipeWithinAFrameIsHeardInTheNext) {
  touches->Down(1, {300, 300});
  touches->Move(1, {500, 310});
  touches->Up(1, {700, 310});
  street.Frame();
  EXPECT_EQ(recorder.gestures, "r");
  street.RunFor(0.1);
  EXPECT_EQ(recorder.gestures, "r");
}

TEST_F(Input, TheLongerDirectionDecidesAndVerticalWinsATie) {
  // Makes sure that 60 units in 0.1 s are long enough for a swipe. Otherwise the ties below could
  // fail for their length and say nothing about the direction.
  const float enough = RunInput::AnalyzeSwipe({0, 0}, {60, 0}, 0.1f) == SwipeDir::Right ? 60 : 0;
  ASSERT_GT(enough, 0);
  struct Swipe {
    glm::vec2 delta;
    SwipeDir direction;
  };
  // With {60, 60} both ways are equally long and Up wins; with {61, -60} the horizontal one is
  // longer by a single unit, so it is Right. {20, 20} is too short for any direction.
  for (const Swipe& each :
       {Swipe{{60, 60}, SwipeDir::Up}, Swipe{{-60, 60}, SwipeDir::Up}, Swipe{{61, -60}, SwipeDir::Right},
        Swipe{{-60, -60}, SwipeDir::Down}, Swipe{{-90, 20}, SwipeDir::Left}, Swipe{{20, 20}, SwipeDir::None}})
    EXPECT_EQ(RunInput::AnalyzeSwipe({100, 100}, glm::vec2(100) + each.delta, 0.1f), each.direction)
        << each.delta.x << " " << each.delta.y;
}

TEST_F(Input, TwoQuickTapsAreADoubleTap) {
  Tap(0.05);
  street.RunFor(0.05);
  Tap(0.05);
  EXPECT_EQ(recorder.gestures, "2");
  street.RunFor(0.5);
  Tap(0.05);
  street.RunFor(0.3);
  Tap(0.05);
  EXPECT_EQ(recorder.gestures, "2");  // these were too slow
}

// The taps begin at about 0, 1.1 and 1.2 s. The second comes too late for the first, but must
// itself count as the first half of a new pair.
TEST_F(Input, ALoneTapDoesNotSpoilTheNextDoubleTap) {
  Tap(0.05);
  street.RunFor(1);
  Tap(0.05);
  street.RunFor(0.05);
  Tap(0.05);
  EXPECT_EQ(recorder.gestures, "2");
}

TEST_F(Input, ASwipeCancelsAHalfDoubleTap) {
  Tap(0.03);
  touches->Swipe({0, 1}, {300, 300});
  street.RunFor(0.15);
  Tap(0.03);
  EXPECT_EQ(recorder.gestures, "u");
}

TEST_F(Input, TheMouseWheelMakesNoSwipeAndHidesNone) {
  touches->Scroll({300, 600}, {0, -400});
  street.RunFor(0.03);
  touches->Down(1, {300, 300});
  street.Frame();
  touches->Move(1, {500, 310});
  street.RunFor(0.1);
  EXPECT_EQ(recorder.gestures, "r");
}

TEST_F(Input, TheLastFingerSteersAndEachTouchOnlyOnce) {
  // Spreads the way over five frames, as a real finger would.
  const auto move = [&](int finger, glm::vec2 from, glm::vec2 delta) {
    for (int step = 1; step <= 5; ++step) {
      touches->Move(finger, from + delta * (static_cast<float>(step) / 5));
      street.Frame();
    }
  };
  const auto swipe = [&](glm::vec2 delta) {
    touches->Down(2, {300, 900});
    street.Frame();
    move(2, {300, 900}, delta);
    touches->Up(2, glm::vec2(300, 900) + delta);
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
  EXPECT_EQ(recorder.gestures, "lr2");

  // Finger 2 was last seen at {300, 900} and finger 1 rests at {600, 300}. Once finger 2 is
  // lifted, finger 1 steers again and has to be measured from its own place.
  move(1, {600, 300}, {0, 5});
  EXPECT_EQ(recorder.gestures, "lr2") << "the distance from one finger to the other isn't a swipe";
  move(1, {600, 305}, {0, 200});
  swipe({0, -200});
  move(1, {600, 505}, {0, -200});
  EXPECT_EQ(recorder.gestures, "lr2ud") << "the thumb has already steered in this touch";
}

/// A time in which nobody reads the touches. Phones reuse finger numbers, so all touches in these tests have the same.
struct Interruption {
  const char* name;
  std::function<void(PlainStreet&)> begin, end;
};
// The table stands outside the fixture, so it gets the recorder back through TheOne and not
// through the fixture's member.
const Interruption interruptions[] = {
    {"pause", [](PlainStreet& street) { street.game().TriggerPause(true); },
     [](PlainStreet& street) { street.game().TriggerPause(false); }},
    {"crash", [](PlainStreet& street) { street.game().ChangeState(&MakeObject("deaf").Add<CharacterState>()); },
     [](PlainStreet& street) { street.game().ChangeState(TheOne<GestureRecorder>()); }},
};

TEST_F(Input, AThumbLaidDownWhileNobodyReadsSwipesOnceAndFromWhereItIs) {
  for (const Interruption& interruption : interruptions) {
    SCOPED_TRACE(interruption.name);
    recorder.gestures.clear();
    touches->Swipe({0, 1}, {300, 300});  // the last swipe before the interruption, which also lifts this finger
    street.RunFor(0.05);
    interruption.begin(street);
    // RunFor ends by the game's clock. Counting frames keeps this wait independent of whether that
    // clock goes on during the interruption.
    for (int i = 0; i < 20; ++i) street.Frame();
    touches->Down(Touches::simulated, {500, 700});
    for (int i = 0; i < 20; ++i) street.Frame();
    interruption.end(street);
    street.RunFor(0.1);
    EXPECT_EQ(recorder.gestures, "u");
    touches->Move(Touches::simulated, {502, 698});
    street.RunFor(0.1);
    EXPECT_EQ(recorder.gestures, "u") << "two pixels aren't a swipe";
    touches->Move(Touches::simulated, {700, 698});
    street.RunFor(0.1);
    EXPECT_EQ(recorder.gestures, "ur");
    touches->Up(Touches::simulated, {700, 698});
    street.RunFor(0.1);
  }
}

TEST_F(Input, WhatAThumbDoesWhileNobodyReadsIsNoSwipeAndNoHalfOfADoubleTap) {
  for (const Interruption& interruption : interruptions) {
    SCOPED_TRACE(interruption.name);
    touches->Down(1, {300, 300});
    street.RunFor(0.05);
    interruption.begin(street);
    // These 300 units would be a swipe up if they were measured from where the finger first
    // touched. After the interruption only the 2 units that follow may count.
    touches->Move(1, {300, 600});
    for (int i = 0; i < 20; ++i) street.Frame();
    interruption.end(street);
    street.RunFor(0.05);
    touches->Move(1, {300, 602});
    street.RunFor(0.05);
    touches->Up(1, {300, 602});
    street.RunFor(0.5);

    // One tap lies before the interruption and one after it, with 60 frames between them, so they
    // must not form a pair.
    Tap(0.05);
    interruption.begin(street);
    for (int i = 0; i < 60; ++i) street.Frame();
    interruption.end(street);
    street.Frame();
    Tap(0.05);
    street.RunFor(0.5);
    EXPECT_EQ(recorder.gestures, "");
  }
}

TEST_F(Input, NothingIsHeardInAPause) {
  street.game().TriggerPause(true);
  touches->Swipe({0, 1}, {300, 300});
  for (int i = 0; i < 20; ++i) street.Frame();
  EXPECT_EQ(recorder.gestures, "");
}

}  // namespace
}  // namespace play
