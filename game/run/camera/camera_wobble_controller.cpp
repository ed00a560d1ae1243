/*
 * Turns a progress from 0 to 1 into two angles.
 */
#include "game/run/camera/camera_wobble_controller.h"

#include <algorithm>

#include "engine/core/fields.h"

namespace play {

DEFINE(CameraWobbleController)

glm::vec3 CameraWobbleController::UpdateWobbleController(float frameTime) {
  // At rest progress stays at 1, so the curves' last values remain in effect.
  const glm::vec3 angles(-WobbleX_AC(progress_) * WobbleIntensity, WobbleY_AC(progress_) * WobbleIntensity, 0);
  progress_ = std::min(progress_ + frameTime / WobbleLength, 1.0f);
  return angles;
}

}  // namespace play
