#pragma once

#include <glm/vec3.hpp>

#include "engine/core/component.h"

namespace play {

/// Shakes the camera for a moment.
class CameraShakeController : public Component {
 public:
  COMPONENT(CameraShakeController, ShakeIntensity, ShakeLength)
  float ShakeIntensity = 1, ShakeLength = 0.5f;  // seconds

  void Shake();
  bool isShaking() const { return progress_ < 1; }
  glm::vec3 UpdateShakeController(float frameTime);  // returns the camera's offset in this frame

 private:
  float progress_ = 1;
  glm::vec3 drift_{0}, offset_{0};
};

}  // namespace play
