#pragma once

#include "engine/core/component.h"

namespace play {

class StreetRunner;

/// Follows the runner from behind. It stays on the height of the ground while he jumps.
class StreetCamera : public Component {
 public:
  COMPONENT(StreetCamera, runner, place, aim, sideways)
  Ref<StreetRunner> runner;
  glm::vec3 place{0, 36, -50};  // from the runner
  glm::vec3 aim{0, 9, 36};      // what it looks at, from the runner
  float sideways = 0.8f;        // how much of his way to the side it goes along

 private:
  void LateStep() override;
  float x_ = 0, y_ = 0;
  float xSpeed_ = 0, ySpeed_ = 0;
};

}  // namespace play
