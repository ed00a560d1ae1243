#include "game/run/camera/camera_shake_controller.h"

#include <algorithm>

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
  if (frameTime == 0) return offset_;  // a pause: the drift would grow without an end
  drift_ += random.InsideUnitSphere() * ShakeIntensity;
  offset_ = drift_ * (1 - progress_) * frameTime;
  progress_ = std::min(progress_ + frameTime / ShakeLength, 1.0f);
  return offset_;
}

}  // namespace play
