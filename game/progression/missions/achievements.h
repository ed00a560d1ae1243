#pragma once

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "game/data/reward_type.h"
#include "game/progression/missions/tasks_data.h"

namespace play {

/// Title and reward of one tier.
struct AchievementInfo {
  std::string title;  // name of a LanguageKey; its text may have a slot for the aim
  RewardType rewardType = RewardType::notset;
  int rewardAmount = 0;
  RECORD(AchievementInfo, title, rewardType, rewardAmount)
};

/// The achievements, three tiers each from the easiest to the hardest: content/Text/Task/Achievements.
/// Saves know them by their places.
struct Achievements {
  static constexpr int NUMBER_OF_ACHIEVEMENTS() { return 20; }
  static std::vector<Task>& achievementArray();            // entry 3g + t is tier t of achievement g
  static std::vector<AchievementInfo>& achievementInfo();  // title and reward of each entry

  /// False, which is logged, with a missing or faulty table: then there are no achievements.
  static bool LoadFile();
  static bool SaveFile();  // for the table's authors
};

}  // namespace play
