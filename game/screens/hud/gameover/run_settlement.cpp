/*
 * Turns a finished run's score into lasting results. GameOverScreen::Show calls SettleRun when the
 * run has not been marked as settled, before it looks for celebrations to open. SettleRun first
 * raises the score by the bond's percentage, then reads it once and hands that same number to the
 * high score, the achievements, the challenge, the special mode and the honour ranking. A
 * challenge score may have to wait for the server's list, which a coroutine does in the
 * background.
 */
#include <array>

#include "engine/core/delay.h"
#include "engine/core/numbers.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/modes/scoring/scoring_challenge_data.h"
#include "game/modes/worlds/special_mode.h"
#include "game/net/score_rank_request.h"
#include "game/net/serve_time_update.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/player_info.h"
#include "game/progression/bonds/characters_entanglement_controller.h"
#include "game/progression/notifications_observer.h"
#include "game/progression/rewards/reward_manager.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/run_coins.h"
#include "game/run/world.h"
#include "game/screens/hud/gameover/game_over_screen.h"
#include "game/social/chase/highest_score_system.h"
#include "game/social/honour/hornor_score.h"

// What the end of a run changes, once.

namespace play {

namespace {

/// Shows what a bond adds; 0 without one.
int ShowBond(EntanglementAbility ability, const OptionalRef<Label>& label) {
  // The percentage is returned even if the layout has no label, so the bonus on the score doesn't
  // depend on what is shown.
  const int percent = CharactersEntanglementController::Bonus(ability);
  if (!label) return percent;
  label->object().SetActive(percent > 0);
  label->SetText(Format(Strings::Get(LanguageKey::BOND_BUFF_GAMEOVER), percent));
  return percent;
}

// Reports each threshold that has been reached, not just the highest: 150,000 reports 1,000,
// 10,000 and 100,000.
void ReportAchievements(int score) {
  for (const int reached : {1'000, 10'000, 100'000, 1'000'000, 5'000'000, 10'000'000})
    if (score >= reached) TavroSdk::Instance().UpdateGoogleAchievement("score_" + Text(reached), reached);
}

// Queues the popup with the character and theme of this moment. Show counts the queued rewards
// after SettleRun, so this has to happen within it.
void CelebrateHighScore() {
  const PlayerInfo& player = PlayerInfo::Instance();
  RewardManager::AddRewardToUnlock({.origin = CelebrationRewardOrigin::NewHighScore,
                                    .rewardType = CelebrationRewardType::highscore,
                                    .characterType = static_cast<CharacterType>(player.currentCharacter()),
                                    .characterThemeIndex = player.currentThemeIndex()});
  NotificationsObserver::IsHighScore.Set(1);
}

// ---- rankings

void AddToChallenge(int score) {
  // The upload carries the new total, not the run's score: with 300 stored, a run of 200 uploads
  // 500.
  PlayerInfo::MyScoringChallengeScore.Set(PlayerInfo::MyScoringChallengeScore() + score);
  ScoreRankRequest::UploadScoringChallengeScore(PlayerInfo::MyScoringChallengeScore());
}

/// The score waits for the list however long that takes, also while the player is elsewhere.
Routine AddWhenListArrives(int score) {
  co_await Until([] { return *ScoringChallengeData::GetServerData; });
  AddToChallenge(score);
}

void SubmitToChallenge(int score) {
  // Reading the flag also clears it, so the list is pulled once per request and later runs take
  // the direct path below.
  if (std::exchange(*ScoringChallengeData::pullDataInGameOver, false)) {
    ScoringChallengeData::Pull();
    CoroutineC::StartCoroutineC(AddWhenListArrives(score));
    return;
  }
  ServeTimeUpdate::Instance().RequestServerTime();
  // An activity with exactly 0 left still counts; a negative value or a score of 0 adds nothing.
  if (score != 0 && ScoringChallengeData::ActivityLeft() >= 0) AddToChallenge(score);
}

}  // namespace

void GameOverScreen::SettleRun() {
  PlayerInfo& player = PlayerInfo::Instance();
  player.gameOverFullAdCount.Set(player.gameOverFullAdCount() + 1);

  // Fills the label only; the result is ignored, because the coins aren't changed here.
  ShowBond(EntanglementAbility::CoinBoost, coinBond);
  // A bond of 15 percent turns 1000 into 1000 * 0.01 * 115 = 1150. The score has to be read after
  // this, or everything below would work with the number before the bond.
  if (const int percent = ShowBond(EntanglementAbility::ScoreBoost, scoreBond); percent > 0)
    runContext->score =
        std::max(Truncate(static_cast<float>(runContext->score) * 0.01f * static_cast<float>(percent + 100)), 0);
  const int score = GameStats::Instance().score();

  const Game* game = Game::Instance();
  if (game && game->InDailyChallenge && !InSpecialMode() && GameStats::dailyHistoryScore() < score)
    GameStats::dailyHistoryScore.Set(score);

  // A score that equals the old record isn't a new one.
  const bool isBest =
      score > player.highestScore() && player.numberOfRuns() >= 2;  // everything is new in the first run
  newBest->SetActive(isBest);
  if (isBest) {
    player.SetHighestScore(score);
    HighestScoreSystem::Instance().End(score);
    CelebrateHighScore();
  }
  ReportAchievements(score);
  if (!InSpecialMode()) SubmitToChallenge(score);
  SpecialMode::SettleRun(score);
  HornorScore::Instance().SubmitScore(score);
  RunCoins::Keep();  // that was done when the run ended, unless there is another way here
  // Show reads this next, to choose between opening the run's popups and just showing the result.
  hasBeenSetupAfterAGame_ = true;
}

}  // namespace play
