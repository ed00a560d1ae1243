#pragma once

#include <set>
#include <vector>

#include "game/progression/missions/tasks_data.h"

namespace play {

/// The missions of the storyline and the repeatable ones.
inline std::vector<Task> AllMissions() {
  std::vector<Task> missions;
  for (const std::vector<TaskSet>* sets : {&TasksData::singleuseTasks(), &TasksData::repeatableTasks()})
    for (const TaskSet& set : *sets) missions.insert(missions.end(), set.begin(), set.end());
  return missions;
}

/// Whether a player can do this mission just by running (street_goals_test.cpp). The other missions need buttons and
/// screens (deeds_test.cpp).
inline bool HappensInTheStreet(const Task& mission) {
  using enum TaskTarget;
  static const std::set<TaskTarget> others{SpendCoin,    SpendKeys, HaveUpgrades,          OpenAnyChestCount, ReachTask,
                                           ScoreBooster, Headstart, ScoreWithScorebooster, LotteryDrawCount};
  return !others.contains(TasksData::taskTemplates().at(mission.type).taskTarget);
}

}  // namespace play
