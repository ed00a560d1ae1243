/*
 * Leads the player through the tiers of a challenge. OnIntroRun fetches the tiers and hides the
 * panel, NewGame slides it in, and Step then compares the score with the present tier. When a tier
 * is passed, the panel holds, fades and returns with a later one, until target_ has run past the
 * end of the list. Gap reads the list at target_, so it needs HasTarget to be true.
 */
#include "game/social/chase/highest_score_helper_daily.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/presentation/runner/character_rendering.h"
#include "game/profile/player_info.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(HighestScoreHelper_Daily)

namespace {

constexpr float slideSeconds = 0.6f, holdSeconds = 0.9f;

Global<Ref<HighestScoreHelper_Daily>> instance;

}  // namespace

HighestScoreHelper_Daily* HighestScoreHelper_Daily::Instance() { return instance->get(); }

void HighestScoreHelper_Daily::Created() {
  Game* game = Game::Instance();
  if (!game) return;
  *instance = this;
  game->OnIntroRun.Add(this, &HighestScoreHelper_Daily::OnIntroRun);
  game->OnGameStarted.Add(this, &HighestScoreHelper_Daily::NewGame);
  // Called after the instance is set and the events are joined, so that this run is prepared like
  // later ones.
  OnIntroRun();  // the first run has begun before its screen is made
}

// ---- a run begins

/// The tiers are gathered before the run, whose frames mustn't ask for memory.
void HighestScoreHelper_Daily::OnIntroRun() {
  // Before the first tutorial step is done the chase stays empty, and the panel hidden.
  chase_ = PlayerInfo::Instance().tutorialStep() >= 1 ? TierChase::OfThisRun() : TierChase{};
  target_ = 0;
  // This also sets the state to OffScreen, which NewGame waits for; a panel left over from the
  // last run is cut off here.
  ShowPanel(false);
  if (!HasTarget()) return;
  bg->SetSprite(chase_.ground);
  headsprite->SetSprite(chase_.icon);
}

void HighestScoreHelper_Daily::NewGame() {
  if (currentAnimationState == AnimatingState::OffScreen) AnimateIn();
}

void HighestScoreHelper_Daily::AnimateIn() {
  _current = 0;
  bg->object().SetLocalPosition(_resetPosition);
  bg->SetAlpha(1);
  passed->SetActive(false);
  ShowPanel(HasTarget());
  // HasTarget is asked first, as Gap would read past the end of the list after the last tier.
  if (HasTarget()) ShowGap(std::max(Gap(), 0));
}

void HighestScoreHelper_Daily::ShowPanel(bool shown) {
  currentAnimationState = shown ? AnimatingState::AnimatingIn : AnimatingState::OffScreen;
  bg->object().SetActive(shown);
  below->SetLocalPosition({0, shown ? -drop : 0, 0});
}

// ---- each frame

void HighestScoreHelper_Daily::Step() {
  if (currentAnimationState == AnimatingState::AnimatingIn) SlideIn();
  else if (currentAnimationState == AnimatingState::AnimatingOut) SlideOut();
  // SlideOut may have used up the last tier in this same frame; the state is then OffScreen and
  // Gap isn't asked.
  if (currentAnimationState == AnimatingState::AnimatingIn || currentAnimationState == AnimatingState::OnScreen)
    CheckPassed();
}

void HighestScoreHelper_Daily::SlideIn() {
  _current += clock.frameTime;
  bg->object().SetLocalPosition(_resetPosition * (1 - std::min(_current / slideSeconds, 1.0f)));
  if (_current >= slideSeconds) currentAnimationState = AnimatingState::OnScreen;
}

void HighestScoreHelper_Daily::CheckPassed() {
  ShowGap(std::max(Gap(), 0));
  // Reaching the tier's score exactly gives 0 and isn't passing yet. A tier passed during the
  // slide in is handled once the panel stands.
  if (Gap() >= 0 || currentAnimationState != AnimatingState::OnScreen) return;
  _current = 0;
  currentAnimationState = AnimatingState::AnimatingOut;
  passed->SetActive(true);
  if (chase_.celebrates) CharacterRendering::Instance()->ActivateCelebratePs();
}

void HighestScoreHelper_Daily::SlideOut() {
  _current += clock.frameTime;
  // The share stays 0 during the hold, then grows to 1 and drives place and fade together.
  const float share = std::clamp((_current - holdSeconds) / slideSeconds, 0.0f, 1.0f);
  bg->object().SetLocalPosition(_outPosition * share);
  bg->SetAlpha(1 - share);
  if (share < 1) return;
  NextnewTopRun_Daily();
  AnimateIn();
}

void HighestScoreHelper_Daily::NextnewTopRun_Daily() {
  // Leaves the passed tier, then also those too close to be worth a slide. With a score of 1000,
  // an interval of 50 and tiers at 990, 1030 and 1200, it announces 990 and 1030 and stops at
  // 1200. HasTarget must come before Gap, which has nothing to read at the end.
  do chase_.Announce(chase_.targets[target_++]);
  while (HasTarget() && Gap() < chase_.minimumInterval);
}

void HighestScoreHelper_Daily::ShowGap(int gap) {
  if (std::exchange(gap_, gap) != gap) points->SetText(AmountText(gap));
}

int HighestScoreHelper_Daily::Gap() const { return chase_.targets[target_].score - GameStats::Instance().score(); }

std::optional<int> HighestScoreHelper_Daily::GapToNext() const {
  const int score = GameStats::Instance().score();
  // Goes by the score rather than target_, so the answer is right during the hold and fade. The
  // first higher tier in list order wins, and one that is just reached is skipped.
  for (const TierChase::Target& target : chase_.targets)
    if (target.score > score) return target.score - score;
  return {};
}

}  // namespace play
