/*
 * Checks that the pause screen stops the run, counts a mission correctly and leads to the result
 * when the player leaves. The tests open it through the stack of screens or by taking the focus
 * away, then call its handlers or tap its buttons. Leaving takes two steps, the question and its
 * confirmation, and an advertisement or a level popup can come before the result.
 */
#include "game/screens/hud/ingame/pause_screen.h"

#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/device/application.h"
#include "game/profile/player_info.h"
#include "game/progression/missions/tasks_data.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/run_context.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

TEST(PauseScreen, CountsHowLongTheRunnerHasStayedInOneLane) {
  RunScreens run;
  // The targets are out of reach here, so the set can't be completed and replaced while its
  // progress is read.
  TasksData::singleuseTasks().at(1) = {Task{TaskType::StayInOneLane, 100}, Task{TaskType::PickupKeys, 1000},
                                       Task{TaskType::BumpBush, 1000}};
  TasksManager::Instance().SetCurrentTaskSet(1);
  const auto progress = [] { return TasksManager::Instance().GetTaskInfo(0).progress; };
  runContext->sameLaneTimeStamp = clock.gameTime;
  run.RunFor(12.7);
  run.screens.PushScreen("PauseUI");
  // Of 12.7 seconds the whole ones count.
  EXPECT_EQ(progress(), 12);
  EXPECT_TRUE(run.game().isPaused());
  run.Seconds(5);
  run.screens.SwitchScreen("IngameUI");
  // The countdown takes about 1.7 of these 4 seconds, which leaves about 2.3 for the run.
  run.Seconds(4);
  run.screens.PushScreen("PauseUI");
  run.Seconds(0.2);
  EXPECT_EQ(progress(), 12 + 2) << "Neither the pause nor the countdown counts.";
}

/// Even if the SDK never reports that the advertisement after the run is over.
TEST(PauseScreen, LeavingTheRunLeadsToItsResult) {
  for (const bool silentAdvertisement : {false, true}) {
    RunScreens run;
    run.screens.PushScreen("PauseUI");
    run.Seconds(0.2);
    PauseScreen& pause = *run.screens.GetScreen<PauseScreen>("PauseUI");
    EXPECT_FALSE(run.Sees("PauseUI/Leaving"));
    pause.OnMenuClick();
    // Taking the question back must leave the run paused, and the question must be able to open
    // again.
    pause.LeavingClose();
    run.Seconds(0.3);
    EXPECT_FALSE(run.Sees("PauseUI/Leaving"));
    EXPECT_TRUE(run.game().isPaused());
    pause.OnMenuClick();
    EXPECT_TRUE(run.Sees("PauseUI/Leaving"));

    run.game().closePopupOnAdEvent = silentAdvertisement;
    pause.LeavingOK();
    run.Frames(2);
    EXPECT_TRUE(run.Sees("PauseUI/Leaving")) << "Otherwise the pause would light up before the result.";
    // Without a report the screen has to give up waiting by itself, which takes far longer than
    // the usual second.
    run.Seconds(silentAdvertisement ? 95 : 1);
    EXPECT_EQ(run.screens.GetTopScreenName(), "GameoverUI");
    EXPECT_FALSE(run.game().isPaused());
    EXPECT_FALSE(TasksManager::Instance().inRun());
  }
}

TEST(PauseScreen, ARunThatWasLeftCantGoOn) {
  RunScreens run;
  run.screens.PushScreen("PauseUI");
  EXPECT_EQ(run.Play("wait 0.5; tap PauseUI/homeBtn; wait 0.5; tap PauseUI/Leaving/ok"), "");
  // Play returns an empty text on success, so any text here means that the button couldn't be
  // tapped.
  EXPECT_NE(run.Play("tap PauseUI/resumeBtn"), "") << "it can still be touched";
  run.Seconds(2);
  EXPECT_EQ(run.screens.GetTopScreenName(), "GameoverUI");
}

TEST(PauseScreen, DoesntComeBackBetweenANewLevelAndTheResult) {
  RunScreens run;
  run.screens.PushScreen("PauseUI");
  run.Seconds(0.3);
  PlayerInfo::Instance().hadLevelup = true;
  run.screens.GetScreen<PauseScreen>("PauseUI")->LeavingOK();
  run.Seconds(1);
  ASSERT_EQ(run.screens.GetCurrentPopupName(), "LevelUp_TaskPopup");
  run.screens.ClosePopup();
  run.Frames(2);
  // Two frames after the popup closes the result must be on top, without the pause showing in
  // between.
  EXPECT_EQ(run.screens.GetTopScreenName(), "GameoverUI");
  EXPECT_FALSE(run.Sees("PauseUI"));
}

/// Phones bring the game back first and give it the focus some frames later.
TEST(PauseScreen, HoldsTheRunWhenTheFocusComesLate) {
  RunScreens run;
  application->SetFocus(false);
  run.Frame();
  application->Suspend();
  run.Frame();
  application->Resume();
  run.Frames(3);
  ASSERT_EQ(run.screens.GetTopScreenName(), "PauseUI");
  application->SetFocus(true);
  run.Frames(2);
  // The focus arrives when the pause screen is already open, and must not set the time going
  // again.
  EXPECT_EQ(clock.timeScale, 0);
}

TEST(PauseScreen, ASecondTapOnAClosingPopupClosesNoOther) {
  RunScreens run;
  run.screens.PushScreen("PauseUI");
  run.screens.PushPopup("SettingPopup");
  run.screens.PushPopup("NoNetworkTipPopup");
  EXPECT_EQ(run.Play("wait 0.5; tap NoNetworkTipPopup/closeBtn"), "");
  // The result is ignored, since the tap may find no button any more. What counts is that the
  // popup below stays open.
  run.Play("tap NoNetworkTipPopup/closeBtn");
  run.Seconds(1);
  EXPECT_EQ(run.screens.GetCurrentPopupName(), "SettingPopup");
}

}  // namespace
}  // namespace play
