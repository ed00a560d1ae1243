#pragma once

namespace play {

/// The game server's names for ranking lists and for a player's data, and how often the game asks for them.
struct Constants {
  static constexpr const char* StartWeekString = "2213_201917_week";  // the first weekly rank period
  static constexpr const char* serverWeekRankTag = "allrank";
  static constexpr const char* serverVIPRankTag = "viprank";
  static constexpr int topIndex_global = 100, topIndex_vip = 50;  // lengths of the lists

  static constexpr const char* playerLevelKey = "playerLevel";
  static constexpr const char* playerNameKey = "playerName";
  static constexpr const char* facebookIDKey = "facebookID";
  static constexpr const char* countryCodeKey = "countryCode";
  static constexpr const char* rankInfo = "OurRun";  // the document with all values of a ranking row
  static constexpr const char* pictureUrlKey = "pictureUrl";

  // Seconds. `pullInterval`: an unanswered request for a value isn't repeated sooner. Nothing uses the others yet.
  static constexpr int pullInterval = 60, pullingDuration = 5, pullingSmallDuration = 3;
};

}  // namespace play
