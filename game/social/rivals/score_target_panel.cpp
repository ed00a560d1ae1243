/*
 * Moves the panel through a cycle in Step: slide in, rest, hold at 0, fade out, then choose the
 * next target and begin again. SlideIn and SlideOut share elapsed_, which is set back to 0 before
 * either starts. A derived class supplies the gap and hears about the end of a target through
 * OnPassed and ChooseNextTarget.
 */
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
  elapsed_ = 0;
  background->object().SetLocalPosition(_resetPosition);
  background->SetAlpha(1);
  passed->SetActive(false);
  ShowPanel(HasTarget());
  if (!HasTarget()) return;
  ShowTarget();
  ShowGap();
}

void ScoreTargetPanel::ShowPanel(bool shown) {
  state_ = shown ? State::AnimatingIn : State::OffScreen;
  background->object().SetActive(shown);
  below->SetLocalPosition({0, shown ? -drop : 0, 0});
}

void ScoreTargetPanel::Step() {
  if (state_ == State::AnimatingIn) SlideIn();
  else if (state_ == State::AnimatingOut) SlideOut();
  if (state_ == State::AnimatingIn || state_ == State::OnScreen) CheckPassed();
}

void ScoreTargetPanel::SlideIn() {
  elapsed_ += clock.realFrameTime;
  background->object().SetLocalPosition(_resetPosition * (1 - std::min(elapsed_ / slideSeconds, 1.0f)));
  if (elapsed_ >= slideSeconds) state_ = State::OnScreen;
}

void ScoreTargetPanel::CheckPassed() {
  ShowGap();
  // A gap of exactly 0 is not yet a pass, and a target passed during the slide in has to wait
  // until the panel rests.
  if (Gap() >= 0 || state_ != State::OnScreen) return;
  elapsed_ = 0;
  state_ = State::AnimatingOut;
  passed->SetActive(true);
  OnPassed();
}

void ScoreTargetPanel::SlideOut() {
  elapsed_ += clock.realFrameTime;
  // The hold keeps this at 0: with 0.8 seconds of hold and 0.5 of slide, it is 0.5 after 1.05
  // seconds and 1 after 1.3.
  const float progress = std::clamp((elapsed_ - holdSeconds) / slideSeconds, 0.0f, 1.0f);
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
