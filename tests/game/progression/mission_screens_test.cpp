/*
 * Checks the screens around missions, achievements and levels by opening them and tapping them
 * with short stories. Paused starts on the pause screen, which has a list of missions, with coins
 * and a video at hand. Several tests put a popup with a second list over it, because both lists
 * work on the one TasksManager and a skip must take effect just once. Other tests ask the
 * functions behind the screens directly, for order, units and the runner of a level.
 */
#include <gtest/gtest.h>

#include "dev/stories/belongings.h"
#include "engine/core/clock.h"
#include "engine/device/application.h"
#include "engine/widgets/text/label.h"
#include "game/data/strings.h"
#include "game/progression/levels/level_runner.h"
#include "game/progression/missions/achievement_list.h"
#include "game/progression/missions/task_and_achievement_popup.h"
#include "game/progression/missions/task_list.h"
#include "game/progression/missions/task_row.h"
#include "game/run/game_stats.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

TasksManager& Tasks() { return TasksManager::Instance(); }

struct Paused : RunScreens {
  Paused() {
    SetBalance(Currency::Coins, 50'000);
    sdk.answers["hasRewardAd"] = true;
    screens.PushScreen("PauseUI");
    Seconds(0.5);
  }
  std::string Done() const {
    std::string done;
    for (const TasksManager::TaskInfo& mission : Tasks().GetTaskInfo()) done += mission.complete ? 'x' : '-';
    return done;
  }
};

// The pause screen's list and the popup's list are both open when the SDK reports a finished
// video. Only the request counts: a report before it does nothing, and the second of two reports
// after it skips nothing more.
TEST(TaskList, AVideoSkipsOnlyWhatWasAskedForAndOnce) {
  Paused run;
  const auto finishVideo = [&] {
    run.sdk.Send("onReceiveReward", "0|20|custom");
    run.Seconds(2);
  };
  finishVideo();  // a video that the list hasn't asked for
  EXPECT_EQ(run.Done(), "---");

  *TaskAndAchievementPopup::IsTask = true;
  run.screens.PushPopup("Task_popup");  // a second list of missions
  ASSERT_EQ(run.Play("wait 0.5; tap Task_popup/okBtn; tap Task_popup/task0/video; wait 1.5"), "");
  finishVideo();
  finishVideo();
  EXPECT_EQ(run.Done(), "x--");
  EXPECT_EQ(run.player().skipTaskVideoCount(), 1);
  EXPECT_EQ(run.Play("tap Task_popup/closeBtn; wait 0.5; expect active PauseUI/task0/CompleteGameObj"), "");
}

TEST(TaskList, TheThirdSkipBeginsOneSetAndSpendsNothingOnIt) {
  Paused run;
  Tasks().SetCurrentTaskSet(12);  // the next set has a mission to spend coins
  Tasks().SkipTask(0);
  Tasks().SkipTask(1);
  ASSERT_EQ(run.Play("open popup ExitPopup; wait 0.4; close ExitPopup; wait 0.4; tap PauseUI/task2/skip; wait 3"), "");
  EXPECT_EQ(Tasks().currentTaskSet(), 13);
  // The price of the third skip was paid in the old set, so it mustn't appear as progress of the
  // new one.
  EXPECT_EQ(run.Play("expect label PauseUI/task0/progressLabel 0/2,500"), "");
}

TEST(TaskList, APopupThatWasClosedDuringASkipWorksAgain) {
  Paused run;
  *TaskAndAchievementPopup::IsTask = true;
  // There is no wait between the tap on skip and the closing, so the popup goes away while the
  // skip is still under way.
  ASSERT_EQ(run.Play("open popup Task_popup; wait 0.5; tap Task_popup/okBtn; tap Task_popup/task1/skip; "
                     "close Task_popup; wait 0.5"),
            "");
  *TaskAndAchievementPopup::IsTask = false;
  EXPECT_EQ(run.Play("open popup Task_popup; wait 0.5; tap Task_popup/tab0; tap Task_popup/task2/skip; wait 2; "
                     "tap Task_popup/closeBtn; wait screen PauseUI within 1"),
            "");
  EXPECT_EQ(run.Done(), "-xx");
}

// All three missions are past their aim but only the middle one is marked as paid, so two rewards
// are still owed. The second opening of the popup must add nothing, and the set moves from 0 to 1
// and not to 2.
TEST(TaskList, PaysAnOldProfileOnceAndMovesItOn) {
  RunScreens run;
  for (int slot = 0; slot < 3; ++slot) run.player().SetCurrentTaskProgress(slot, 1000);
  run.player().taskRewardPayedOut.raw() = {false, true, false};
  for (int i = 0; i < 2; ++i) ASSERT_EQ(run.Play("open popup TaskPopup; wait 0.4; close TaskPopup; wait 0.4"), "");
  EXPECT_EQ(run.player().amountOfExp(), 2 * TasksManager::RewardAt(1).amount);
  EXPECT_EQ(Tasks().currentTaskSet(), 1);
}

// The reward depends on the player's level. Task0 was finished at level 29 and keeps that amount,
// while the open task1 already shows the 150 of level 30.
TEST(TaskList, AFinishedMissionKeepsTheRewardThatItHasPaid) {
  Paused run;
  run.player().SetAmountOfLevel(29);
  Tasks().SkipTask(0);
  run.player().SetAmountOfLevel(30);
  const std::string paid = ToString(TasksManager::RewardAt(29).amount);
  EXPECT_EQ(run.Play("open popup TaskPopup; wait 0.5; expect label TaskPopup/task1/reward 150; "
                     "expect label TaskPopup/task0/reward " +
                     paid),
            "");
}

TEST(TaskList, TheGuidesFingerPointsAtAGoalAndAtNoPrice) {
  Paused run;
  const TaskList& list = *run.screens.GetBelow<TaskList>();
  const glm::vec3 tip = list.tutorial->position();
  const auto contains = [tip](const Object& object) {
    const auto corners = object.Get<Widget>()->Corners();
    return std::min(corners[0].x, corners[2].x) < tip.x && tip.x < std::max(corners[0].x, corners[2].x) &&
           std::min(corners[0].y, corners[2].y) < tip.y && tip.y < std::max(corners[0].y, corners[2].y);
  };
  EXPECT_TRUE(contains(list.taskGoes.front()->object()));
  EXPECT_FALSE(contains(*list.skipButtons.front()));
}

// Progress is stored in seconds while the aim is in minutes. With an aim of 2, 90 seconds are
// shown as 1, since only full minutes count, and 120 as 2.
TEST(TaskRow, ShowsProgressInTheUnitOfTheAim) {
  RunScreens run;
  const TaskTemplate shoes{.taskTarget = TaskTarget::RunWithSuperSneakers};
  EXPECT_EQ(TaskRow::ShownProgress({{TaskType::RunWithSuperSneakersSingleRun, 2}, shoes, 90}), 1);
  EXPECT_EQ(TaskRow::ShownProgress({{TaskType::RunWithSuperSneakersSingleRun, 2}, shoes, 120, true}), 2);
}

TEST(AchievementList, ClaimsComeFirstThenTheNearestAndTheFinishedLast) {
  PlayerStage stage;
  const auto set = [&](int achievement, int progress) {
    stage.player().SetCurrentTaskProgress(3 + 3 * achievement, progress);
  };
  set(4, 15);
  set(2, 4);
  set(9, 100);
  set(11, 30);  // 30 seconds out of two minutes
  for (int tier = 0; tier < 3; ++tier) stage.player().SetCurrentAchivementReward(tier);
  // Achievement 11 stands at 30 of 120 seconds, a quarter. Compared with its aim of 2 minutes as a
  // bare number, it would look finished and push into the first three.
  const std::vector<int> order = AchievementList::Order();
  EXPECT_EQ(std::vector(order.begin(), order.begin() + 3), (std::vector{4, 2, 9}));
  EXPECT_EQ(order.back(), 0);
}

TEST(MissionTexts, FitTheirRowsInTheLongLanguages) {
  RunScreens run;
  *TaskAndAchievementPopup::IsTask = false;
  ASSERT_EQ(run.Play("open screen PauseUI; wait 0.4; open popup Task_popup; wait 0.4"), "");
  TaskRow& row = *run.screens.GetBelow<TaskRow>();
  AchievementCell& cell = *run.screens.GetBelow<AchievementCell>();
  // A label may shrink to fit, but not below 0.8 of its size and not by cutting its text.
  const auto check = [](const Label& label) {
    EXPECT_TRUE(!label.truncated() && label.shrunkTo() >= 0.8f) << label.text;
  };
  for (const char* language : {"German", "Russian", "French"}) {
    Strings::SetLanguage(language);
    for (int set = 0; set < Tasks().taskSetCount(); ++set)
      for (const TaskRow::TaskInfo& mission : Tasks().GetTaskInfoByID({static_cast<float>(set), 0, 0, 0})) {
        row.Show(mission);
        check(*row.taskDescription);
      }
    for (int achievement = 0; achievement < 20; ++achievement) {
      cell.RefreshUI(achievement);
      check(*cell.title);
      check(*cell.context);
    }
  }
}

TEST(LevelRunner, IsThatOfTheLevelElseTheNextElseTheLast) {
  PlayerStage stage;
  CharacterType last = CharacterType::gardener;
  for (const auto& [type, row] : Characters::characterData())
    if (row.Level > Characters::characterData().at(last).Level) last = type;
  // Levels 26 and 30 give the same runner: 26 is the highest that unlocks one, so 30 falls back to
  // it.
  for (const auto& [level, type] :
       {std::pair{1, CharacterType::gardener}, {5, CharacterType::stargazer}, {26, last}, {30, last}})
    EXPECT_EQ(LevelRunner::Of(level).type, type) << level;
}

TEST(LevelUpPopUp, AsksForNoLevelOnceThePlayerHasTheRunner) {
  RunScreens run;
  run.player().SetAmountOfLevel(28);  // the popup shows the runner of level 26, the last that a level unlocks
  for (const bool owned : {false, true}) {
    if (owned) run.Play("own mountaineer");
    EXPECT_EQ(run.Play("open popup LevelUpPopup; wait 0.5"), "");
    EXPECT_EQ(run.Sees("LevelUpPopup/levelunlock"), !owned);
    EXPECT_EQ(run.Play("close LevelUpPopup; wait 0.5"), "");
  }
}

TEST(LevelUp_TaskPopup, TheResultFollowsOnceWheneverItIsClosed) {
  // Each delay catches the popup at another moment, from barely open to long settled. The result
  // screen must follow exactly once in each case, neither left out nor shown again.
  for (const double seconds : {0.4, 2.0, 4.3, 9.0}) {
    SCOPED_TRACE(seconds);
    RunScreens run;
    run.player().AddExp(25);
    for (int mission = 0; mission < 3; ++mission) Tasks().SkipTask(mission);
    int results = 0;
    run.screens.OnChangedScreen.Add(&run, [&](const std::string& name) { results += name == "GameoverUI"; });
    run.game().isDead = true;
    run.screens.GameOverTriggered();
    run.Seconds(seconds);
    EXPECT_EQ(run.Play("tap LevelUp_TaskPopup/goOnBtn; wait 3"), "");
    EXPECT_EQ(results, 1);
    EXPECT_EQ(Tasks().currentTaskSet(), 1);
  }
}

TEST(InGameTaskPopup, TheDisplayStartsAfterBothTipAndIntro) {
  RunScreens run;
  run.game().StartTopMenu();
  // The phone is unfolded after the card was first shown.
  ASSERT_EQ(run.Play("size 720x1680; open popup InGameTaskPopup; wait 0.5; close InGameTaskPopup; size 960x1280"), "");
  ASSERT_EQ(run.Play("open screen FrontUI; wait 0.5"), "");
  run.game().canshowTaskTip = true;
  run.game().StartGame();
  ASSERT_EQ(run.Play("wait screen InGameTaskPopup within 1; wait 0.3"), "");
  // The same cached popup was laid out for the narrow size before, so this checks that it has
  // adapted to the wider one.
  const Widget& card =
      *run.screens.GetScreenFromCache("InGameTaskPopup")->object().Child("top")->FindBelow("card")->Get<Widget>();
  EXPECT_LT(card.Corners()[1].y, 0) << "It hides the runner's head.";
  // The run starts while the tip is still open. That must bring up the display with its score at
  // once and use up the tip.
  run.game().GameStart();  // an intro that is shorter than the tip
  EXPECT_EQ(run.Play("expect screen IngameUI; expect active IngameUI/scoreLabel"), "");
  EXPECT_FALSE(run.game().canshowTaskTip);
}

TEST(PauseScreen, TheTapThatBringsThePlayerBackDoesNotResume) {
  RunScreens run;
  application->Suspend();
  run.Seconds(2);
  application->Resume();
  EXPECT_EQ(run.Play("wait screen PauseUI within 1; wait 0.4"), "");
  // The result is ignored, since the next line shows whether the tap had an effect. PauseUI has
  // been up for 0.4 seconds here, and after another 0.7 the same button works.
  run.Play("tap PauseUI/resumeBtn");
  EXPECT_EQ(run.Play("wait 0.7; expect screen PauseUI; tap PauseUI/resumeBtn; wait screen IngameUI within 1"), "");
}

}  // namespace
}  // namespace play
