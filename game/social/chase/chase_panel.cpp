/*
 * Runs the panel through its states, one step a frame. AnimateIn starts the slide in or leaves the
 * panel off screen, CheckPassed starts the way out once the gap is below 0, and SlideOut asks the
 * derived class for another target and begins again.
 */
#include "game/social/chase/chase_panel.h"

#include <algorithm>
#include <utility>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(ChasePanel)

void ChasePanel::AnimateIn() {
  _current = 0;
  background->object().SetLocalPosition(_resetPosition);
  background->SetAlpha(1);
  passed->SetActive(false);
  ShowPanel(HasTarget());
  if (!HasTarget()) return;
  ShowTarget();
  ShowGap();
}

void ChasePanel::ShowPanel(bool shown) {
  currentAnimationState = shown ? AnimatingState::AnimatingIn : AnimatingState::OffScreen;
  background->object().SetActive(shown);
  below->SetLocalPosition({0, shown ? -drop : 0, 0});
}

void ChasePanel::Step() {
  if (currentAnimationState == AnimatingState::AnimatingIn) SlideIn();
  else if (currentAnimationState == AnimatingState::AnimatingOut) SlideOut();
  // Tested anew because a slide may just have changed the state. Off screen there may be no target
  // to measure.
  if (currentAnimationState == AnimatingState::AnimatingIn || currentAnimationState == AnimatingState::OnScreen)
    CheckPassed();
}

void ChasePanel::SlideIn() {
  _current += clock.frameTime;
  background->object().SetLocalPosition(_resetPosition * (1 - std::min(_current / slideSeconds, 1.0f)));
  if (_current >= slideSeconds) currentAnimationState = AnimatingState::OnScreen;
}

void ChasePanel::CheckPassed() {
  ShowGap();
  // A target passed during the slide in waits until the panel stands; until then it shows 0.
  if (Gap() >= 0 || currentAnimationState != AnimatingState::OnScreen) return;
  _current = 0;
  currentAnimationState = AnimatingState::AnimatingOut;
  passed->SetActive(true);
  OnPassed();
}

void ChasePanel::SlideOut() {
  _current += clock.frameTime;
  // With a hold of 0.8 and a slide of 0.5 seconds, the share is 0 until 0.8, a half at 1.05 and 1
  // at 1.3.
  const float share = std::clamp((_current - holdSeconds) / slideSeconds, 0.0f, 1.0f);
  background->object().SetLocalPosition(_outPosition * share);
  background->SetAlpha(1 - share);
  if (share < 1) return;
  ChooseNextTarget();
  AnimateIn();
}

void ChasePanel::ShowGap() {
  const int gap = std::max(Gap(), 0);
  // The text is made only when the number changes.
  if (std::exchange(gap_, gap) != gap) points->SetText(AmountText(gap));
}

}  // namespace play
