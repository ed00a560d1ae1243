#include "game/run/camera/camera_shake_controller.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/random.h"

namespace play {

DEFINE(CameraShakeController)

void CameraShakeController::Shake() {
  progress_ = 0;
  drift_ = offset_ = glm::vec3(0);
}

glm::vec3 CameraShakeController::UpdateShakeController(float frameTime) {
  if (progress_ >= 1) return glm::vec3(0);
  if (frameTime == 0) return offset_;  // in a pause, the drift would grow endlessly
  // The intensity is tuned for 60 frames a second. With the square root, it is the same at every frame rate.
  drift_ += random.InsideUnitSphere() * (ShakeIntensity * std::sqrt(60 * frameTime));
  offset_ = drift_ * ((1 - progress_) / 60);
  progress_ = std::min(progress_ + frameTime / ShakeLength, 1.0f);
  return offset_;
}

}  // namespace play
