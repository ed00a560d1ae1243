#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/global.h"
#include "engine/core/ordered_map.h"
#include "game/profile/remembered.h"
#include "game/social/honour/hornor_rank_info.h"

namespace play {

/// The season's contest for the highest sum of scores. Its list comes from the server.
struct ScoringChallengeData {
  /// What the places from `max`, the best, to `min` get.
  struct RankReward2 {
    int max = 0, min = 0;
    OrderedMap<int, int> rewardcells;  // amounts by the server's type of goods
    std::string name;
  };

  static inline Global<bool> pullDataInGameOver;      // the list is older than the run
  static inline Global<bool> GetServerData;           // it has arrived
  static inline Global<float> pullLastTime;           // real time of the last request
  static inline Global<std::int64_t> activityTimeAC;  // seconds for which scores count …
  static inline Global<std::int64_t> current_season;  // … from this moment on, in Unix seconds
  static void GetScore() {}                           // asks for the list

  static inline Global<std::vector<HornorRankInfo>> toprun;
  static inline Global<std::vector<RankReward2>> topreward;
  static constexpr Remembered last_season{"last_season_SC", -1};
  static constexpr Remembered HasReward{"HasReward_SC", -1};  // For(season): 1 while its reward is unsettled, then 0

  // -1 when the list has no row of the player
  static int GetMyLastSeasonRank();
  static int GetMyLastSeasonScore();
  static void OrderRankReward();           // the best places first
  static bool HasNews() { return false; }  // a contest has ended, and its result waits
};

}  // namespace play
