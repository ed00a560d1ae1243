#pragma once

#include "game/profile/remembered.h"

namespace play {

/// What was already fetched from the server today.
struct Cache {
  static constexpr Remembered IsCacheAllRank{"CacheAllRankToday"};
  static constexpr Remembered IsGetGameOverDailyGem{"GetGameOverDailyGem"};
  static constexpr Remembered IsCacheVipRank{"CacheVipRankToday"};
  static constexpr Remembered IsInitTodayStatistics{"InitTodayStatistics"};

  static void ForgetToday() {
    for (const auto& each : {IsCacheAllRank, IsGetGameOverDailyGem, IsCacheVipRank, IsInitTodayStatistics}) each.Set(0);
  }
};

}  // namespace play
