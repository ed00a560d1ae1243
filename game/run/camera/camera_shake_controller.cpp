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
  if (frameTime == 0) return offset_;  // a pause: the drift would grow without an end
  // A sixtieth of a second sets the measure: each at its own length, long frames would shake the more.
  drift_ += random.InsideUnitSphere() * (ShakeIntensity * std::sqrt(60 * frameTime));
  offset_ = drift_ * ((1 - progress_) / 60);
  progress_ = std::min(progress_ + frameTime / ShakeLength, 1.0f);
  return offset_;
}

}  // namespace play
