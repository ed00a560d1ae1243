#pragma once

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "game/data/reward_type.h"
#include "game/progression/missions/tasks_data.h"

namespace play {

/// Title and reward of one tier.
struct AchievementInfo {
  std::string title;  // the name of a LanguageKey, whose text may have a placeholder for the aim
  RewardType rewardType = RewardType::notset;
  int rewardAmount = 0;
  RECORD(AchievementInfo, title, rewardType, rewardAmount)
};

/// The achievements, from content/Text/Task/Achievements. Each has three tiers, from the easiest to the hardest. Saves
/// identify them by their position in the table.
struct Achievements {
  static constexpr int NUMBER_OF_ACHIEVEMENTS() { return 20; }
  static std::vector<Task>& achievementArray();            // entry 3g + t is tier t of achievement g
  static std::vector<AchievementInfo>& achievementInfo();  // title and reward of each entry

  /// If the table is missing or faulty, logs an error and returns false. There are then no achievements.
  static bool LoadFile();
  static bool SaveFile();  // for people who edit the table
};

}  // namespace play
