#pragma once

#include <string>

#include "engine/core/datetime.h"
#include "engine/core/global.h"
#include "game/profile/remembered.h"

namespace play {

/// The season: its name in this build, and its time as the server gives it.
struct BattlePassManager {
  static BattlePassManager& Instance();

  static constexpr Remembered CollectNum{"BattlePassCollectNum"};    // the season's points

  std::string CurSeasonName = "Season14";
  bool campaignInfoFromServer = false;             // the server speaks of this build's season
  DateTime startPackTime, endPackTime;             // local time
  bool IsBattlePassOver() const { return !campaignInfoFromServer; }
};

}  // namespace play
