/*
 * Books a finished run once and keeps its scores going to the servers. Settle passes the coins to
 * the missions, saves coins and chests, fills `runResult`, and hands the score with its bond to
 * the best score, the achievements, the modes and the ranking. The `settled` flag in GameStats
 * connects the two saving methods: Settle sets it before any other step, and SaveEarnings does
 * nothing once it is set. Sending is separate: SendScores sends at once, while RetryUnsentScores
 * lets `backOff` decide when to try again.
 */
#include "game/run/run_settlement.h"

#include <algorithm>
#include <utility>

#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "game/modes/daily/daily_challenge_datas.h"
#include "game/modes/scoring/scoring_challenge_data.h"
#include "game/net/back_off.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/progression/bonds/characters_entanglement_controller.h"
#include "game/progression/chests/run_chests.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/progression/notifications_observer.h"
#include "game/progression/rewards/reward_manager.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/run_coins.h"
#include "game/social/honour/hornor_score.h"

namespace play {

namespace {

PlayerInfo& Player() { return PlayerInfo::Instance(); }

/// Decides when scores that no server has confirmed are sent again.
struct ScoreBackOff : BackOff {
  ScoreBackOff() : BackOff(600) {}
};
Global<ScoreBackOff> backOff;

void SaveCoinsAndChests() {
  RunCoins::Save();
  RunChests::Save();
}

/// Reports the coins before SetInRun(false): outside a run, a completed set of missions would open its chest at once.
void SettleMissions(int coins) {
  TasksManager& missions = TasksManager::Instance();
  if (coins != 0) missions.PlayerDidThis(TaskTarget::GetExactlyAmountOfCoins, coins);
  missions.SetInRun(false);
}

// 1,000 with a bond of 10 percent gives 1,000 * 0.01 * 110 = 1,100. The product is a float, so
// scores above 16,777,216 can lose their last digits; without a bond the score stays exact.
int WithBond(int score, int percent) {
  return percent > 0 ? std::max(Truncate(static_cast<float>(score) * 0.01f * static_cast<float>(percent + 100)), 0)
                     : score;
}

// `score` comes with its bond, but `coins` is the run's own count, without the bonus in
// `runResult->coins`.
void SettleDailyChallenge(int score, int coins) {
  const Game* game = Game::Instance();
  if (!game || !game->InDailyChallenge) return;
  GameStats::dailyHistoryScore.Set(std::max(GameStats::dailyHistoryScore(), score));
  DailyChallengeDatas::ChallengeCoinNum.Add(coins);
}

void SettleBest(int score) {
  PlayerInfo& player = Player();
  // An equal score is no new best. The count of runs is read after Settle has called RunCompleted,
  // so the order of those two calls matters here.
  runResult->isBest =
      score > player.highestScore() && player.numberOfRuns() >= 2;  // in the first run, any score would be a new best
  if (!runResult->isBest) return;
  player.SetHighestScore(score);
  RewardManager::AddRewardToUnlock({.origin = CelebrationRewardOrigin::NewHighScore,
                                    .rewardType = CelebrationRewardType::highscore,
                                    .characterType = static_cast<CharacterType>(player.currentCharacter()),
                                    .characterThemeIndex = player.currentThemeIndex()});
  NotificationsObserver::IsHighScore.Set(1);
}

void ReportAchievements(int score) {
  // Reports each step reached, not just the highest: 150,000 reports 1,000, 10,000 and 100,000.
  for (const int reached : {1'000, 10'000, 100'000, 1'000'000, 5'000'000, 10'000'000})
    if (score >= reached) TavroSdk::Instance().UpdateGoogleAchievement("score_" + ToString(reached), reached);
}

}  // namespace

void RunSettlement::SaveEarnings() {
  if (GameStats::Instance().settled) return;
  SaveCoinsAndChests();
  SaveTogether();
}

void RunSettlement::Settle() {
  GameStats& run = GameStats::Instance();
  if (std::exchange(run.settled, true)) return;
  SettleMissions(run.coins());
  Player().RunCompleted();
  SaveCoinsAndChests();

  using Bonds = CharactersEntanglementController;
  const int scoreBond = Bonds::Bonus(EntanglementAbility::ScoreBoost);
  const int score = WithBond(run.score(), scoreBond);
  *runResult = {.score = score,
                .coins = RunCoins::WithBonus(run.coins()),
                .scoreBond = scoreBond,
                .coinBond = Bonds::Bonus(EntanglementAbility::CoinBoost)};
  // The assignment above replaces the whole result, so `isBest` and the special mode's progress
  // must be written after it.
  SettleBest(score);
  ReportAchievements(score);
  // A run in a special mode counts for neither the daily nor the scoring challenge.
  if (InSpecialMode()) {
    runResult->progressBefore = SpecialMode::SettleRun(score);
  } else {
    SettleDailyChallenge(score, run.coins());
    ScoringChallengeData::AddRun(score);
  }
  HornorScore::Instance().SubmitScore(score);
  SaveTogether();
}

void RunSettlement::SendScores() {
  if (!InSpecialMode()) ScoringChallengeData::SendTotal();
  HornorScore::SendBest();
}

/// Asks for the ranking lists first, because only they say for which season the scores count now.
void RunSettlement::RetryUnsentScores() {
  const bool honour = HornorScore::HasUnsentScore(), challenge = ScoringChallengeData::HasUnsentScore();
  // With nothing left to send, the waiting starts over for the next score that fails.
  if (!honour && !challenge) {
    *backOff = {};
  } else if (backOff->NetworkIsBack() || backOff->Step()) {
    if (honour) HornorScore::Instance().GetScore();
    if (challenge) ScoringChallengeData::Pull();
  }
}

}  // namespace play
