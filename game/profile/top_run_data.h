#pragma once

#include <string>
#include <string_view>

#include "engine/core/component.h"

namespace play {

/// The player's own identity on leaderboards, stored in the profile as JSON.
struct TopRunData {
  TopRunData();  // a name such as Player480217
  std::string playerName;
  std::string country = "NOTSET";
  std::string weekstring = "2213_201917_week";
  int hasGoldMedal = 0;
  int hasSliverMedal = 0;
  int hasBronzeMedal = 0;
  RECORD(TopRunData, playerName, country, weekstring, hasGoldMedal, hasSliverMedal, hasBronzeMedal)

  bool operator==(const TopRunData&) const = default;
};

}  // namespace play
