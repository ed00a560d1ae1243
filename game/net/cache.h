#pragma once

#include <functional>
#include <string>

#include "game/profile/remembered.h"

namespace play {

/// The device's copies of the weekly and the VIP rank list, and what else is done once a day. A flag is set when it is
/// exactly 1; a new day of the player's calendar clears them all, and one of UTC those of the lists, as does a score
/// that has come to the server.
struct Cache {
  static constexpr Remembered IsCacheAllRank{"CacheAllRankToday"};
  static constexpr Remembered IsGetGameOverDailyGem{"GetGameOverDailyGem"};
  static constexpr Remembered IsCacheVipRank{"CacheVipRankToday"};
  static constexpr Remembered IsInitTodayStatistics{"InitTodayStatistics"};

  static bool NotGetGemAlready() { return IsGetGameOverDailyGem() != 1; }
  static void setDailyGem() { IsGetGameOverDailyGem.Set(1); }

  // The whole text of a server's reply. Only the first of a day is kept.
  static void WriteAllRank(const std::string& data);
  static void WriteVIPRun(const std::string& data);
  // They call back in the next frame, and not at all when the device has no copy.
  static void ReadAllRank(std::function<void(const std::string&)> onComplete);
  static void ReadVIPRun(std::function<void(const std::string&)> onComplete);
};

}  // namespace play
