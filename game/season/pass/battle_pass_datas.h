#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/date_time.h"
#include "game/data/reward_type.h"

namespace play {

/// One of the pass's fixed tiers. Players know tiers as stops.
struct BattlePassItemData {
  RECORD(BattlePassItemData, idx, distance, Freereward, FreerewardNum, lockedday)
  int idx = 0;       // its index in the list
  int distance = 0;  // the points that fill the tier
  RewardType Freereward = RewardType::coins;
  int FreerewardNum = 0;
  int lockedday = 0;  // the tier can be claimed after this many whole days of the season
};

/// A tier after the fixed ones. The last of these repeats without end.
struct BattlePassItemData_Loop {
  RECORD(BattlePassItemData_Loop, idx, distance, Freereward, FreerewardNum, Freereward2, FreerewardNum2)
  int idx = 0;
  int distance = 0;
  RewardType Freereward = RewardType::coins;
  int FreerewardNum = 0;
  RewardType Freereward2 = RewardType::coins;  // only this reward may be a chest
  int FreerewardNum2 = 0;
};

/// The position on the pass that a number of points reaches.
struct PassPosition {
  int tier = 0;  // the tier that is being filled
  int points = 0, needed = 1;
  bool operator==(const PassPosition&) const = default;

  float progress() const { return static_cast<float>(points) / static_cast<float>(needed); }
  std::string text() const;  // "12/40"
};

/// The tiers of the season's pass (content/season/Pass.json), and the player's progress on them.
class BattlePassDatas : public Component {
 public:
  COMPONENT(BattlePassDatas, BattlePassData, BattlePassData_Loop, updateMetersForBattlePassPickup)
  std::vector<BattlePassItemData> BattlePassData;
  std::vector<BattlePassItemData_Loop> BattlePassData_Loop;
  /// The distance before each token of a run, in units of the track. The last one repeats.
  std::vector<float> updateMetersForBattlePassPickup;

  static const BattlePassDatas& Instance();
  static constexpr int fixedTierCount = 31, coinsTier = 10, boardTier = 20, runnerTier = 30;

  // ---- the points
  PassPosition GetRewardLevelByCollectNum() const;  // the current position
  /// The position when the run began. The last tier repeats without end: if the run began with an empty bar there, this
  /// returns a full one, because the repetition before had just been filled.
  PassPosition GetRewardLevelByLastCollectNum() const;
  int GetLevelByCollectNum(int num) const { return PositionAt(num).tier; }
  int GetNowLevel() const { return GetRewardLevelByCollectNum().tier - 1; }  // the last full tier
  /// The position that counters show. It stays on a tier that waits for its day, however many points the player has.
  PassPosition ShownPosition() const;

  // ---- the day locks
  static constexpr int noLock = 999;
  static int DaysFromStart();
  int GetLockRewardLevel() const;  // the first tier whose day hasn't come yet, or noLock
  int GetLockLevelALL() const;     // all tiers below it are full, and their day has come
  bool WaitsForItsDay() const { return GetRewardLevelByCollectNum().tier >= GetLockRewardLevel(); }
  DateTime NextLevelLockTime() const;  // in local time; the season's start when no tier waits

  // ---- single tiers; a tier's distance is the number of points that fill it
  int GetBpDistanceByLevel(int level) const;  // 0 unless it is a fixed tier
  int GetLastBpNumByLevel(int level) const;   // the points of all tiers below it; 0 after the fixed tiers
  int GetDistanceNum(int tier) const;
  /// A fixed tier. If the player already had the pass's runner or board when its tier was first looked up this season,
  /// the tier gives keys or coins instead.
  std::optional<BattlePassItemData> GetBattlePassItemData(int idx) const;
  const BattlePassItemData_Loop& LoopTier(int tier) const;

 private:
  PassPosition PositionAt(int points) const;
};

}  // namespace play
