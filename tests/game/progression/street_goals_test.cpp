#include <gtest/gtest.h>

#include <map>
#include <set>

#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/physics/character_controller.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/revive/revive.h"
#include "game/run/states/character_state.h"
#include "game/track/powerups/helmet.h"
#include "tests/game/track/city_stage.h"
#include "tests/support/auto_player.h"
#include "tests/support/from_outside.h"

namespace play {
namespace {

/// Whether running alone reports it. The others come from buttons and screens, whose stories count them.
bool HappensInTheStreet(TaskTarget target) {
  using enum TaskTarget;
  static const std::set<TaskTarget> others{SpendCoin,    SpendKeys, HaveUpgrades,          OpenAnyChestCount, ReachTask,
                                           ScoreBooster, Headstart, ScoreWithScorebooster, LotteryDrawCount};
  return !others.contains(target);
}

/// One mission of each kind: the highest aim of those within one run; the lowest of those that add up, where more is
/// only a matter of time.
std::vector<Task> MissionsToProve() {
  std::map<TaskType, int> aims;
  for (const std::vector<TaskSet>* sets : {&TasksData::singleuseTasks(), &TasksData::repeatableTasks()})
    for (const TaskSet& set : *sets)
      for (const Task& task : set) {
        int& aim = aims.try_emplace(task.type, task.aim).first->second;
        aim = TasksData::taskTemplates().at(task.type).singleRun ? std::max(aim, task.aim) : std::min(aim, task.aim);
      }
  std::vector<Task> missions;
  for (const auto& [type, aim] : aims)
    if (HappensInTheStreet(TasksData::taskTemplates().at(type).taskTarget)) missions.push_back({type, aim});
  return missions;
}

/// At random, but he likes to hop on roofs.
void SwipeCarelessly(Random& whim) {
  using enum SwipeDir;
  CharacterState* state = Game::Instance()->characterState();
  const Character& runner = *Character::Instance();
  if (!state) return;
  if (runner.object().position().y > 10 && runner.characterController()->Grounded()) state->HandleSwipe(Up);
  else if (whim.Below(20) == 0) state->HandleSwipe(whim.OneOf(std::vector{Up, Up, Down, Left, Right}));
}

/// A mission that the first city cannot bring about would hold up all sets after it. The missions stand in the places
/// of the achievements here, so that all of them count at once.
TEST(Missions, EachKindCanBeDoneInTheFirstCity) {
  PlayerStage stage;
  const std::vector<Task> goals = MissionsToProve();
  ASSERT_LE(goals.size(), Achievements::achievementArray().size());
  std::ranges::copy(goals, Achievements::achievementArray().begin());
  TasksData::singleuseTasks() = {TaskSet()};
  ASSERT_EQ(stage.Play("profile TutorialStep 6; profile AmountOfLevel 20; stock helmet 1000"), "");
  MakeObject("air").Add<InitAssets>();
  Copy(*Load<Template>("run/Run")->root);
  LoadSceneNow("Start");
  stage.Frames(3);
  random.Seed(static_cast<std::uint64_t>(FromOutside("SEED", 1)));

  TasksManager& tasks = TasksManager::Instance();
  const auto open = [&] {
    std::string names;
    for (int i = 0; i < std::ssize(goals); ++i)
      if (const TasksManager::TaskInfo goal = tasks.GetTaskInfo(3 + i); !goal.complete)
        names += Format("{0} {1}/{2}; ", Text(goal.task.type), goal.progress, goal.task.aim);
    return names;
  };

  // Each run is careful at first and then careless, with many crashes.
  Game& game = *Game::Instance();
  Random whim(1);
  int runs = 0;
  for (; runs < 40 && !open().empty(); ++runs) {
    AutoPlayer careful;
    game.StartNewRun(false, false);
    tasks.SetInRun(true);
    for (int frame = 0; frame < 180 * 60; ++frame) {
      if (game.isDead) Revive::Instance()->SendRevive();
      else if (frame < 90 * 60) careful.Play();
      else SwipeCarelessly(whim);
      if (frame == 20 * 60 && game.IsInRunningMode()) Helmet::Instance().TakeFromStock();
      stage.Frames();
      GameStats::Instance().CalculateScore();  // as the display does
    }
    tasks.SetInRun(false);
    game.StartTopMenu();
    stage.Frames(2);
  }
  EXPECT_EQ(open(), "") << "after " << runs << " runs";
}

}  // namespace
}  // namespace play
