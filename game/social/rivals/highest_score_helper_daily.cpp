/*
 * Leads the player through the score tiers of a challenge, with target_ as the index of the
 * current one. OnIntroRun() loads the challenge before the run, NewGame() brings the panel in, and
 * then Gap(), OnPassed() and ChooseNextTarget() serve ScoreTargetPanel as the score grows.
 */
#include "game/social/rivals/highest_score_helper_daily.h"

#include "engine/core/fields.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/presentation/runner/character_rendering.h"
#include "game/profile/player_info.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/tutorial/tutorial_controller.h"

namespace play {

DEFINE(HighestScoreHelper_Daily)

namespace {

Global<Ref<HighestScoreHelper_Daily>> instance;

}  // namespace

HighestScoreHelper_Daily* HighestScoreHelper_Daily::Instance() { return instance->get(); }

void HighestScoreHelper_Daily::Created() {
  Game* game = Game::Instance();
  if (!game) return;
  *instance = this;
  game->OnIntroRun.Add(this, &HighestScoreHelper_Daily::OnIntroRun);
  game->OnGameStarted.Add(this, &HighestScoreHelper_Daily::NewGame);
  OnIntroRun();  // the first run began before this object existed
}

// ---- a run begins

/// Collects the tiers before the run, because a frame of the run must not allocate memory.
void HighestScoreHelper_Daily::OnIntroRun() {
  challenge_ = PlayerInfo::Instance().tutorialStep() > TutorialStep::Begin ? ScoreTargets::OfThisRun() : ScoreTargets{};
  // The index belongs to the challenge's targets, so it starts again whenever the challenge is
  // replaced.
  target_ = 0;
  ShowPanel(false);
  if (!HasTarget()) return;
  background->SetSprite(challenge_.background);
  headsprite->SetSprite(challenge_.icon);
}

void HighestScoreHelper_Daily::NewGame() {
  if (isOffScreen()) AnimateIn();
}

// ---- the tiers, one after the other

int HighestScoreHelper_Daily::Gap() const { return challenge_.targets[target_].score - GameStats::Instance().score(); }

void HighestScoreHelper_Daily::OnPassed() {
  if (challenge_.celebrates) CharacterRendering::Instance()->ActivateCelebratePs();
}

void HighestScoreHelper_Daily::ChooseNextTarget() {
  // Tiers that are too close are announced but not shown. With tiers 100, 120 and 200, a
  // minimumInterval of 50 and a score of 100, it announces 100 and 120 and stops at 200.
  // HasTarget() must be tested before Gap(), which indexes targets.
  do challenge_.Announce(challenge_.targets[target_++]);
  while (HasTarget() && Gap() < challenge_.minimumInterval);
}

std::optional<int> HighestScoreHelper_Daily::GapToNext() const {
  const int score = GameStats::Instance().score();
  // Takes the first tier strictly above the score, so it relies on ascending tiers: at 100, tiers
  // 100 and 120 give 20.
  for (const ScoreTargets::Target& target : challenge_.targets)
    if (target.score > score) return target.score - score;
  return {};
}

}  // namespace play
