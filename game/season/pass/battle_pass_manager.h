#pragma once

#include <string>

#include "engine/core/date_time.h"
#include "engine/core/global.h"
#include "game/profile/remembered.h"

namespace play {

/// The season: its name in this build, and its time as the server gives it.
struct BattlePassManager {
  static BattlePassManager& Instance();
  BattlePassManager();

  static constexpr Remembered CollectNum{"BattlePassCollectNum"};  // the season's points

  std::string CurSeasonName;            // of this build
  bool campaignInfoFromServer = false;  // the server speaks of this build's season
  DateTime startPackTime, endPackTime;  // local time
  std::string OnLineSeasonName;         // empty until the server has named one
  bool IsBattlePassOver() const { return !campaignInfoFromServer; }
  bool IsInBattlePass() const;  // it is running
  bool isOver() const;

  static constexpr Remembered gotoBPcharacter{"gotoBPcharacter"};
  static constexpr Remembered SetDaiBi_0{"SetDaiBi_0"};  // 1: the last season's tokens have become coins
};

}  // namespace play
