#include <gtest/gtest.h>

#include <functional>
#include <map>

#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/physics/character_controller.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/revive/revive.h"
#include "game/run/states/character_state.h"
#include "game/track/powerups/helmet.h"
#include "tests/game/progression/street_goals.h"
#include "tests/game/track/city_stage.h"
#include "tests/support/auto_player.h"
#include "tests/support/environment.h"

namespace play {
namespace {

constexpr float roof = 10;  // no roof is lower

/// One mission of each kind. If the mission is for a single run, it has the highest aim of its kind. If progress adds
/// up over runs, it has the lowest, because a higher aim only takes longer.
std::vector<Task> MissionsToProve() {
  std::map<TaskType, int> aims;
  for (const Task& task : AllMissions()) {
    if (!HappensInTheStreet(task)) continue;
    int& aim = aims.try_emplace(task.type, task.aim).first->second;
    aim = TasksData::taskTemplates().at(task.type).singleRun ? std::max(aim, task.aim) : std::min(aim, task.aim);
  }
  std::vector<Task> missions;
  for (const auto& [type, aim] : aims) missions.push_back({type, aim});
  return missions;
}

/// Swipes at random, but always jumps when the runner is on a roof.
void SwipeCarelessly(Random& whim) {
  using enum SwipeDir;
  CharacterState* state = Game::Instance()->characterState();
  const Character& runner = *Character::Instance();
  if (!state) return;
  if (runner.object().position().y > roof && runner.characterController()->Grounded()) state->HandleSwipe(Up);
  else if (whim.Below(20) == 0) state->HandleSwipe(whim.OneOf(std::vector{Up, Up, Down, Left, Right}));
}

/// The first city. The goals of a test take the places of the achievements, so that all of them count at once.
class Street : public PlayerStage {
 public:
  /// The level at which players get the hardest missions. Their points are multiplied by it.
  static constexpr int level = 9;

  void Begin(const std::vector<Task>& goals) {
    ASSERT_LE(goals.size(), Achievements::achievementArray().size());
    goals_ = static_cast<int>(goals.size());
    std::ranges::copy(goals, Achievements::achievementArray().begin());
    TasksData::singleuseTasks() = {TaskSet()};
    ASSERT_EQ(Play("introduced; stock helmet 1000; profile AmountOfLevel " + ToString(level)), "");
    MakeObject("air").Add<InitAssets>();
    Copy(*Load<Template>("run/Run")->root);
    LoadSceneNow("Start");
    Frames(3);
    random.Seed(static_cast<std::uint64_t>(EnvironmentNumber("SEED", 1)));
  }

  /// Calls `play` with the number of each frame before it runs. After a crash, the runner is revived.
  void Run(int seconds, const std::function<void(int)>& play) {
    Game& game = *Game::Instance();
    game.StartNewRun(false, false);
    TasksManager::Instance().SetInRun(true);
    for (int frame = 0; frame < seconds * 60; ++frame) {
      if (game.isDead) Revive::Instance()->SendRevive();
      else play(frame);
      Frames();
      GameStats::Instance().CalculateScore();  // as the display does
    }
    TasksManager::Instance().SetInRun(false);
    game.StartTopMenu();
    Frames(2);
  }

  std::string OpenGoals() const {
    std::string names;
    for (int i = 0; i < goals_; ++i)
      if (const TasksManager::TaskInfo goal = TasksManager::Instance().GetTaskInfo(3 + i); !goal.complete)
        names += Format("{0} {1}/{2}; ", ToString(goal.task.type), goal.progress, goal.task.aim);
    return names;
  }

 private:
  int goals_ = 0;
};

/// A mission that can't be done in the first city would block all sets after it.
TEST(Missions, EachKindCanBeDoneInTheFirstCity) {
  Street street;
  ASSERT_NO_FATAL_FAILURE(street.Begin(MissionsToProve()));
  Random whim(1);
  for (int runs = 0; runs < 40 && !street.OpenGoals().empty(); ++runs) {
    AutoPlayer careful;
    street.Run(180, [&](int frame) {  // careful at first and then careless, with many crashes
      if (frame < 90 * 60) careful.Play();
      else SwipeCarelessly(whim);
      if (frame == 20 * 60 && Game::Instance()->IsInRunningMode()) Helmet::Instance().StartFromStock();
    });
  }
  EXPECT_EQ(street.OpenGoals(), "");
}

/// These missions are hardly ever completed by chance: the player has to try.
TEST(Missions, ThoseOfSkillTakeAFewRunsOfAPlayerWhoTries) {
  using State = PathFinder::State;
  const auto avoids = [](SwipeDir one, SwipeDir other) {
    return [=](const State&, SwipeDir move, const State&) { return move == one || move == other ? -1000.0f : 0; };
  };
  const auto prefersRoofs = [](const State& from, SwipeDir, const State& to) {
    return !from.grounded && to.grounded && to.y > roof ? 40.0f : 0;
  };
  const std::pair<TaskType, PathFinder::StepValue> cases[] = {
      {TaskType::LandOnTrainInRow, prefersRoofs},
      {TaskType::StayInOneLaneWithScore, avoids(SwipeDir::Left, SwipeDir::Right)},
      {TaskType::NoJumpAndRollWithoutScore, avoids(SwipeDir::Up, SwipeDir::Down)}};
  for (const auto& [kind, stepValue] : cases) {
    Street street;
    Task hardest{kind, 0};
    for (const Task& mission : AllMissions())
      if (mission.type == kind) hardest.aim = std::max(hardest.aim, mission.aim);
    ASSERT_NO_FATAL_FAILURE(street.Begin({hardest}));
    for (int runs = 0; runs < 8 && !street.OpenGoals().empty(); ++runs) {
      AutoPlayer player;
      player.stepValue = stepValue;
      street.Run(120, [&](int) { player.Play(); });
    }
    EXPECT_EQ(street.OpenGoals(), "");
  }
}

}  // namespace
}  // namespace play
