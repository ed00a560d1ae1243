// Upgrades of power-ups become more expensive with each set of missions that the player completes.

#include <algorithm>

#include "game/data/upgrades.h"
#include "game/progression/missions/tasks_manager.h"

namespace play {

int Upgrade::getPrice(int tier) const {
  if (tier < 0 || tier >= static_cast<int>(pricesRaw.size())) return -1;
  const TasksManager& tasks = TasksManager::Instance();
  const int setsDone = std::clamp(tasks.currentTaskSet(), 0, std::max(tasks.taskSetStoryCount(), 0));
  return pricesRaw[static_cast<std::size_t>(tier)] + levelPriceMultiplyer * setsDone;
}

}  // namespace play
