#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/component.h"
#include "game/modes/tiers/tier.h"
#include "game/profile/preference_with_min.h"
#include "game/profile/profile_value.h"

namespace play {

class PlayerInfo;

/// One score tier in the table of a challenge.
struct OneDailyChallengeReward {
  RECORD(OneDailyChallengeReward, minLevelA, minLevelB, minLevelC, minLevelD, minLevelE, minLevelF, minLevelG, reward1,
         num1, reward2, num2, reward3, num3)
  // The threshold for each of the level bands 1 to 7, in thousands of points
  int minLevelA = 0, minLevelB = 0, minLevelC = 0, minLevelD = 0, minLevelE = 0, minLevelF = 0, minLevelG = 0;
  RewardType reward1 = RewardType::notset, reward2 = RewardType::notset, reward3 = RewardType::notset;
  int num1 = 0, num2 = 0, num3 = 0;

  int PointsIn(int band) const;
  TierRewards Rewards() const { return FilledSlots({{reward1, num1}, {reward2, num2}, {reward3, num3}}); }
};

struct DailyChallengeRewards {
  RECORD(DailyChallengeRewards, rewards)
  std::vector<OneDailyChallengeReward> rewards;

  std::string ValidationError(int tierCount) const;  // what is wrong with the table; empty if it is fine
};

/// The score of a period and the tiers that it can reach. In the daily challenges, the score is that of the day's best
/// run; in Teamwork, it is the sum of all runs. This struct only says where all this is stored.
struct ScoreTiers {
  static constexpr int bandCount = 7;
  static int BandOf(int playerLevel);  // 1 up to level 7, then one more every four levels

  /// How much of the progress a TierList has already shown.
  struct Replay {
    Preference<float> reached, shownTiers;  // how many tiers are reached, and how many the list shows as reached
    Preference<float> shownScore;           // the score that the bars show
  };

  const DailyChallengeRewards& (*table)();
  ProfileValue<std::vector<float>> PlayerInfo::* thresholds;
  PreferenceWithMin score, band;
  TierClaims claims;
  Replay currentDailyRewardAni;
  std::string_view popup;  // the popup that shows these tiers

  /// Whether the player has the popup open. Then no new period begins while there is something to collect in it.
  bool IsPopupOpen() const;

  /// Begins a period: sets the thresholds for the player's level, and clears what a TierList has shown. The caller has
  /// to clear the score and the claims.
  void BeginPeriod() const;

  /// The thresholds in points, the lowest first; empty before the first period. The profile stores them, but they are
  /// always worked out again from `band`: after a kill, the two might not match.
  const std::vector<float>& RewardsScore() const;
  int count() const { return static_cast<int>(RewardsScore().size()); }
  int Threshold(int tier) const;  // 0 if there is no such tier
  int GetHighestLevel() const;    // how many tiers are reached
  bool isGetHighestScore() const { return count() > 0 && GetHighestLevel() == count(); }
  int getcurrentPayed() const;  // the first tier that isn't claimed; 0 if all are claimed
  /// How far `points` are on the way from the tier below to this one, from 0 to 1.
  float ProgressTo(int tier, float points) const;

  Tier At(int tier) const;
  std::vector<Tier> All() const;
};

}  // namespace play
