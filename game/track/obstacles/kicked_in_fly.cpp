/*
 * Throws an object away when it is touched, and puts it back when it is activated again. Created
 * saves the pose that OnActivate restores, and BeTouched hands over to the routine Fly.
 */
#include "game/track/obstacles/kicked_in_fly.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/object.h"
#include "engine/physics/collider.h"
#include "game/presentation/audio/audio_player.h"
#include "game/track/obstacles/moving_o.h"

namespace play {

DEFINE(KickedInFly)

void KickedInFly::Created() {
  initialPosition_ = object().localPosition();
  initialRotation_ = object().localRotation();
  collider_ = GetBelow<Collider>(true);
  BaseO::Created();
}

void KickedInFly::OnActivate() {
  // An unfinished flight has to stop first, or it would overwrite the restored pose in the next
  // frame.
  StopRoutines();
  SetEnabled(true);
  object().SetLocalPosition(initialPosition_);
  object().SetLocalRotation(initialRotation_);
  collider_->SetEnabled(true);
}

bool KickedInFly::BeTouched() {
  // Off during the flight, so that the object can't be hit again; OnActivate turns it back on.
  collider_->SetEnabled(false);
  AudioPlayer::Instance().PlaySound(kickedClip, true);
  Start(Fly());
  return true;
}

/// Flies far ahead and up, and turns over on the way.
Routine KickedInFly::Fly() {
  if (MovingO* moving = Get<MovingO>()) moving->SetEnabled(false);
  constexpr float distance = 2000, duration = 1.6f;
  // The x terms cancel out, so each flight ends at x = 100 from whichever lane it starts, 400
  // higher and 2000 further on.
  const glm::vec3 from = object().position(), to = from + glm::vec3(100 - from.x, 0.2f * distance, distance);
  const glm::quat begin = object().rotation(), end = begin * Euler({-30, 0, 90});
  for (float progress = 0; progress < 1; progress += clock.frameTime / duration) {
    object().SetPosition(Lerp(from, to, progress));
    object().SetRotation(Nlerp(begin, end, progress));
    co_await NextFrame();
  }
}

}  // namespace play
