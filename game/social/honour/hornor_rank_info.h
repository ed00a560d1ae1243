#pragma once

#include <string>
#include <vector>

#include "engine/content/json.h"

namespace play {

/// One row of the honour list, its friends list or the scoring challenge.
struct HornorRankInfo {
  std::string playerName = "player";
  std::string playerLvl;
  std::string subscription = "no";  // anything else marks a VIP
  std::string hornorlevel = "6";    // from 1, the champion, to 6, none
  std::string headiconID = "1";
  std::string country = "US";
  std::string userId = "000";
  std::string facebookName, pictureUrl;
  bool IsME = false;
  int score = 0;
  int last_season_score = 0;
  int last_season_rank = 0;  // only in the scoring challenge
  bool IsChampion = false;   // of the last season
  std::string FacebookID;

  /// A row of a reply, but for whose it is and what Facebook knows.
  static HornorRankInfo Read(const Json& row);
  bool ReadFacebook(const Json& row);  // id, name and picture; false when the row has no such id

  // The "uinfo" that goes with an upload of a score
  std::string ToJson() const;
  std::string ToJsonScoringChallenge() const;
};

/// The player's row, with his VIP mark as it is now; null when there is none.
HornorRankInfo* FreshOwnRow(std::vector<HornorRankInfo>& rows);

}  // namespace play
