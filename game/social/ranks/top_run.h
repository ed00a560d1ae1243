#pragma once

#include <string>

#include "engine/core/component.h"

namespace play {

/// One row of a rank list, or one rival to pass in a run.
struct TopRun {
  std::string playerName;
  int highestScore = 0;
  int rank = -1;             // from 1; -1, -2 or -3 for a header (TopRunTipCell)
  std::string headId = "1";  // the avatar's number
  std::string sub;           // the VIP mark, "yes" or "no"
  std::string userId;
  std::string facebookName;
  std::string pictureUrl;
  int level = 0;  // not used
  RECORD(TopRun, playerName, highestScore, headId)
};

/// What the lists show of one user.
struct TopRunInfo {
  std::string playerName = "player";
  std::string facebookName = "player";
  std::string countryCode = "NotSet";
  std::string isVip = "no";
  std::string playerLevel = "1";
  std::string pictureUrl;
};

}  // namespace play
