#include "game/run/states/launch_jump.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "game/run/camera/character_camera.h"
#include "game/run/game.h"
#include "game/run/runner/character.h"
#include "game/run/runner/oblique_motion.h"
#include "game/run/states/running.h"

namespace play {

DEFINE(LaunchJump)

void LaunchJump::SetBoundJumpData(float jumpHeight, float jumpDistance, float totalDistance,
                                  const glm::vec3& position) {
  jumpHeight_ = jumpHeight;
  jumpDistance_ = jumpDistance;
  totalDistance_ = totalDistance;
  padY_ = position.y;
}

Routine LaunchJump::Fly(Settings settings) {
  isActive = true;
  stop_ = settings.stop;
  LaunchRunner();
  (*settings.start)();

  // A runner who is already above the pad enters the arc at that height.
  const float above = std::min((character_->object().position().y - padY_) / jumpHeight_, 1.0f);
  entry_ = ObliqueMotion::CalcTB(above);
  const float startZ = character_->z - entry_ * jumpDistance_;
  const float endZ = settings.endZ.value_or(startZ + totalDistance_);
  for (;; co_await NextFrame()) {
    Advance(settings.speed);
    const float progress = (std::min(character_->z, endZ) - startZ) / jumpDistance_;  // not past the end of the jump
    PlaceRunner(Lerp(padY_ + yOffset, padY_ + HeightAt(progress), progress / fadeInPosition));
    camera_->currentSpringProgress = CameraProgress(progress);
    FollowRunner();
    if (character_->z >= endZ) break;
  }
  Drop();
}

float LaunchJump::HeightAt(float progress) const { return yOffset + ObliqueMotion::CalcHeight(progress) * jumpHeight_; }

/// How far the camera's transition has come: from 0 to 1 on the way up to the top of the arc, and again from 0 to 1 on
/// the way down.
float LaunchJump::CameraProgress(float progress) const {
  constexpr float top = 0.5f;
  if (camera_->mode() == CameraFollowMode::SpringUp) return entry_ < top ? (progress - entry_) / (top - entry_) : 1;
  const float half = jumpDistance_ / 2;
  return totalDistance_ > half ? std::clamp((2 * progress - 1) * half / (totalDistance_ - half), 0.0f, 1.0f) : 1;
}

void LaunchJump::Drop() {
  game_->ChangeState(Running::Instance());
  const float height = std::max(HeightAt(totalDistance_ / jumpDistance_), 0.0f);
  character_->verticalSpeed =
      std::min(-character_->CalculateJumpVerticalSpeed(height), character_->verticalFallSpeedLimit) - 1;
  character_->isFalling = true;
}

void LaunchJump::Leave() {
  if (!std::exchange(isActive, false)) return;
  (*stop_)();
  EndLaunch();
}

}  // namespace play
