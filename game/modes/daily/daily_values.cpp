// The functions of GameStats for the daily challenges.

#include <array>

#include "engine/core/clock.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "game/modes/daily/daily_challenge_datas.h"
#include "game/profile/timers.h"
#include "game/run/game_stats.h"

namespace play {

namespace {

using Daily = DailyChallengeDatas;

// The scores are whole numbers kept as floats, which hold each whole number exactly only up to
// 16777216.
constexpr std::array rivalScores{Preference{"rankChallenge_x", 0.0f}, Preference{"rankChallenge_y", 0.0f},
                                 Preference{"rankChallenge_z", 0.0f}, Preference{"rankChallenge_w", 0.0f}};

}  // namespace

void GameStats::SetDailyChallenge() {
  Daily::freshTime().SetFreeTime(Daily::GetTomorrowZeroTime(clock.utc() + SetDailytimespan));
  for (const PreferenceWithMin& each : {dailyHistoryScore, dailyHistorySliderValue, dilyChallengeReward,
                                        coinChallengeReward, Daily::ChallengeCoinNum, Daily::ChallengeCoinSliderNum})
    each.Set(0);
  Daily::clickdaily.Set(0);
  Daily::InHighestScoreChallenge.Set(0);
  freshDailyScoreLevel();
  freshRankChallengeRandomScore();
}

void GameStats::freshDailyScoreLevel() { Daily::tiers.BeginPeriod(); }

void GameStats::freshRankChallengeRandomScore() {
  for (int band = 0; const Preference<float>& rival : rivalScores) {
    int score = Daily::Band(band).NeedAvgScore;
    // Band 0 keeps its plain NeedAvgScore. For the later bands that number counts thousands and
    // gets a random offset: 50 gives 50000 plus a number from -rivalSpread up to below
    // rivalSpread. The increment inside the test makes the next rival read the next band.
    if (band++ > 0) score = 1000 * score + random.From(-Daily::rivalSpread).Below(Daily::rivalSpread);
    rival.Set(static_cast<float>(score));
  }
}

// The index is checked, so a band outside 0 to 3 throws std::out_of_range.
int GameStats::rankChallengeRandomScore(int band) { return Truncate(rivalScores.at(static_cast<std::size_t>(band))()); }

}  // namespace play
