#pragma once

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/date_time.h"
#include "engine/core/global.h"
#include "game/modes/tiers/score_tiers.h"
#include "game/profile/remembered.h"

namespace play {

class DateTimeS;

/// A box that the day's coins fill.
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

/// A band of the rank challenge. The first is for everybody who has joined.
struct OneRankChallengeReward {
  RECORD(OneRankChallengeReward, NeedAvgScore, Ranklable, reward1, num1, reward2, num2, reward3, num3, reward4, num4)
  int NeedAvgScore = 0;  // thousands of points around which its rival's score is drawn; plain points in the first band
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

/// The day's three challenges: score tiers for its best run, boxes for the coins of all its runs, and a rank for who
/// has reached the top tier and joined. A day ends at midnight UTC; what is left to collect keeps it for one more. The
/// tables are content/modes/DailyChallenges.json.
class DailyChallengeDatas : public Component {
 public:
  COMPONENT(DailyChallengeDatas, dailyChallengeRewards1, CoinChallengeRewards1, RankChallengeRewards1)
  DailyChallengeRewards dailyChallengeRewards1;
  CoinChallengeRewards CoinChallengeRewards1;
  RankChallengeRewards RankChallengeRewards1;

  static const DailyChallengeDatas& Instance();
  static constexpr int leastLevel = 4, scoreTiers = 6, coinBoxes = 7, rankBands = 4;
  static constexpr int rivalSpread = 200'000;  // points by which a rival's score is drawn up or down
  std::string Fault() const;                   // what is wrong with the tables; empty: nothing
  void Created() override;                     // logs it

  // ---- the day
  enum class Day { Running, RewardsLeft, RankResult };
  static Day FreshUnlockTime();      // replaces a finished day that nothing keeps
  static bool IsOver();              // its midnight has passed …
  static bool IsGraceOver();         // … and the next one, up to which what is left can be collected
  static bool HasSomethingToTake();  // in its popup: a reward, also for a video, or a place in the ranks
  static bool canUnLockDailyTask();  // whether the day runs for the player, who needs the least level
  static DateTimeS freshTime();      // its end
  static DateTime GetTomorrowZeroTime(DateTime time) { return time.nextMidnight(); }

  // ---- score and coins
  static const ScoreTiers tiers;
  static int NeedCoin(int box);
  static Tier CoinBox(int box);
  static std::vector<Tier> CoinBoxes();
  static bool Has_chan_RewardToGet_InTask(bool insideVideoReward);
  static bool Has_coin_RewardToGet_InTask(bool insideVideoReward);
  static bool HasRewardToGet();      // of either, but for the video ones
  static TierRewards LeftRewards();  // those, added up

  // ---- rank
  static bool HasJoined() { return InHighestScoreChallenge() == 1; }
  static bool Has_rank_ToJoin_InTask() { return !HasJoined() && tiers.isGetHighestScore(); }
  static bool Has_rank_RewardToGet_InTask();
  static int RankBand();  // of the day's best score, from 0
  static const OneRankChallengeReward& Band(int band);

  /// Pays what a finished day has left, with the prize of its rank, and begins the next. False while the day runs.
  static bool CollectFinishedDay();

  static constexpr RememberedFrom ChallengeCoinNum{"ChallengeCoinNum"};              // picked up in the day's runs
  static constexpr RememberedFrom ChallengeCoinSliderNum{"ChallengeCoinSliderNum"};  // of them shown on the bars
  static constexpr Remembered clickdaily{"DailyChallengeClick"};                     // counts the popup's shows
  static constexpr Remembered InHighestScoreChallenge{"InHighestScoreChallenge"};    // 1: joined
  /// The page of "HowToPlaypopup": 1 these challenges, 2 the crazy runner, 3 team work. Its opener sets it.
  static inline Global<int> HowToPlayState;
  static constexpr Remembered firstShowHowToPlay{"dailyFirstShowHowToPlay", 1};  // 1: still to be explained
};

}  // namespace play
