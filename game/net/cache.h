#pragma once

#include <functional>
#include <string>

#include "game/profile/preference.h"

namespace play {

/// The device's copies of the weekly and the VIP ranking list, and flags for things that happen once a day. A flag
/// counts as set only if it is 1. A new day in the player's time zone clears all flags. A new day in UTC clears only
/// those of the lists, and so does a new best score that the server has accepted.
struct Cache {
  static constexpr Preference IsCacheAllRank{"CacheAllRankToday"};
  static constexpr Preference IsGetGameOverDailyGem{"GetGameOverDailyGem"};
  static constexpr Preference IsCacheVipRank{"CacheVipRankToday"};
  static constexpr Preference IsInitTodayStatistics{"InitTodayStatistics"};

  static bool NotGetGemAlready() { return IsGetGameOverDailyGem() != 1; }
  static void setDailyGem() { IsGetGameOverDailyGem.Set(1); }

  // `data` is the whole text of a server's reply. While the list's flag is set, nothing is written.
  static void WriteAllRank(const std::string& data);  // the weekly list
  static void WriteVIPRun(const std::string& data);   // the VIP list
  // These call back in the next frame, or never if the device has no copy.
  static void ReadAllRank(std::function<void(const std::string&)> onComplete);
  static void ReadVIPRun(std::function<void(const std::string&)> onComplete);
};

}  // namespace play
