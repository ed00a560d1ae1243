/*
 * Runs a screen's entrance and exit through handlers on two states of its state machine, and
 * starts the inner animators on the way. OnEnter first stops and rewinds what an earlier entrance
 * left running, then installs both handlers, so the exit's callbacks are already in place when
 * OnExit sets the trigger. The inner animators wait, disabled, until the entrance has reached
 * `enterTime`.
 */
#include "game/ui/widgets/ui_animator_controller.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/motion/state_machine.h"
#include "game/presentation/audio/audio_player.h"

namespace play {

DEFINE(UIAnimatorController)

void UIAnimatorController::OnEnter(Callback onEntered, Callback onExiting, Callback onExited) {
  // Ends a StartInTurn that is still waiting, which would otherwise enable animators that have
  // just been rewound.
  StopRoutines();
  WaitForCancel();
  if (!self) self = Get<StateMachine>();
  if (!self) return;
  self->SetEnabled(true);
  if (!sound.empty()) AudioPlayer::Instance().PlaySound(sound, true);
  // The screen may be shown again while it is closing, or before its exit has begun.
  self->ResetTrigger("trigger");
  if (self->current() != "enter") self->Play("enter");

  // Each handler is called in every frame of its state, but acts only once.
  self->OnState("enter", [this, onEntered = std::move(onEntered), done = false](float time) mutable {
    if (done || time < enterTime) return;
    done = true;
    if (onEntered) onEntered();
    PlayAnimators();
  });
  self->OnState("exit", [this, onExiting = std::move(onExiting), onExited = std::move(onExited), prepared = false,
                         done = false](float time) mutable {
    // With an `exitTime` of 0 this happens in the exit's first frame. If one frame passes both
    // times, onExiting still comes before onExited.
    if (!prepared && time >= exitTime) {
      prepared = true;
      if (onExiting) onExiting();
    }
    if (done || time < 1) return;
    done = true;
    if (onExited) onExited();
  });
  self->Advance(0);  // the screen may be drawn before the next step
}

bool UIAnimatorController::OnExit() {
  if (!self) return false;
  if (self->current() != "exit") self->SetTrigger("trigger");
  return true;
}

// ---- the rows, icons and buttons

std::size_t UIAnimatorController::SequentialCount() const {
  // A negative `limitCount` counts as 0, and one above the number of animators has no effect.
  return limit ? std::min(animators.size(), static_cast<std::size_t>(std::max(limitCount, 0))) : animators.size();
}

void UIAnimatorController::WaitForCancel() {
  // With `immediately` and a limit of 5, the first five of eight animators wait at their start,
  // and the last three are already advanced by 1.
  const std::size_t atStart = immediately ? SequentialCount() : animators.size();
  for (std::size_t i = 0; i < animators.size(); ++i) {
    animators[i]->SetEnabled(false);
    animators[i]->Advance(i < atStart ? 0 : 1);
  }
}

void UIAnimatorController::PlayAnimators() {
  if (animators.empty()) return;
  if (immediately) PlayAnimatorsImmediately();
  else PlayAnimatorsInterval();
}

void UIAnimatorController::PlayAnimatorsImmediately() {
  for (const Ref<StateMachine>& animator : animators) animator->SetEnabled(true);
  for (std::size_t i = SequentialCount(); i < animators.size(); ++i) animators[i]->Advance(1);
}

void UIAnimatorController::PlayAnimatorsInterval() { Start(StartInTurn()); }

Routine UIAnimatorController::StartInTurn() {
  const std::size_t inTurn = SequentialCount();
  for (std::size_t i = 0; i < inTurn; ++i) {
    animators[i]->SetEnabled(true);
    // A state of 0.4 seconds and an interval of 0.5 give a pause of 0.2 seconds. It is measured on
    // the clock that the animator itself uses.
    const float pause = animators[i]->CurrentLength() * interval;
    co_await (animators[i]->realTime ? RealSeconds(pause) : Seconds(pause));
  }
  for (std::size_t i = inTurn; i < animators.size(); ++i) animators[i]->SetEnabled(true);
}

void UIAnimatorController::AddAnimator(StateMachine& animator) {
  // An animator that is listed already isn't added twice.
  if (std::ranges::find(animators, &animator) == animators.end()) animators.emplace_back(animator);
}

void UIAnimatorController::OrderAnimators(const std::vector<int>& orders) {
  if (animators.empty()) return;
  // Each swap works on the result of the ones before, so `orders` isn't a plain permutation: {2,
  // 0, 1} turns A, B, C into B, A, C. An index out of range throws.
  for (std::size_t i = 0; i < orders.size(); ++i)
    std::swap(animators.at(i), animators.at(static_cast<std::size_t>(orders[i])));
}

}  // namespace play
