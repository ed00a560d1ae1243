#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/date_time.h"
#include "game/data/reward_type.h"

namespace play {

/// A fixed tier. The player knows tiers as stops.
struct BattlePassItemData {
  RECORD(BattlePassItemData, idx, distance, Freereward, FreerewardNum, lockedday)
  int idx = 0;       // its place in the list
  int distance = 0;  // points that fill it
  RewardType Freereward = RewardType::coins;
  int FreerewardNum = 0;
  int lockedday = 0;  // whole days of the season that pass before it can be claimed
};

/// A tier behind the fixed ones. The last one repeats without end.
struct BattlePassItemData_Loop {
  RECORD(BattlePassItemData_Loop, idx, distance, Freereward, FreerewardNum, Freereward2, FreerewardNum2)
  int idx = 0;
  int distance = 0;
  RewardType Freereward = RewardType::coins;
  int FreerewardNum = 0;
  RewardType Freereward2 = RewardType::coins;  // only this one may be a chest
  int FreerewardNum2 = 0;
};

/// Where a number of points stands on the pass.
struct PassPosition {
  int tier = 0;  // that is being filled
  int points = 0, needed = 1;
  bool operator==(const PassPosition&) const = default;

  float share() const { return static_cast<float>(points) / static_cast<float>(needed); }
  std::string text() const;  // 12/40
};

/// The tiers of the season's pass (content/season/Pass.json), and how far the player has come on them.
class BattlePassDatas : public Component {
 public:
  COMPONENT(BattlePassDatas, BattlePassData, BattlePassData_Loop, updateMetersForBattlePassPickup)
  std::vector<BattlePassItemData> BattlePassData;
  std::vector<BattlePassItemData_Loop> BattlePassData_Loop;
  std::vector<float> updateMetersForBattlePassPickup;  // units of the track before each token of a run; the last stays

  static const BattlePassDatas& Instance();
  static constexpr int fixedTiers = 31, coinsTier = 10, boardTier = 20, runnerTier = 30;

  // ---- the points
  PassPosition GetRewardLevelByCollectNum() const;
  /// As the run began. Among the repetitions, exactly enough points show a full tier and not the empty next one.
  PassPosition GetRewardLevelByLastCollectNum() const;
  int GetLevelByCollectNum(int num) const { return Walk(num).tier; }
  int GetNowLevel() const { return GetRewardLevelByCollectNum().tier - 1; }  // the last full tier
  /// For counters: it stays on a tier that waits for its day, however many points lie beyond.
  PassPosition ShownPosition() const;

  // ---- the day locks
  static constexpr int noLock = 999;
  static int DaysFromStart();
  int GetLockRewardLevel() const;  // the first tier that waits for its day, or noLock
  int GetLockLevelALL() const;     // all tiers below it are full, and their day has come
  bool WaitsForItsDay() const { return GetRewardLevelByCollectNum().tier >= GetLockRewardLevel(); }
  DateTime NextLevelLockTime() const;  // local; the season's start when no tier waits

  // ---- single tiers
  int GetBpDistanceByLevel(int level) const;  // 0 for all but a fixed tier
  int GetLastBpNumByLevel(int level) const;   // the points of all fixed tiers below it
  int GetDistanceNum(int tier) const;
  /// Whoever owned the pass's runner or board when this first looked gets keys or coins in their place.
  std::optional<BattlePassItemData> GetBattlePassItemData(int idx) const;
  const BattlePassItemData_Loop& LoopTier(int tier) const;

 private:
  PassPosition Walk(int points) const;
};

}  // namespace play
