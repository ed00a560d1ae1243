/*
 * Drives the dash in two phases: full extra speed, then a fade along `speedCurve` until Running
 * takes over. Both phases use the same `dash` step and the same `time`, so the landing and the
 * fade are measured from the start of the dash.
 */
#include "game/run/states/speed_up.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/the_one.h"
#include "game/presentation/models/character_model.h"
#include "game/run/camera/character_camera.h"
#include "game/run/game.h"
#include "game/run/runner/character.h"
#include "game/run/states/running.h"

namespace play {

DEFINE(SpeedUp)

SpeedUp* SpeedUp::Instance() { return TheOne<SpeedUp>(); }

Routine SpeedUp::Begin() {
  isActive = true;
  character_->characterModel->HideBlobShadow();
  TakeControl();
  OnStart();

  // The runner may have been in the air. The camera follows a jump only partly, so it has a height of its own.
  const float startY = character_->object().position().y, followedY = camera_->followedHeight();
  float time = 0;
  // One frame of the dash. The runner and the camera reach height 0 after 0.15 seconds, each from
  // its own height; a runner who starts at 20 is at 10 after 0.075 seconds.
  const auto dash = [&](float extraSpeed) {
    constexpr float landingDuration = 0.15f;
    const float landed = std::min(time / landingDuration, 1.0f);
    Advance(game_->currentSpeed() + extraSpeed);
    PlaceRunner(SmoothStep(startY, 0, landed));
    FollowRunner(SmoothStep(followedY, 0, landed));
    time += clock.frameTime;
  };
  camera_->SetCameraTransition(CameraFollowMode::SpeedUp, speedupAheadDuration);
  for (; character_->isInspeedup() || time < speedupAheadDuration; co_await NextFrame()) dash(maxSpeed);
  camera_->SetCameraTransition(CameraFollowMode::SpeedDown, totalDuration - speedupAheadDuration);
  for (;; co_await NextFrame()) {
    // With the defaults, the fade starts at 0.6 / 1.2 = 0.5, where the curve is still 1. A long
    // strip makes it start later on the curve, and so shortens it.
    dash(speedCurve(time / totalDuration) * maxSpeed);
    if (time >= totalDuration) break;
  }
  game_->ChangeState(Running::Instance());
}

void SpeedUp::HandleSwipe(SwipeDir swipeDir) {
  if (!character_->forceToOneway()) Steer(swipeDir, characterChangeTrackLength);
}

void SpeedUp::Leave() {
  // OnStop must answer one OnStart, so a Leave without an active dash does nothing.
  if (!std::exchange(isActive, false)) return;
  OnStop();
  ReleaseControl();
  // If something else ends the dash at full speed, the camera hasn't begun to slow down yet.
  if (camera_->mode() != CameraFollowMode::SpeedDown)
    camera_->SetCameraTransition(CameraFollowMode::SpeedDown, totalDuration - speedupAheadDuration);
}

}  // namespace play
