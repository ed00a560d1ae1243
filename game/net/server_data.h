#pragma once

#include <optional>
#include <string>

#include "engine/core/routine.h"
#include "game/net/network_connect.h"
#include "game/net/string_key_value.h"

namespace play {

/// The values that the server stores for one user. SetUp creates them after the login, at most one in each frame. Until
/// then they are nullopt.
class ServerData : public RefTarget {
 public:
  explicit ServerData(std::string userId);
  Routine SetUp(PlatFormType platform);

  const std::string userId;
  std::optional<StringKeyValue> playerName, facebookID, countryCode, subscription, playerLevel, pictureUrl;
  const int headiconID;    // the number of the player's avatar
  int rankID_global = -1;  // the rank among the friends

  /// Uploads the medals document, which has all the values that a row of the weekly rankings needs.
  void UpdateMedals();
  // The player's record as JSON, to be uploaded with a score
  std::string UpdateHornorRankInfo();
  std::string UpdateScoringChallengeRankInfo();

 private:
  void ReadMedals();

  bool complete_ = false;        // all values have been created
  bool medalsOutdated_ = false;  // a value was uploaded before `complete_` was set
  int medalsUploads_ = 0;
};

}  // namespace play
