#pragma once

#include <glm/vec3.hpp>

#include "engine/core/component.h"
#include "engine/motion/key_curve.h"

namespace play {

/// Makes the camera nod along two curves.
class CameraWobbleController : public Component {
 public:
  COMPONENT(CameraWobbleController, WobbleIntensity, WobbleLength, WobbleX_AC, WobbleY_AC)
  float WobbleIntensity = 1, WobbleLength = 0.5f;  // seconds
  KeyCurve WobbleX_AC, WobbleY_AC;

  void Wobble() { progress_ = 0; }
  glm::vec3 UpdateWobbleController(float frameTime);  // returns the camera's angles in this frame, in degrees

 private:
  float progress_ = 1;
};

}  // namespace play
