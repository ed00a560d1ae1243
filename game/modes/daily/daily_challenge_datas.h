#pragma once

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/date_time.h"
#include "engine/core/global.h"
#include "game/modes/tiers/score_tiers.h"
#include "game/profile/preference.h"

namespace play {

class DateTimeS;

/// A box of rewards for collecting `NeedCoin` coins in a day.
struct OneCoinChallengeReward {
  RECORD(OneCoinChallengeReward, NeedCoin, reward1, num1, reward2, num2)
  int NeedCoin = 0;
  RewardType reward1 = RewardType::notset, reward2 = RewardType::notset;
  int num1 = 0, num2 = 0;

  TierRewards Rewards() const { return FilledSlots({{reward1, num1}, {reward2, num2}}); }
};
struct CoinChallengeRewards {
  RECORD(CoinChallengeRewards, rewards)
  std::vector<OneCoinChallengeReward> rewards;
};

/// A band of ranks in the rank challenge. Each band has a rival, who gets a new random score every day. The player
/// gets into a band by beating its rival. The first band is for everybody who has joined.
struct OneRankChallengeReward {
  RECORD(OneRankChallengeReward, NeedAvgScore, Ranklable, reward1, num1, reward2, num2, reward3, num3, reward4, num4)
  int NeedAvgScore = 0;  // its rival's average score in thousands; in the first band, the exact score in points
  int Ranklable = 100;   // "Top 100"
  RewardType reward1 = RewardType::notset, reward2 = RewardType::notset, reward3 = RewardType::notset,
             reward4 = RewardType::notset;
  int num1 = 0, num2 = 0, num3 = 0, num4 = 0;

  TierRewards Rewards() const {
    return FilledSlots({{reward1, num1}, {reward2, num2}, {reward3, num3}, {reward4, num4}});
  }
};
struct RankChallengeRewards {
  RECORD(RankChallengeRewards, rewards)
  std::vector<OneRankChallengeReward> rewards;
};

/// The three daily challenges: score tiers for the day's best run, boxes for the coins of all its runs, and the rank
/// challenge, which the player can join after reaching the top tier. A day ends at midnight UTC. If there is something
/// left to collect, the finished day is kept for another day. The tables are in content/modes/DailyChallenges.json.
class DailyChallengeDatas : public Component {
 public:
  COMPONENT(DailyChallengeDatas, dailyChallengeRewards1, CoinChallengeRewards1, RankChallengeRewards1)
  DailyChallengeRewards dailyChallengeRewards1;
  CoinChallengeRewards CoinChallengeRewards1;
  RankChallengeRewards RankChallengeRewards1;

  static const DailyChallengeDatas& Instance();
  static constexpr int minLevel = 4, scoreTierCount = 6, coinBoxCount = 7, rankBandCount = 4;
  static constexpr int rivalSpread = 200'000;  // a rival's score is at most this many points away from its average
  std::string ValidationError() const;         // what is wrong with the tables; empty if they are fine
  void Created() override;                     // logs what is wrong with the tables

  // ---- the day
  enum class DayState { Running, RewardsLeft, RankResult };
  static DayState FreshUnlockTime();  // begins a new day's challenges, unless something still keeps the finished day
  static bool IsOver();               // the day's midnight has passed
  static bool IsGraceOver();          // the next midnight has passed, too, the deadline for collecting rewards
  static bool HasSomethingToTake();   // a reward to collect, perhaps for a video, or the rank challenge to join
  static bool canUnLockDailyTask();   // the day is running, and the player has reached `minLevel`
  static DateTimeS freshTime();       // when the day ends
  static DateTime GetTomorrowZeroTime(DateTime time) { return time.nextMidnight(); }

  // ---- score and coins
  static const ScoreTiers tiers;
  static int NeedCoin(int box);
  static Tier CoinBox(int box);
  static std::vector<Tier> CoinBoxes();
  // Whether a score tier ("chan") or a coin box can be claimed. `insideVideoReward`: those for a video count, too
  static bool Has_chan_RewardToGet_InTask(bool insideVideoReward);
  static bool Has_coin_RewardToGet_InTask(bool insideVideoReward);
  static bool HasRewardToGet();       // a tier or box can be claimed without a video
  static TierRewards ReadyRewards();  // the sum of these rewards

  // ---- rank
  static bool HasJoined() { return InHighestScoreChallenge() == 1; }
  static bool Has_rank_ToJoin_InTask() { return !HasJoined() && tiers.isGetHighestScore(); }
  static bool Has_rank_RewardToGet_InTask();
  static int RankBand();  // the band that the day's best score reaches, from 0
  static const OneRankChallengeReward& Band(int band);

  /// Pays the uncollected rewards of a finished day and the prize for its rank, and begins the next day. Returns false,
  /// and does nothing, while the day is running.
  static bool CollectFinishedDay();

  static constexpr PreferenceWithMin ChallengeCoinNum{"ChallengeCoinNum"};              // the coins of the day's runs
  static constexpr PreferenceWithMin ChallengeCoinSliderNum{"ChallengeCoinSliderNum"};  // coins that the bars show
  static constexpr Preference clickdaily{"DailyChallengeClick"};                   // how often the popup has been shown
  static constexpr Preference InHighestScoreChallenge{"InHighestScoreChallenge"};  // 1: the player has joined
  /// The page of "HowToPlaypopup": 1 the daily challenges, 2 Rush hour, 3 Teamwork. Set it before you open the popup.
  static inline Global<int> HowToPlayState;
  static constexpr Preference firstShowHowToPlay{"dailyFirstShowHowToPlay", 1};  // 1: the rules haven't been shown yet
};

}  // namespace play
