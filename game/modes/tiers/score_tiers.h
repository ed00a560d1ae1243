#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/component.h"
#include "game/modes/tiers/tier.h"
#include "game/profile/kept.h"
#include "game/profile/remembered_from.h"

namespace play {

class PlayerInfo;

/// A score tier in a table.
struct OneDailyChallengeReward {
  RECORD(OneDailyChallengeReward, minLevelA, minLevelB, minLevelC, minLevelD, minLevelE, minLevelF, minLevelG, reward1,
         num1, reward2, num2, reward3, num3)
  // Thousands of points, for the level bands 1 to 7
  int minLevelA = 0, minLevelB = 0, minLevelC = 0, minLevelD = 0, minLevelE = 0, minLevelF = 0, minLevelG = 0;
  RewardType reward1 = RewardType::notset, reward2 = RewardType::notset, reward3 = RewardType::notset;
  int num1 = 0, num2 = 0, num3 = 0;

  int PointsIn(int band) const;
  TierRewards Rewards() const { return FilledSlots({{reward1, num1}, {reward2, num2}, {reward3, num3}}); }
};

struct DailyChallengeRewards {
  RECORD(DailyChallengeRewards, rewards)
  std::vector<OneDailyChallengeReward> rewards;

  std::string Fault(int tiers) const;  // what is wrong with the table; empty: nothing
};

/// A score and the tiers that it is measured against for a period: the day's best run, or a team's runs together. It
/// holds no state, only where that is kept.
struct ScoreTiers {
  static constexpr int bands = 7;
  static int BandOf(int playerLevel);  // 1 up to level 7, one more for each four levels

  /// How far a TierList has shown the progress.
  struct Replay {
    Remembered<float> reached, turned;  // tiers that the score has reached, and those shown so
    Remembered<float> filled;           // the score on the bars
  };

  const DailyChallengeRewards& (*table)();
  Kept<std::vector<float>> PlayerInfo::* thresholds;
  RememberedFrom score, band;
  TierClaims claims;
  Replay currentDailyRewardAni;
  std::string_view popup;  // shows them

  /// The player has the popup open: then no new period begins while something of this one can be taken there.
  bool AreLookedAt() const;

  /// The thresholds of the player's level band, and nothing replayed. Score and claims are the caller's to clear.
  void SetUp() const;

  /// The thresholds in points, the lowest first; none before the first SetUp. They lie in the profile and the band in
  /// the preferences: where a kill has parted the two, the band counts.
  const std::vector<float>& RewardsScore() const;
  int count() const { return static_cast<int>(RewardsScore().size()); }
  int Threshold(int tier) const;  // 0 where there is no such tier
  int GetHighestLevel() const;    // the number of tiers reached
  bool isGetHighestScore() const { return count() > 0 && GetHighestLevel() == count(); }
  int getcurrentPayed() const;  // the first tier that isn't taken; 0 when all are
  /// How much of the way from the tier below to this one a score has come, 0..1.
  float ShareOf(int tier, float points) const;

  Tier At(int tier) const;
  std::vector<Tier> All() const;
};

}  // namespace play
