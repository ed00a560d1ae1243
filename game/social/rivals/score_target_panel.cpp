#include "game/social/rivals/score_target_panel.h"

#include <algorithm>
#include <utility>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(ScoreTargetPanel)

void ScoreTargetPanel::AnimateIn() {
  _current = 0;
  background->object().SetLocalPosition(_resetPosition);
  background->SetAlpha(1);
  passed->SetActive(false);
  ShowPanel(HasTarget());
  if (!HasTarget()) return;
  ShowTarget();
  ShowGap();
}

void ScoreTargetPanel::ShowPanel(bool shown) {
  currentAnimationState = shown ? AnimatingState::AnimatingIn : AnimatingState::OffScreen;
  background->object().SetActive(shown);
  below->SetLocalPosition({0, shown ? -drop : 0, 0});
}

void ScoreTargetPanel::Step() {
  if (currentAnimationState == AnimatingState::AnimatingIn) SlideIn();
  else if (currentAnimationState == AnimatingState::AnimatingOut) SlideOut();
  if (currentAnimationState == AnimatingState::AnimatingIn || currentAnimationState == AnimatingState::OnScreen)
    CheckPassed();
}

void ScoreTargetPanel::SlideIn() {
  _current += clock.frameTime;
  background->object().SetLocalPosition(_resetPosition * (1 - std::min(_current / slideSeconds, 1.0f)));
  if (_current >= slideSeconds) currentAnimationState = AnimatingState::OnScreen;
}

void ScoreTargetPanel::CheckPassed() {
  ShowGap();
  if (Gap() >= 0 || currentAnimationState != AnimatingState::OnScreen) return;
  _current = 0;
  currentAnimationState = AnimatingState::AnimatingOut;
  passed->SetActive(true);
  OnPassed();
}

void ScoreTargetPanel::SlideOut() {
  _current += clock.frameTime;
  const float progress = std::clamp((_current - holdSeconds) / slideSeconds, 0.0f, 1.0f);
  background->object().SetLocalPosition(_outPosition * progress);
  background->SetAlpha(1 - progress);
  if (progress < 1) return;
  ChooseNextTarget();
  AnimateIn();
}

void ScoreTargetPanel::ShowGap() {
  const int gap = std::max(Gap(), 0);
  if (std::exchange(gap_, gap) != gap) points->SetText(AmountText(gap));
}

}  // namespace play
