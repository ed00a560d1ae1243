#pragma once

#include <optional>
#include <string>

#include "engine/core/routine.h"
#include "game/net/network_connect.h"
#include "game/net/string_key_value.h"

namespace play {

/// What the server keeps of one user. The values appear one a frame after the login; until then they are missing.
class ServerData : public Listener {
 public:
  explicit ServerData(std::string userId);
  Routine SetUp(PlatFormType platform);

  const std::string userId;
  std::optional<StringKeyValue> playerName, facebookID, countryCode, subscription, playerLevel, pictureUrl;
  const int headiconID;
  int rankID_global = -1;

  /// Uploads the medals document, which gathers all values for the rows of the weekly rankings.
  void UpdateMedals();
  // The player's record as JSON, for the uploads of scores
  std::string UpdateHornorRankInfo();
  std::string UpdateScoringChallengeRankInfo();

 private:
  void ReadMedals();

  bool complete_ = false;        // all values are there
  bool medalsOutdated_ = false;  // a value was uploaded before that
  int medalsUploads_ = 0;
};

}  // namespace play
