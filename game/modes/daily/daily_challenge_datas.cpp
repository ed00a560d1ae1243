/*
 * Keeps the rules of the daily challenges and of the change from one day to the next. Tiers, boxes
 * and bands come from one authored table, while progress and claims are in stored counters. No
 * timer ends a day here: FreshUnlockTime or CollectFinishedDay begins the next one through
 * SetDailyChallenge when called. Until then, the questions about score, coins and rank are still
 * answered for the finished day.
 */
#include "game/modes/daily/daily_challenge_datas.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "game/data/authored_table.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/profile/timers.h"
#include "game/run/game_stats.h"

namespace play {

DEFINE(DailyChallengeDatas)

namespace {

constexpr TierClaims coinClaims{GameStats::coinChallengeReward, StatisticsEventOne::data_dailycoins, "dailycoins", 7};

// The same offset is in each comparison below and in the midnight that freshTime computes, so that
// both use one clock.
DateTime Now() { return clock.utc() + GameStats::Instance().SetDailytimespan; }
DateTime End() { return DailyChallengeDatas::freshTime().NextFreeDTime(); }
DateTime EndOfGrace() { return End() + GameStats::Instance().SetDailytimespanTwoDay; }
// Lasts from just after End() until just before EndOfGrace(). IsGraceOver() begins exactly at that
// moment, so the two are never true together.
bool IsGraceDay() { return DailyChallengeDatas::IsOver() && EndOfGrace() > Now(); }

}  // namespace

// The table is given as a function, because a constinit object can't wait for the table to be
// loaded.
constinit const ScoreTiers DailyChallengeDatas::tiers{
    .table = []() -> const DailyChallengeRewards& { return Instance().dailyChallengeRewards1; },
    .thresholds = &PlayerInfo::dailyTaskScore,
    .score = GameStats::dailyHistoryScore,
    .band = GameStats::dailyScoreLevel,
    .claims = {GameStats::dilyChallengeReward, StatisticsEventOne::data_dailyscore, "dailyscore", 6},
    .currentDailyRewardAni = {Preference{"XcurrentDailyRewardAni", 0.0f}, Preference{"YcurrentDailyRewardAni", 0.0f},
                              Preference{"ZcurrentDailyRewardAni", 0.0f}},
    .popup = "DailyTaskPopup"};

// ---- the tables

const DailyChallengeDatas& DailyChallengeDatas::Instance() {
  return AuthoredTable<DailyChallengeDatas>("modes/DailyChallenges");
}

std::string DailyChallengeDatas::ValidationError() const {
  if (std::string error = dailyChallengeRewards1.ValidationError(scoreTierCount); !error.empty()) return error;

  const std::vector<OneCoinChallengeReward>& boxes = CoinChallengeRewards1.rewards;
  if (boxes.size() != coinBoxCount) return Format("it needs {0} coin boxes", coinBoxCount);
  // The need must rise from box to box, except that the box at Tier::videoTier repeats the need of
  // the one before it. Needs of 100, 200, 200 and 300 pass if the third box is the video's.
  for (int box = 0, below = 0; const OneCoinChallengeReward& row : boxes) {
    if (box == Tier::videoTier ? row.NeedCoin != below : row.NeedCoin <= below)
      return Format("coin box {0} is out of order", box);
    below = row.NeedCoin;
    ++box;
  }

  const std::vector<OneRankChallengeReward>& bands = RankChallengeRewards1.rewards;
  if (bands.size() != rankBandCount) return Format("it needs {0} rank bands", rankBandCount);
  // Starts at 1, because the first band has no random rival. The ranges of two rivals may touch
  // but not overlap: averages of 300 and 700 thousand reach up to 500,000 and down to 500,000,
  // which passes, while 699 would fail. RankBand needs this order, as it stops at the highest
  // rival that is beaten.
  for (int band = 1, highestBelow = 0; band < rankBandCount; ++band) {
    const int average = 1000 * bands[static_cast<std::size_t>(band)].NeedAvgScore;
    if (average - rivalSpread < highestBelow) return Format("the rival of band {0} may be drawn too low", band);
    highestBelow = average + rivalSpread;
  }
  return {};
}

void DailyChallengeDatas::Created() {
  // A faulty table is only logged, and stays in use.
  if (const std::string error = ValidationError(); !error.empty())
    LogError("the table of the daily challenges: " + error);
}

// ---- the day

DateTimeS DailyChallengeDatas::freshTime() {
  return {"DailyChallengeFreshTime", [] { return GetTomorrowZeroTime(Now()); }};
}

bool DailyChallengeDatas::IsOver() { return End() < Now(); }
bool DailyChallengeDatas::IsGraceOver() { return EndOfGrace() <= Now(); }

DailyChallengeDatas::DayState DailyChallengeDatas::FreshUnlockTime() {
  // An open popup keeps the finished day even after the grace day, so its rewards don't vanish
  // while the player looks at them.
  const bool isKept = IsGraceDay() || (IsOver() && tiers.IsPopupOpen());
  if (isKept && HasJoined()) return DayState::RankResult;
  if (isKept && HasRewardToGet()) return DayState::RewardsLeft;
  // This is more than a query: it resets the day. The exception is an open popup that still offers
  // a video reward or the rank challenge, which HasRewardToGet doesn't count. The day is then
  // reported as running although its midnight has passed.
  if (IsOver() && !(tiers.IsPopupOpen() && HasSomethingToTake())) GameStats::Instance().SetDailyChallenge();
  return DayState::Running;
}

bool DailyChallengeDatas::HasSomethingToTake() {
  return Has_chan_RewardToGet_InTask(true) || Has_coin_RewardToGet_InTask(true) || Has_rank_ToJoin_InTask();
}

bool DailyChallengeDatas::canUnLockDailyTask() {
  // The level is checked first, so below minLevel this call can't begin a new day through
  // FreshUnlockTime.
  return PlayerInfo::Instance().amountOfLevel() >= minLevel && FreshUnlockTime() == DayState::Running;
}

bool DailyChallengeDatas::CollectFinishedDay() {
  if (!IsOver()) return false;
  // All payments are worked out from the finished day's counters, so they must come before
  // SetDailyChallenge. Saving comes last, to include both the payments and the new day.
  PayRewards(ReadyRewards(), tiers.claims.source);
  if (HasJoined()) {
    PayRewards(Band(RankBand()).Rewards(), tiers.claims.source);
    OrvelApp::Statistics3(tiers.claims.category, "get,rank" + ToString(RankBand() + 1));
  }
  GameStats::Instance().SetDailyChallenge();
  SaveTogether();
  return true;
}

// ---- score and coins

int DailyChallengeDatas::NeedCoin(int box) {
  return Instance().CoinChallengeRewards1.rewards.at(static_cast<std::size_t>(box)).NeedCoin;
}

Tier DailyChallengeDatas::CoinBox(int box) {
  // The rewards are fixed when the Tier is made, but isReached reads the coins at each call, so a
  // Tier made earlier notices new coins.
  return {.claims = &coinClaims,
          .bit = box,
          .isVideo = box == Tier::videoTier,
          .name = ToString(box + 1),
          .rewards = Instance().CoinChallengeRewards1.rewards.at(static_cast<std::size_t>(box)).Rewards(),
          .isReached = [box] { return ChallengeCoinNum() >= NeedCoin(box); }};
}

std::vector<Tier> DailyChallengeDatas::CoinBoxes() {
  std::vector<Tier> boxes;
  for (int box = 0; box < std::ssize(Instance().CoinChallengeRewards1.rewards); ++box) boxes.push_back(CoinBox(box));
  return boxes;
}

bool DailyChallengeDatas::Has_chan_RewardToGet_InTask(bool insideVideoReward) {
  return AnyIsReady(tiers.All(), insideVideoReward);
}
bool DailyChallengeDatas::Has_coin_RewardToGet_InTask(bool insideVideoReward) {
  return AnyIsReady(CoinBoxes(), insideVideoReward);
}
bool DailyChallengeDatas::HasRewardToGet() {
  return Has_chan_RewardToGet_InTask(false) || Has_coin_RewardToGet_InTask(false);
}

TierRewards DailyChallengeDatas::ReadyRewards() {
  std::vector<Tier> all = tiers.All();
  std::ranges::move(CoinBoxes(), std::back_inserter(all));
  return Summed(ReadyRewardsIn(all));
}

// ---- rank

bool DailyChallengeDatas::Has_rank_RewardToGet_InTask() { return HasJoined() && IsGraceDay(); }

int DailyChallengeDatas::RankBand() {
  // Goes down from the top band until a rival is beaten; a tie isn't enough. With rivals at
  // 300,000, 600,000 and 900,000, a score of 600,000 gives band 1. Band 0 is the result if no
  // rival is beaten.
  int band = rankBandCount - 1;
  while (band > 0 && tiers.score() <= GameStats::rankChallengeRandomScore(band)) --band;
  return band;
}

const OneRankChallengeReward& DailyChallengeDatas::Band(int band) {
  return Instance().RankChallengeRewards1.rewards.at(static_cast<std::size_t>(band));
}

}  // namespace play
