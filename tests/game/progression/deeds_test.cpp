/*
 * Plays the whole game as a player would, once for each kind of goal, and checks that the goal is
 * then finished. AllDeeds pairs a kind with its stories, which Play runs as text and answers with
 * an empty string when all went well. FinishTheirGoal finds the goal's slot, plays the stories
 * with a return to the menu after each, and claims the reward if the goal is an achievement. A
 * last test checks the table itself against the achievements and missions.
 */
#include <gtest/gtest.h>

#include "engine/content/assets.h"
#include "engine/content/scenes.h"
#include "engine/content/settings.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/ui_screen_controller.h"
#include "standins/stand_ins.h"
#include "tests/game/profile/player.h"
#include "tests/game/progression/street_goals.h"

namespace play {
namespace {

/// What a player does to reach a goal, as stories. Each story begins at the menu.
struct Deed {
  TaskType kind;
  std::vector<std::string> stories;
};

// Gtest calls this while it registers the tests, before any SetUp, so it may build strings but
// can't ask the game for anything.
std::vector<Deed> AllDeeds() {
  using enum TaskType;
  const std::string run = "obstacles off; tap FrontUI/goBtn; pickups off; wait ran 60;";
  const std::string topRun = "profile AmountOfLevel 30;" + run;  // the level at which points come fastest
  const std::string crash = "tap FrontUI/goBtn; wait screen SaveMePopup within 60; wait 0.5;";
  const std::string runners = "tap FrontUI/charactersBtn; wait 0.6;";
  const std::string shop = "tap FrontUI/shopBtn; wait 0.8;";
  const std::string upgrades = shop + "tap CoinsUI_shop/upgradesTab; wait 0.5;";
  const std::string skip = "tap FrontUI/tasksBtn; wait 0.8; tap Task_popup/task1/skip; wait 3";
  // The goal counts time within a single run, so seven pairs are worn one after the other. Waiting
  // for each to run out keeps a new pair from overlapping the old one.
  std::string shoes = run;
  for (int pair = 0; pair < 7; ++pair)
    shoes += "pickup Shoes; wait powerup supershoes within 1; wait not powerup supershoes;";
  // Plays a run in the last minutes of a Sunday, and collects the reward on Monday.
  const auto season = [&](int score) -> std::vector<std::string> {
    // From 23:58:30 it is 90 seconds to midnight, so the wait of 90 reaches Monday however quickly
    // the stories before it were over.
    return {"clock 2030-01-06T23:58:30Z; wait 5", crash + "score " + ToString(score), "wait 90",
            "tap FrontUI/ranksBtn; wait screen HornorRewardPopup; wait 1; tap HornorRewardPopup/getBtn"};
  };
  return {
      {EarnCoin, {run + "wait 10"}},
      {PickupKeys, {run + "pickup Key; wait 1"}},
      {Powerups, {run + "pickup Magnet; wait 1"}},
      {CoinsWithMagnet, {run + "pickup Magnet; wait 10"}},
      {CoinsWithJetpack, {run + "pickup Jetpack; wait 8"}},
      {RunWithSuperSneakersSingleRun, {shoes}},
      {ScoreSingleRun, {topRun + "wait 45"}},
      {StayInOneLaneWithScore, {topRun + "wait 12; swipe left"}},
      {NoJumpAndRollWithoutScore, {topRun + "wait 12"}},
      {EnterPortalAmount,
       {"piece GoodMorning; piece Start/ToWater;" + topRun +
        "wait piece Start/ToWater 20; swipe left; wait state TraversingCity; wait state Running"}},
      {Headstart, {"stock headstart2000 1;" + run + "wait active headStart; wait 1; tap headStart"}},
      {ScoreBooster, {"stock scorebooster 1;" + run + "wait active booster; wait 1; tap booster"}},
      {ScoreWithScorebooster, {"stock scorebooster 1;" + run + "wait active booster; wait 1; tap booster; wait 3"}},
      {SpendKeys, {crash + "tap SaveMePopup/keys"}},

      {SpendCoin, {upgrades + "tap supplies/helmet/buy"}},
      {HaveUpgrades, {upgrades + "tap tiers/coinmagnet/buyGo"}},
      {ViewVideoDays,
       {"sdk answer hasRewardAd = true;" + upgrades + "tap supplies/helmet/free; wait screen GetFreeRewardPopup"}},
      {OpenAnyChestCount, {shop + "tap CoinsUI_shop/Normal; wait screen Box_Open"}},
      {HaveCharacters, {runners + "center baker; wait 0.1; tap CharacterScreen/characterSelectButton"}},
      {HaveCharacterThemes,
       {runners + "center courier; wait 0.1; tap CharacterScreen/CharThemeBtn1; wait 0.1;"
                  "tap CharacterScreen/characterSelectButton"}},
      {GetHelmetAmount, {"tap FrontUI/boardsBtn; wait 0.6; center plank; wait 0.1; tap HelmScreen/selectBtn"}},
      {LotteryDrawCount, {"tap FrontUI/lotteryBtn; wait 0.6; tap LotteryPopup/free"}},
      {ReachTask, {skip}},
      {PlayerLevel, {"profile AmountOfLevel 4; profile AmountOfExp 135;" + skip}},

      {GoldenRankCount, season(41'000)},
      {DiamondRankCount, season(121'000)},
      {ChampionRankCount, season(600'000)},
  };
}

/// The slot of the first tier of the achievement of this kind, if there is one.
std::optional<int> AchievementSlot(TaskType kind) {
  // Slots 0 to 2 belong to the missions and the tiers follow in array order, so the tier at index
  // 6 has slot 9. A kind without tiers gives nullopt, and the caller then looks for a mission.
  const std::vector<Task>& tiers = Achievements::achievementArray();
  const auto first = std::ranges::find(tiers, kind, &Task::type);
  return first == tiers.end() ? std::nullopt : std::optional(3 + static_cast<int>(first - tiers.begin()));
}

/// The whole game with its stand-ins, at the menu. The player has seen all hints and has enough to spend.
class Deeds : public testing::TestWithParam<Deed>, public Stage {
 protected:
  void SetUp() override {
    http->scripted = false;
    http->synchronous = true;
    ConnectStandIns(true);
    ASSERT_EQ(Play("device language en; sdk answer hasRewardAd = false;"
                   "sdk answer getRemoteConfigString run_promotion = \"\""),
              "");
    LoadSceneNow(FirstScene());
    ASSERT_EQ(
        Play("wait screen loading; introduced; profile HasRemoveAd True;"
             "profile NumberOfRuns 4; profile HighestScore 9000000; profile AmountOfCoins 9000;"
             "preference taskTipPopFirstShow2022 0; preference ShowTeachingHoverboard 1; wait screen FrontUI; wait 1"),
        "");
  }

  /// Makes the first set with a mission of this kind the current one, and returns that mission's slot.
  static int BeginMission(TaskType kind) {
    TasksManager& tasks = TasksManager::Instance();
    // Really switches to each set, so the tasks manager is left at the one that was found. A kind
    // that no mission has ends in the exception, which gtest reports as a failure.
    for (int set = 0; set < tasks.taskSetCount(); ++set) {
      tasks.SetCurrentTaskSet(set);
      for (int slot = 0; slot < 3; ++slot)
        if (tasks.GetTaskInfo(slot).task.type == kind) return slot;
    }
    throw std::runtime_error("no mission asks for " + ToString(kind));
  }

  /// Leaves a run and closes whatever opens, until the menu has stayed in front for a while.
  void GoBackToTheMenu() {
    // Tried in this order, and the first that can be tapped ends the turn. With a popup in front,
    // its name is put before each, so closeBtn becomes Task_popup/closeBtn; without one, the paths
    // stand for themselves.
    static const std::vector<std::string> exitButtons =
        Split("Leaving/ok PauseUI/homeBtn IngameUI/pauseButton noThanks GameoverUI/homeBtn getBtn getGo skipBtn okBtn "
              "continueButton goOnBtn closeBtn leaveBtn backBtn",
              ' ');
    for (int turn = 0; turn < 60; ++turn) {
      // Looks twice, a second apart, because a popup may still open after the menu has come to the
      // front.
      if (Play("wait 1; expect screen FrontUI; wait 1; expect screen FrontUI").empty()) return;
      const std::string front = UIScreenController::Instance().GetCurrentPopupName();
      for (const std::string& button : exitButtons)
        if (Play("tap " + (front.empty() ? button : front + "/" + button)).empty()) break;
    }
    // Ends only this method, so callers need ASSERT_NO_FATAL_FAILURE to stop as well.
    FAIL() << Play("expect screen FrontUI");
  }

  void Collect(int slot) {
    PlayerInfo& player = PlayerInfo::Instance();
    // Undoes the numbering of AchievementSlot: slot 9 gives achievement 2, whose tiers 6, 7 and 8
    // the loop leaves unclaimed.
    const int achievement = slot / 3 - 1;
    for (int tier = 0; tier < std::ssize(Achievements::achievementArray()); ++tier)
      if (tier / 3 != achievement) player.SetCurrentAchivementReward(tier);  // so that this one is in the first row
    ASSERT_EQ(Play("expect active FrontUI/tasksBtn/news/dot; tap FrontUI/tasksBtn;"
                   "wait screen Task_popup; wait 0.6; tap Task_popup/row0/claimBtn; wait screen GetFreeRewardPopup;"
                   "wait label GetFreeRewardPopup/items0/amount " +
                   AmountText(TasksManager::Instance().GetAchievementInfo(slot)->rewardAmount)),
              "");
    EXPECT_EQ(player.GetCurrentAchievementIndex(achievement), 1);
  }
};

/// A goal for a single run is played completely. Where progress adds up over runs, only the last step is left to do.
TEST_P(Deeds, FinishTheirGoal) {
  const auto& [kind, stories] = GetParam();
  const TasksManager& tasks = TasksManager::Instance();
  const std::optional<int> achievement = AchievementSlot(kind);
  const int slot = achievement ? *achievement : BeginMission(kind);
  if (const TasksManager::TaskInfo goal = tasks.GetTaskInfo(slot); !goal.rule.singleRun)
    PlayerInfo::Instance().SetCurrentTaskProgress(slot, goal.task.aim - 1);
  // Gives the game time to react to the new progress, so that a goal which is complete before its
  // story fails here instead of passing below.
  Seconds(1);
  ASSERT_FALSE(tasks.GetTaskInfo(slot).complete);

  for (const std::string& story : stories) {
    ASSERT_EQ(Play(story), "");
    ASSERT_NO_FATAL_FAILURE(GoBackToTheMenu());
  }
  ASSERT_TRUE(tasks.GetTaskInfo(slot).complete);
  if (achievement) Collect(slot);
}

// Each kind becomes the name of its test, and gtest needs these to be unique, so a kind may have
// one deed with several stories but not two deeds.
INSTANTIATE_TEST_SUITE_P(Goals, Deeds, testing::ValuesIn(AllDeeds()),
                         [](const auto& info) { return ToString(info.param.kind); });

// Fails when a goal is added without a test. An achievement needs a deed, while a mission may
// instead be one that HappensInTheStreet accepts.
TEST(Goals, AllHaveADeedOrHappenInTheStreet) {
  PlayerStage stage;
  const std::vector<Deed> deeds = AllDeeds();
  const auto hasDeed = [&](const Task& task) { return std::ranges::count(deeds, task.type, &Deed::kind) > 0; };
  for (const Task& tier : Achievements::achievementArray()) EXPECT_TRUE(hasDeed(tier)) << ToString(tier.type);
  for (const Task& mission : AllMissions())
    EXPECT_TRUE(hasDeed(mission) || HappensInTheStreet(mission)) << ToString(mission.type);
}

}  // namespace
}  // namespace play
