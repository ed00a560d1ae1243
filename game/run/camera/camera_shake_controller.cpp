#include "game/run/camera/camera_shake_controller.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/random.h"

namespace play {

DEFINE(CameraShakeController)

void CameraShakeController::Shake() {
  progress_ = 0;
  drift_ = glm::vec3(0);
}

glm::vec3 CameraShakeController::UpdateShakeController(float frameTime) {
  if (progress_ >= 1) return glm::vec3(0);
  drift_ += random.InsideUnitSphere() * ShakeIntensity;
  const glm::vec3 offset = drift_ * (1 - progress_) * frameTime;
  progress_ = std::min(progress_ + frameTime / ShakeLength, 1.0f);
  return offset;
}

}  // namespace play
