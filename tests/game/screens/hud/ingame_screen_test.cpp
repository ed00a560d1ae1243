/*
 * Checks the display during a run: score, multiplier, hints, and the countdown after a pause.
 * Tests change the state of the game directly and read the labels back after some time. Several
 * depend on the difference between real time, which goes on in a pause, and the time of the game,
 * which stands still. Others check that a gift promised with a revive waits for the end of the
 * countdown, and that a run shown for a while needs no new memory.
 */
#include "game/screens/hud/ingame/ingame_screen.h"

#include <gtest/gtest.h>

#include "engine/content/scenes.h"
#include "engine/core/clock.h"
#include "engine/device/application.h"
#include "engine/widgets/sprite.h"
#include "game/progression/levels/levelup_ingame.h"
#include "game/progression/notices/ui_message_helper.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/run/game_stats.h"
#include "game/run/revive/save_me_manager.h"
#include "game/track/powerups/helmet.h"
#include "tests/support/allocations.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

TEST(IngameScreen, ScoresHaveSixDigitsAtLeast) {
  RunScreens run;
  run.game().TriggerPause(true);  // so that nothing is added
  // Short scores are filled up with zeros, and the last one shows that a seventh digit isn't cut
  // off.
  for (const auto& [score, shown] : {std::pair{0, "000000"},
                                     {7, "000007"},
                                     {4567, "004567"},
                                     {99999, "099999"},
                                     {100000, "100000"},
                                     {1234567, "1234567"}}) {
    runContext->score = score;
    run.Frame();
    EXPECT_EQ(run.Read("IngameUI/scoreLabel"), shown);
  }
}

TEST(IngameScreen, AnimatesASpriteEvenInAPause) {
  RunScreens run;
  run.game().TriggerPause(true);
  IngameScreen& screen = *IngameScreen::Instance();
  Sprite& sprite = MakeObject("sprite").Add<Sprite>();
  screen.Start(IngameScreen::AnimateColor(sprite, {0, 0, 0, 1}, {1, 0, 0, 1}, 2));
  screen.Start(IngameScreen::AnimateSize(sprite, {10, 10}, {30.5f, 20}, 2));
  run.Seconds(0.6);
  // After 0.6 seconds the colour is still on its way, while the size has arrived.
  EXPECT_NEAR(sprite.color.r, 0.8f, 0.05f);
  // The width of 30.5 must have been rounded to 31; the conversion to whole numbers here would cut
  // it to 30.
  EXPECT_EQ(glm::ivec2(sprite.width(), sprite.height()), glm::ivec2(31, 20));
}

TEST(IngameScreen, ABoosterIsCountedUpStepByStep) {
  RunScreens run;
  const int before = run.player().scoreMultiplier();
  const auto shown = [&] { return run.Read("IngameUI/multiplierLabel"); };
  const auto times = [](int multiplier) { return "x" + std::to_string(multiplier); };
  EXPECT_EQ(shown(), times(before));

  GameStats::Instance().SetScoreBooster5Activated(true);
  const int boosted = run.player().scoreMultiplier();
  // With fewer steps the label after 0.3 seconds would already be the last one, and a count
  // couldn't be told from a jump.
  ASSERT_GT(boosted, before + 2);
  // The first step comes at once, without a frame in between.
  EXPECT_EQ(shown(), times(before + 1));
  run.Seconds(0.3);
  EXPECT_EQ(shown(), times(before + 2));
  // A quarter of a second for each step is enough for the rest. From 1 to 6, for example, that is
  // 1.25 seconds.
  run.Seconds(0.25 * (boosted - before));
  EXPECT_EQ(shown(), times(boosted));

  run.player().SetDoubleScore(true);  // a doubling isn't counted up step by step
  EXPECT_EQ(shown(), times(2 * boosted));
}

TEST(IngameScreen, DoublingEndsABoostersCount) {
  RunScreens run;
  GameStats::Instance().SetScoreBooster5Activated(true);
  run.Seconds(0.3);
  run.player().SetDoubleScore(true);
  const std::string doubled = "x" + std::to_string(run.player().scoreMultiplier());
  EXPECT_EQ(run.Read("IngameUI/multiplierLabel"), doubled);
  // Longer than a step of the count, so a count that was still going would overwrite the label.
  run.Seconds(0.3);
  EXPECT_EQ(run.Read("IngameUI/multiplierLabel"), doubled);
}

TEST(IngameScreen, ALevelWhoseStarWasStoppedByAPauseStillCounts) {
  RunScreens run;
  run.player().SetDoubleScore(true);
  run.player().SetAmountOfLevel(2);
  run.Seconds(1.3);
  // The new level's multiplier is held back while its star is under way, so the label still shows
  // the doubled old one.
  EXPECT_EQ(run.Read("IngameUI/multiplierLabel"), "x2");
  // The pause cuts the star off. Level 2 doubled must then show as x4, and the star must not stay
  // behind.
  EXPECT_EQ(run.Play("open screen PauseUI; wait 0.5; tap PauseUI/resumeBtn; wait 0.5; "
                     "expect label IngameUI/multiplierLabel x4; expect not active IngameUI/levelUpAnim"),
            "");
}

// ---- how a paused run continues

/// Real seconds until the game continues.
double WaitForRun(RunScreens& run) {
  // Measured in real time, as the game's own clock stands still in a pause. The loop gives up
  // after 10 seconds, so a run that never continues fails a test instead of hanging it.
  const double from = clock.realTime;
  while (run.game().isPaused() && clock.realTime < from + 10) run.Frame();
  return clock.realTime - from;
}

TEST(IngameScreen, CountsDownBeforeAPausedRunGoesOn) {
  RunScreens run;
  run.screens.PushScreen("PauseUI");
  run.Seconds(1);
  ASSERT_TRUE(run.game().isPaused());
  const float z = run.runner().z;

  run.screens.SwitchScreen("IngameUI");
  while (!run.Sees("IngameUI/countdownLabel")) run.Frame();
  std::string seen;
  // The label is read 0.3, 0.9 and 1.5 seconds after it appears. The whole countdown takes 3 /
  // 1.75, about 1.71 seconds, so each digit stays for 0.57 and every reading falls well inside
  // one.
  for (const double wait : {0.3, 0.6, 0.6}) {
    run.Seconds(wait);
    seen += run.Read("IngameUI/countdownLabel");
  }
  EXPECT_EQ(seen, "321");
  EXPECT_EQ(run.runner().z, z);
  // The readings above have used up 1.5 seconds already.
  EXPECT_NEAR(1.5 + WaitForRun(run), 3 / 1.75, 0.04);
  EXPECT_FALSE(run.Sees("IngameUI/countdownLabel"));
  run.Frame();
  EXPECT_GT(run.runner().z, z);
}

TEST(IngameScreen, TheCountdownWaitsForAPlayerWhoIsAway) {
  RunScreens run;
  IngameScreen::Instance()->CountDown();
  // The 2 is shown from about 0.57 to 1.14 seconds, so the focus goes away in the middle of it.
  run.Seconds(0.8);
  application->SetFocus(false);
  run.Seconds(5);
  EXPECT_EQ(run.Read("IngameUI/countdownLabel"), "2");
  EXPECT_TRUE(run.game().isPaused());
  application->SetFocus(true);
  run.Seconds(0.5);
  // A player who returns finds the pause screen and not a run that starts at once.
  EXPECT_EQ(run.screens.GetTopScreenName(), "PauseUI");
}

TEST(IngameScreen, APopupThatPausedTheRunLetsItGoOnAtOnce) {
  RunScreens run;
  run.screens.PushPopup("InGameTaskPopup");
  run.game().TriggerPause(true);
  run.Seconds(0.5);
  run.screens.ClosePopup();
  // Far less than the 1.71 seconds of a countdown.
  EXPECT_LT(WaitForRun(run), 0.3);
}

/// The gift that comes with a revive for a video starts when the run continues, and only once.
TEST(IngameScreen, TheGiftComesAfterTheCountdown) {
  RunScreens run;
  // The next test does without this scene, and there the same gift turns into a magnet.
  LoadSceneNow("Start");
  run.StartRun();
  *SaveMeManager::propType = PropType::flypack;
  IngameScreen::Instance()->CountDown();
  run.Seconds(1);
  // One second is still within the countdown, where a flight would be wasted.
  EXPECT_FALSE(run.game().IsInFlypackMode());
  WaitForRun(run);
  EXPECT_TRUE(run.game().IsInFlypackMode());
  // The promise must be cleared, or the next countdown would give the flight again.
  EXPECT_EQ(*SaveMeManager::propType, PropType::_notset);
}

TEST(IngameScreen, APromisedFlightBecomesAMagnetWhereTheTrackHasNoPiecesForIt) {
  for (const PropType flight : {PropType::flypack, PropType::headstart2000}) {
    RunScreens run;
    *SaveMeManager::propType = flight;
    IngameScreen::Instance()->CountDown();
    WaitForRun(run);
    // The runner must stay on foot, and the promise must not be lost.
    EXPECT_EQ(run.Play("wait powerup coinmagnet within 0.1; expect state Running"), "");
  }
}

TEST(IngameScreen, ShowingARunAsksForNoMemory) {
  RunScreens run;
  const auto collect = [&] {
    for (int i = 0; i < 100; ++i) {
      ++GameStats::Instance().coins;
      run.RunFor(0.2);
    }
  };
  // The first round lets buffers grow to their full size. The coins change in each step so that
  // the label has to be written again.
  collect();
  const std::size_t before = Allocations();
  collect();
  EXPECT_EQ(Allocations(), before);
}

// The part has to exist below the screens, as the result is used without a check.
template <class Part> Part& PartOf(const RunScreens& run) { return *run.screens.object().GetBelow<Part>(true); }

/// A pack that adds to the score can be credited in the middle of a run.
TEST(IngameScreen, CheersOnlyAHigherLevel) {
  RunScreens run;
  const LevelupIngame& cheer = PartOf<LevelupIngame>(run);
  // This adds to the score without a new level, so there is nothing to cheer.
  run.player().SetHasScoreAdd(true);
  EXPECT_FALSE(cheer.isUnderWay());
  run.player().SetAmountOfLevel(run.player().amountOfLevel() + 1);
  EXPECT_TRUE(cheer.isUnderWay());
}

TEST(IngameScreen, TheHintAboutTheBoardGoesOnceTheRunnerRidesIt) {
  RunScreens run;
  UISliderInController::QueueMessage("Tap twice!");
  UISliderInController::ShowTeachingHoverboard();
  run.RunFor(0.2);
  const Object& line = PartOf<UIMessageHelper>(run).object();
  // The line must have been visible, or its absence below would prove nothing.
  EXPECT_TRUE(line.ActiveInScene());
  Helmet::Instance().StartFromStock();
  run.RunFor(0.1);
  EXPECT_FALSE(line.ActiveInScene());
}

}  // namespace
}  // namespace play
