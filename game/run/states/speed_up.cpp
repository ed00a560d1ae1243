#include "game/run/states/speed_up.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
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

  float time = 0;
  camera_->SetCameraTransition(CameraFollowMode::SpeedUp, speedupAheadDuration);
  for (; character_->isInspeedup() || time < speedupAheadDuration; co_await NextFrame()) {
    Dash(maxSpeed);
    time += clock.frameTime;
  }
  camera_->SetCameraTransition(CameraFollowMode::SpeedDown, totalDuration - speedupAheadDuration);
  for (; time < totalDuration; co_await NextFrame()) {
    Dash(speedCurve(time / totalDuration) * maxSpeed);
    time += clock.frameTime;
  }
  game_->ChangeState(Running::Instance());
}

void SpeedUp::Dash(float extraSpeed) const {
  Advance(game_->currentSpeed() + extraSpeed);
  PlaceRunner(0);
  FollowRunner();
}

void SpeedUp::HandleSwipe(SwipeDir swipeDir) {
  if (!character_->forceToOneway()) Steer(swipeDir, characterChangeTrackLength);
}

void SpeedUp::Leave() {
  if (!std::exchange(isActive, false)) return;
  OnStop();
  ReleaseControl();
  if (camera_->mode() != CameraFollowMode::SpeedDown)
    camera_->SetCameraTransition(CameraFollowMode::SpeedDown, totalDuration - speedupAheadDuration);
}

}  // namespace play
