#pragma once

#include <string>
#include <vector>

#include "engine/content/json.h"

namespace play {

/// One row of the honour ranking, its friends tab or the scoring challenge.
struct HornorRankInfo {
  std::string playerName = "player";
  std::string playerLvl;
  std::string subscription = "no";  // anything else means that the player is a VIP
  std::string hornorlevel = "6";    // from 1 (champion) to 6 (no medal)
  std::string headiconID = "1";
  std::string country = "US";
  std::string userId = "000";
  std::string facebookName, pictureUrl;
  bool IsME = false;
  int score = 0;
  int last_season_score = 0;
  int last_season_rank = 0;  // only in the scoring challenge
  bool IsChampion = false;   // the player won the last season
  std::string FacebookID;

  /// Reads a row of a reply, except for `IsME` and the Facebook fields.
  static HornorRankInfo Read(const Json& row);
  bool ReadFacebook(const Json& row);  // sets the Facebook fields; returns false if the row has no Facebook id

  // The "uinfo" that is uploaded with a score
  std::string ToJson() const;
  std::string ToJsonScoringChallenge() const;
};

/// Updates the VIP mark in the player's row, and returns the row; null if there is none.
HornorRankInfo* RefreshOwnRow(std::vector<HornorRankInfo>& rows);

}  // namespace play
