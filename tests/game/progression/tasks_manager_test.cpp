/*
 * Feeds TasksManager with events and checks what becomes of the goals. Each test sets up small
 * tables of missions, reports deeds with PlayerDidThis or skips missions, and then reads progress,
 * completion and the number of paid missions. Slots 0 to 2 are the missions of the current set,
 * and achievements follow from slot 3. Goals of a single run count only between SetInRun(true) and
 * SetInRun(false), so the order of these calls matters. The tables must be in place before the
 * manager is first asked for.
 */
#include <gtest/gtest.h>

#include "game/progression/missions/tasks_manager.h"
#include "game/run/game_stats.h"
#include "game/run/run_context.h"
#include "game/ui/ui_screen_controller.h"
#include "tests/game/profile/player.h"
#include "tests/support/logged_errors.h"

namespace play {
namespace {

/// A player with the missions that the test sets, and at first no achievements.
class Missions : public PlayerStage {
 public:
  explicit Missions(std::vector<TaskSet> story, std::vector<TaskSet> repeatable = {}) {
    TasksData::singleuseTasks() = std::move(story);
    TasksData::repeatableTasks() = std::move(repeatable);
    // Blank entries rather than an empty list keep the slots 3 to 62 in existence, so a test can
    // fill in single achievements at their usual places.
    Achievements::achievementArray().assign(60, {});
  }
  TasksManager& tasks() { return TasksManager::Instance(); }
  // Reads the number held in the profile. While a run is going on, the tests take the progress of
  // single-run goals from GetTaskInfo instead.
  int progress(int slot) { return player().GetCurrentTaskProgress(slot); }
  bool complete(int slot) { return tasks().GetTaskInfo(slot).complete; }
  int paid() { return player().completeTaskCount(); }
};

/// A set with this mission, and two others that no test completes.
TaskSet Only(Task task) { return {task, Task{TaskType::PickupKeys, 1000}, Task{TaskType::BumpBush, 1000}}; }

TEST(TasksManager, EachKindOfGoalCountsByItsRule) {
  struct Case {
    const char* what;
    TaskType type;
    TaskTemplate rule;
    // In the unit of the player's text, which may differ from that of the events: an aim of 2
    // minutes is reached at 120 seconds, not at 119.
    int aim;
    // Reported one after the other. For most rules they add up, but with `completeIfEqual` each
    // stands alone: 499 and then 1 don't make 500, and progress stays 0.
    std::vector<int> events;
    // Progress stops at the aim: 60 + 60 is stored as 100, and the 500 after it changes nothing
    // and isn't paid again.
    int progress, paid;
  };
  const TaskTarget score = TaskTarget::Score, coins = TaskTarget::GetExactlyAmountOfCoins,
                   shoes = TaskTarget::RunWithSuperSneakers;
  // Two cases guard the arithmetic. A float can't tell 100,000,001 from 100,000,000, so a
  // comparison in floats would complete the mission one point early. And 1,999,999,999 +
  // 2,000,000,000 is beyond the 2,147,483,647 of an int, so a plain sum would overflow before it
  // could be limited to the aim.
  const Case cases[] = {
      {"below the aim", TaskType::Score, {.taskTarget = score}, 100, {60, 39}, 99, 0},
      {"over the aim, and on", TaskType::Score, {.taskTarget = score}, 100, {60, 60, 500}, 100, 1},
      {"nearly there, with more digits than a float has",
       TaskType::Score,
       {.taskTarget = score},
       100'000'001,
       {100'000'000},
       100'000'000,
       0},
      {"more than an int can hold",
       TaskType::Score,
       {.taskTarget = score},
       2'000'000'000,
       {1'999'999'999, 2'000'000'000},
       2'000'000'000,
       1},
      {"minutes, reported in seconds", TaskType::Score, {.taskTarget = shoes}, 2, {60, 59}, 119, 0},
      {"two minutes", TaskType::Score, {.taskTarget = shoes}, 2, {60, 60}, 120, 1},
      {"exactly, but one less", TaskType::Score, {.taskTarget = coins, .completeIfEqual = true}, 500, {499, 1}, 0, 0},
      {"exactly, and once more",
       TaskType::Score,
       {.taskTarget = coins, .completeIfEqual = true},
       500,
       {499, 500, 500},
       500,
       1},
      {"at most", TaskType::Score, {.taskTarget = score, .completeIfLess = true}, 5, {3, 0}, 5, 1},
      {"too much", TaskType::Score, {.taskTarget = score, .completeIfLess = true}, 5, {7}, 7, 0},
      {"of one run, outside of any", TaskType::Score, {.taskTarget = score, .singleRun = true}, 5, {7}, 0, 0},
  };
  for (const Case& test : cases) {
    SCOPED_TRACE(test.what);
    Missions missions({Only({test.type, test.aim})});
    // All cases borrow the same type, so its rule is replaced before the first event. The events
    // then use the target of that rule, whatever the type is called.
    TasksData::taskTemplates()[test.type] = test.rule;
    for (const int magnitude : test.events) missions.tasks().PlayerDidThis(test.rule.taskTarget, magnitude);
    EXPECT_EQ(missions.progress(0), test.progress);
    EXPECT_EQ(missions.paid(), test.paid);
  }
}

TEST(TasksManager, AGoalOfOneRunBeginsAnewInEach) {
  // Two runs with 2 jumps each would pass the aim of 3 if they added up.
  Missions missions({Only({TaskType::JumpSingleRun, 3})});
  TasksManager& tasks = missions.tasks();
  for (int run = 0; run < 2; ++run) {
    tasks.SetInRun(true);
    tasks.PlayerDidThis(TaskTarget::Jump, 2);
    EXPECT_EQ(tasks.GetTaskInfo(0).progress, 2);
    tasks.SetInRun(false);
  }
  EXPECT_EQ(missions.progress(0), 0);
  tasks.SetInRun(true);
  tasks.PlayerDidThis(TaskTarget::Jump, 2);
  tasks.PlayerDidThis(TaskTarget::Jump, 1, 0);  // this doesn't count for slot 0
  EXPECT_FALSE(missions.complete(0));
  // 2 + 1 = 3. Had the jump before it counted for slot 0, the mission would already have been
  // complete at the check above.
  tasks.PlayerDidThis(TaskTarget::Jump, 1);
  EXPECT_TRUE(missions.complete(0));
}

TEST(TasksManager, KindsOfPowerupCountFromTheRunsStartEvenForAMissionThatBeginsLater) {
  const Task jump{TaskType::Jump, 1};
  Missions missions({{jump, jump, jump}, Only({TaskType::OneOfEachPowerup, 3})});
  TasksManager& tasks = missions.tasks();
  GameStats& stats = GameStats::Instance();
  tasks.SetInRun(true);
  ++stats.flypackPickups;
  stats.coinMagnetsPickups += 2;
  // This one jump completes all three missions, so the powerup mission begins in the middle of the
  // run. It still finds the flypack and the magnets picked up earlier. Two magnets are one kind,
  // hence 2.
  tasks.PlayerDidThis(TaskTarget::Jump, 1);
  EXPECT_EQ(tasks.GetTaskInfo(0).progress, 2);
  ++stats.flypackPickups;
  EXPECT_EQ(tasks.GetTaskInfo(0).progress, 2) << "a kind counts once";
  ++stats.superShoesPickups;
  // No event is reported after the last pickup: asking for the mission is enough to count the
  // kinds in GameStats again.
  EXPECT_TRUE(missions.complete(0));
}

TEST(TasksManager, StayingBelowIsReachedAtTheEndOfARunButNotByLeavingIt) {
  for (const bool leaves : {false, true}) {
    Missions missions({Only({TaskType::JumpSingleRun, 3})});
    // The rule is turned into its opposite, so a run without a single jump fulfils it. That can
    // only be decided when the run is over.
    TasksData::taskTemplates()[TaskType::JumpSingleRun] = {
        .taskTarget = TaskTarget::Jump, .singleRun = true, .completeIfLess = true};
    missions.tasks().SetInRun(true);
    // The manager tells leaving from finishing by the screen that is open when the run ends, so
    // the screen is switched first.
    UIScreenController::Instance().SwitchScreen(leaves ? "PauseUI" : "IngameUI");
    missions.tasks().SetInRun(false);
    EXPECT_EQ(missions.paid(), leaves ? 0 : 1);
    missions.tasks().SetInRun(true);
    missions.tasks().SetInRun(false);
    EXPECT_EQ(missions.paid(), leaves ? 0 : 1) << "a mission is paid once";
  }
}

TEST(TasksManager, WhatSpoilsAGoalResetsItUnlessItIsReached) {
  Missions missions(
      {{Task{TaskType::NoJumpsWithoutScore, 100}, Task{TaskType::Score, 50}, Task{TaskType::PickupKeys, 9}}});
  TasksManager& tasks = missions.tasks();
  tasks.SetInRun(true);
  tasks.PlayerDidThis(TaskTarget::NoJumpsWithoutScore, 99);
  // Without this reset, the two reports of 99 would add up to more than 100. With it, only the
  // last point completes the mission, and the second reset comes too late to undo it.
  tasks.RemoveProgressForThis(TaskTarget::NoJumpsWithoutScore);
  tasks.PlayerDidThis(TaskTarget::NoJumpsWithoutScore, 99);
  EXPECT_FALSE(missions.complete(0));
  tasks.PlayerDidThis(TaskTarget::NoJumpsWithoutScore, 1);
  tasks.RemoveProgressForThis(TaskTarget::NoJumpsWithoutScore);
  EXPECT_TRUE(missions.complete(0));
}

TEST(TasksManager, TheEndOfARunCountsTheTimeInTheLastLane) {
  Missions missions({{Task{TaskType::StayInOneLane, 10}, Task{TaskType::StayInOneLaneWithScore, 300},
                      Task{TaskType::PickupKeys, 9}}});
  missions.tasks().SetInRun(true);
  runContext->sameLaneTimeStamp = clock.gameTime;
  runContext->sameLaneScoreStamp = 100;
  runContext->score = 400;
  clock.gameTime += 10.5;
  // No event is reported by the test: ending the run must do it. The clock has moved 10.5 seconds
  // since the stamp, enough for 10, and the score has grown by 400 - 100 = 300, which is exactly
  // the aim.
  missions.tasks().SetInRun(false);
  EXPECT_TRUE(missions.complete(0));
  EXPECT_TRUE(missions.complete(1));
}

TEST(TasksManager, SetsFollowEachOtherAndTheRepeatableOnesForEver) {
  const auto set = [](int aim) {
    return TaskSet{Task{TaskType::Jump, aim}, Task{TaskType::Jump, aim}, Task{TaskType::Jump, aim}};
  };
  Missions missions({set(1), set(2)}, {set(3), set(4)});
  EXPECT_EQ(missions.tasks().currentTaskSet(), 0);
  // Sets 0 and 1 are the story, 2 and 3 the repeatable ones. After set 3 the count goes back to 2,
  // not to 0. Five rounds of three skipped missions make 15 paid ones.
  for (const int next : {1, 2, 3, 2, 3}) {
    for (int mission = 0; mission < 3; ++mission) missions.tasks().SkipTask(mission);
    EXPECT_EQ(missions.player().currentTaskSet(), next);
    // A set that comes round again must start afresh, not with the progress that completed it last
    // time.
    EXPECT_FALSE(missions.complete(0));
  }
  EXPECT_EQ(missions.paid(), 15);
}

TEST(TasksManager, AnEventThatEndsASetGoesOnToTheLaterMissionsOfTheNext) {
  const Task jump{TaskType::Jump, 1}, far{TaskType::Jump, 5};
  Missions missions({{far, jump, Task{TaskType::Roll, 1}}, {far, far, far}});
  // Slots 0 and 2 are finished first, so that the middle slot is the one that ends the set.
  missions.tasks().SkipTask(0);
  missions.tasks().PlayerDidThis(TaskTarget::Roll, 1);
  missions.tasks().PlayerDidThis(TaskTarget::Jump, 1);  // slot 1 ends the set
  EXPECT_EQ(missions.player().currentTaskSet(), 1);
  // An event goes through the slots in order. When slot 1 ends the set, slot 1 of the new set has
  // missed its turn, but slot 2 is still to come and counts the jump.
  EXPECT_EQ(missions.progress(1), 0);
  EXPECT_EQ(missions.progress(2), 1);
}

TEST(TasksManager, AMissionPaysExperienceAndCoinsAtTheHighestLevel) {
  for (const int level : {29, 30}) {
    Missions missions({Only({TaskType::Jump, 1})});
    missions.player().SetAmountOfLevel(level);
    const int coins = missions.player().amountOfCoins();
    missions.tasks().PlayerDidThis(TaskTarget::Jump, 1);
    // At level 30 there is no further level to gain experience for, so the mission pays 150 coins
    // instead. At 29 it pays experience and no coins.
    EXPECT_EQ(missions.player().amountOfCoins() - coins, level == 30 ? 150 : 0);
    EXPECT_EQ(missions.player().amountOfExp() > 0, level == 29);
  }
}

struct Listener : RefTarget {
  std::vector<std::string> texts;
  // The text is copied, because a view needn't be valid after the call.
  void OnText(std::string_view text) { texts.emplace_back(text); }
};

TEST(TasksManager, LaterTiersCountAlongButOnlyTheNextOneIsAnnounced) {
  Missions missions({Only({TaskType::Jump, 1000})});
  // Achievements 6 to 8 become tiers with the aims 10, 20 and 30. They are found in slots 9 to 11.
  for (int tier = 0; tier < 3; ++tier)
    Achievements::achievementArray()[static_cast<std::size_t>(6 + tier)] = {TaskType::Roll, 10 * (tier + 1)};
  Achievements::achievementInfo()[6].title = Achievements::achievementInfo()[7].title =
      "UI_POPUP_ACHIEVEMENT_NAME_KEYS";
  Listener listener;
  missions.tasks().onAchievementComplete.Add(&listener, &Listener::OnText);
  // 20 rolls reach the first two tiers at once, yet only one text is announced.
  missions.tasks().PlayerDidThis(TaskTarget::Roll, 20);
  EXPECT_EQ(listener.texts, std::vector<std::string>{"Keeper of keys_2"});
  EXPECT_TRUE(missions.player().GetAllAchievementAward());

  // Taking the award of the first tier makes the second one current. It is already complete, so
  // the next rolls don't announce it.
  missions.player().SetCurrentAchivementReward(6);
  missions.tasks().PlayerDidThis(TaskTarget::Roll, 5);
  EXPECT_EQ(listener.texts.size(), 1u) << "the second tier was reached before its turn";
  EXPECT_EQ(missions.progress(9), 10);
  // The third tier has counted from the start, 20 + 5 = 25, while the first stays at its aim of
  // 10.
  EXPECT_EQ(missions.progress(11), 25);
  EXPECT_TRUE(missions.complete(10));
}

TEST(TasksManager, AnnouncesWhichMissionIsDone) {
  Missions missions({Only({TaskType::Jump, 12})});
  Listener listener;
  missions.tasks().onTaskComplete.Add(&listener, &Listener::OnText);
  missions.tasks().PlayerDidThis(TaskTarget::Jump, 12);
  // The text is the description of the mission with its aim filled in, ready to be shown.
  EXPECT_EQ(listener.texts, std::vector<std::string>{"Jump 12 times"});
}

TEST(TasksManager, WithoutTablesThereAreNoGoalsAndNoFaults) {
  ExpectError("the profile is used before the tables");
  Missions missions({});
  // Cleared before the manager is first asked for, so it has to start without rules and
  // achievements, not merely lose them later.
  TasksData::taskTemplates().clear();
  Achievements::achievementArray().clear();
  missions.tasks().SetInRun(true);
  // Scores are reported in almost every frame of a run, so missing tables must be bearable again
  // and again, not just once.
  for (int frame = 0; frame < 100; ++frame) {
    missions.tasks().PlayerDidThis(TaskTarget::Score, 10);
    missions.tasks().RemoveProgressForThis(TaskTarget::NoCoinsWithoutScore);
  }
  missions.tasks().SetInRun(false);
  for (const TasksManager::TaskInfo& mission : missions.tasks().GetTaskInfo()) EXPECT_FALSE(mission.complete);
  EXPECT_FALSE(missions.player().GetAllAchievementAward());
  EXPECT_EQ(missions.paid(), 0);
}

TEST(TasksManager, AProfileFromALargerTableGoesOnWithTheLastSet) {
  Missions missions({Only({TaskType::Jump, 1}), Only({TaskType::Jump, 1})});
  // The profile stands at set 40, but the table has only sets 0 and 1. The number is limited to
  // the last set, whose missions can still be completed and paid.
  missions.player().InitCurrentTaskSet(40, 3, true);
  EXPECT_EQ(missions.tasks().currentTaskSet(), 1);
  missions.tasks().PlayerDidThis(TaskTarget::Jump, 1);
  EXPECT_EQ(missions.paid(), 1);
}

TEST(TasksManager, AListenerToTheFirstSetCanAskForIt) {
  Missions missions({Only({TaskType::Jump, 7})});
  struct Display : RefTarget {
    int aim = 0;
    void Refresh() { aim = TasksManager::Instance().GetTaskInfo(0).task.aim; }
  } display;
  missions.player().onScoreMultiplierChanged.Add(&display, &Display::Refresh);
  // This first call sets up the current set and thereby raises the event. The listener then asks
  // for the manager while that call is still running, so the set must be in place before anyone is
  // told.
  missions.tasks();
  EXPECT_EQ(display.aim, 7);
}

}  // namespace
}  // namespace play
