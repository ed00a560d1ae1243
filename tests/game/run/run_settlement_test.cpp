/*
 * Checks when the results of a run reach the profile and the preferences. A halt, such as a pause
 * or a crash, saves the coins and chests so far, while the score and the number of runs wait for
 * the settlement at the end. The tests set the run's statistics directly, halt or settle the run,
 * and then look at the player or, through OnDisk, at what has been written.
 */
#include "game/run/run_settlement.h"
#include "dev/stories/belongings.h"

#include <gtest/gtest.h>

#include <functional>

#include "engine/device/application.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/daily/daily_challenge_datas.h"
#include "game/progression/missions/tasks_data.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/game_stats.h"
#include "game/screens/hud/gameover/chest_chain.h"
#include "tests/game/profile/on_disk.h"
#include "tests/support/run_screens.h"
#include "tests/support/season.h"

namespace play {
namespace {

// Replaces the totals of the run and doesn't add to them: after Earn(30, 0) and Earn(50, 0) the
// run has 50 coins.
void Earn(int coins, int score) {
  GameStats::Instance().coins.Set(coins);
  runContext->score = score;
}

TEST(RunSettlement, AHaltSavesCoinsAndChestsSoFarAndNoScore) {
  const std::pair<const char*, std::function<void(RunScreens&)>> halts[] = {
      {"pause", [](RunScreens& run) { run.screens.PushScreen("PauseUI"); }},
      {"crash", [](RunScreens& run) { run.Crash(); }},
      {"without the focus", [](RunScreens&) { application->SetFocus(false); }},
      {"in the background", [](RunScreens&) { application->Suspend(); }}};
  for (const auto& [name, halt] : halts) {
    SCOPED_TRACE(name);
    RunScreens run;
    preferences->Open();
    // Puts the profile on the disk before the halt, so that the difference found afterwards comes
    // from the halt.
    run.player().Save();
    const int before = run.player().amountOfCoins();
    Earn(30, 9000);
    GameStats::Instance().SetChestPickups(0b101);
    halt(run);
    run.Frame();
    const OnDisk found;
    EXPECT_EQ(found.player.amountOfCoins(), before + 60);  // each coin of a run counts twice in the end
    EXPECT_EQ(found.preferences.ReadInt("OwedRunChests"), 0b101);
    EXPECT_EQ(found.player.highestScore(), 0);
    EXPECT_EQ(found.player.numberOfRuns(), 0);
  }
}

TEST(RunSettlement, TheNextHaltReplacesWhatTheLastHasSaved) {
  RunScreens run;
  for (const int coins : {30, 50}) {
    Earn(coins, 0);
    run.game().TriggerPause(true);
    // In the second round this is 100. Adding to the 60 of the first halt would give 160.
    EXPECT_EQ(run.player().unclaimedCoins(), 2 * coins);
    run.game().TriggerPause(false);
  }
  Earn(70, 0);
  RunSettlement::Settle();
  // Neither a second settlement nor a later pause may pay again: 70 coins count twice, which makes
  // 140, and it stays at that.
  RunSettlement::Settle();
  run.game().TriggerPause(true);  // as an advertisement does
  EXPECT_EQ(run.player().unclaimedCoins(), 140);
}

TEST(RunSettlement, AddsItsChestsToThoseThatAreStillOwed) {
  RunScreens run;
  const auto halt = [&](int chests) {
    GameStats::Instance().SetChestPickups(chests);
    run.game().TriggerPause(true);
    run.game().TriggerPause(false);
  };
  for (const int chests : {0b1, 0b101, 0b11}) {
    GameStats::Instance().Reset();  // a new run, after the last one was killed
    // Each run halts twice, and its second halt replaces its first. What remains owed is one entry
    // for each run, with as many chests as its number has bits set: 0b1 is 1, 0b101 is 2 and 0b11
    // is 2.
    halt(0b1);
    halt(chests);
  }
  GameStats::Instance().Reset();
  run.game().StartTopMenu();
  for (const int found : {1, 2, 2}) {
    ChestChain::OpenOwedRunChests();
    // The repeated call must not use up the chests of the next run while the box for this one is
    // still to be shown. If it did, the counts 1, 2, 2 would not appear in turn.
    ChestChain::OpenOwedRunChests();
    EXPECT_EQ(
        run.Play(Format("wait screen Box_Open; wait 1.5; expect label Box_Open/numberLbl {0}; close Box_Open; wait 0.3",
                        found)),
        "");
  }
  // Time for a fourth box to turn up, which would mean that something was still owed.
  run.Seconds(1);
  EXPECT_FALSE(run.screens.IsPopupAlreadyQueued("Box_Open"));
}

/// What a run has changed on the disk, in the profile and in the preferences.
std::string SavedResults() {
  const OnDisk found;
  std::string text = Format("best {0}, runs {1}, coins {2}",
                            {found.player.highestScore(), found.player.numberOfRuns(), found.player.amountOfCoins()});
  for (const char* key :
       {"dailyHistoryScore", "ChallengeCoinNum", "hornorScore", "MyScoringChallengeScore", "CrazyRunnerScore"})
    text += Format(", {0} {1}", key, found.preferences.ReadInt(key));
  return text;
}

TEST(RunSettlement, NothingWaitsForTheResult) {
  for (const bool inMode : {false, true}) {
    RunScreens run;
    preferences->Open();
    SetSeason(Duration::Days(1), Duration::Days(20));
    *CrazyRunner::InCrazyRunnerGame = inMode;
    run.game().InDailyChallenge = true;
    run.player().numberOfRuns.Set(4);
    SetBalance(Currency::Coins, 0);
    run.Crash();
    Earn(30, 9000);
    run.game().closePopupOnAdEvent = true;  // an advertisement delays the result
    ASSERT_EQ(run.Play("wait 1.1; tap SaveMePopup/closeBtn; wait 0.2"), "");
    ASSERT_EQ(run.screens.GetTopScreenName(), "IngameUI");
    // Taken while the result is still held back and the run's own screen is on top, so all of this
    // was saved without waiting for a popup.
    const std::string saved = SavedResults();
    // The 30 coins count twice in the profile, but once in ChallengeCoinNum. In the mode the score
    // goes to CrazyRunnerScore, and the daily and scoring results stay 0 although a daily
    // challenge is set; hornorScore gets it in both cases.
    EXPECT_EQ(saved, inMode ? "best 9000, runs 5, coins 60, dailyHistoryScore 0, ChallengeCoinNum 0, hornorScore 9000, "
                              "MyScoringChallengeScore 0, CrazyRunnerScore 9000"
                            : "best 9000, runs 5, coins 60, dailyHistoryScore 9000, ChallengeCoinNum 30, "
                              "hornorScore 9000, MyScoringChallengeScore 9000, CrazyRunnerScore 0");
    EXPECT_EQ(CrazyRunner::IsReady(), !inMode);

    run.game().closePopupOnAdEvent = false;
    ASSERT_EQ(run.Play("wait screen CelebrationPopup within 3; wait 2"), "");
    // Showing the result must not save it a second time, which would raise the number of runs to 6
    // or the coins to 120.
    EXPECT_EQ(SavedResults(), saved);
  }
}

/// Only the end of the run shows whether such a mission is done.
TEST(RunSettlement, MissionsThatAskForTheWholeRunAreDoneAsItEnds) {
  RunScreens run;
  // The second and third task ask for 1000, far more than this run has, so the set as a whole
  // stays unfinished.
  TasksData::singleuseTasks().at(1) = {Task{TaskType::GetExactlyAmountOfCoins, 30}, Task{TaskType::PickupKeys, 1000},
                                       Task{TaskType::BumpBush, 1000}};
  TasksManager::Instance().SetCurrentTaskSet(1);
  Earn(30, 0);
  // The number already fits, but one more coin would spoil it, so the task has to stay open until
  // the settlement.
  EXPECT_FALSE(TasksManager::Instance().GetTaskInfo(0).complete);
  RunSettlement::Settle();
  EXPECT_TRUE(TasksManager::Instance().GetTaskInfo(0).complete);
  EXPECT_FALSE(TasksManager::Instance().inRun());
}

}  // namespace
}  // namespace play
