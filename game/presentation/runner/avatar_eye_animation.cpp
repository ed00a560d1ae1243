/*
 * Makes a face blink by showing either of two renderers, for open and for closed eyes. Each
 * schedule fixes the game time at which the eyes close and the one at which they open. The step in
 * each frame compares the clock with both and schedules anew when a blink is over.
 */
#include "game/presentation/runner/avatar_eye_animation.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/draw/renderer.h"

namespace play {

DEFINE(AvatarEyeAnimation)

void AvatarEyeAnimation::Created() {
  random_.Seed(creationOrder());  // so each character blinks at different times
  Show(false);
}

void AvatarEyeAnimation::StartAnimatingEyes() {
  animating = true;
  ScheduleBlink();
}

void AvatarEyeAnimation::StopAnimatingEyes() {
  animating = false;
  Show(false);
}

// Replaces the scheduled blink. This needs the animation to be on, as starting it schedules
// afresh.
void AvatarEyeAnimation::ForceBlink() {
  closeAt_ = clock.gameTime;
  openAt_ = closeAt_ + blinkTime;
}

void AvatarEyeAnimation::ChangeMat(const Asset<Material>& material) {
  if (closedEyes) closedEyes->materials = {material};
}

void AvatarEyeAnimation::Step() {
  if (!closedEyes || !animating) return;
  if (blinkWaitTimeMax < blinkWaitTimeMin) {
    LogError("AvatarEyeAnimation: You need to make blinkWaitTimeMax larger then or equal blinkWaitTimeMin", this);
  } else if (clock.gameTime >= closeAt_) {
    const bool closed = clock.gameTime < openAt_;
    Show(closed);
    if (!closed) ScheduleBlink();
  }
}

void AvatarEyeAnimation::ScheduleBlink() {
  closeAt_ = clock.gameTime + random_.From(blinkWaitTimeMin).UpTo(blinkWaitTimeMax);
  openAt_ = closeAt_ + blinkTime;
}

void AvatarEyeAnimation::Show(bool closed) const {
  if (closedEyes) closedEyes->SetEnabled(closed);
  if (openEyes) openEyes->SetEnabled(!closed);
}

}  // namespace play
