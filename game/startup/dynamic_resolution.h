#pragma once

#include <glm/vec2.hpp>

#include "engine/core/component.h"

namespace play {

/// Draws with fewer pixels on weak devices.
class DynamicResolution : public Component {
 public:
  COMPONENT(DynamicResolution)
  void DownResolution();  // by one step: to three quarters of the display's resolution, then to half

  void Started() override;

 private:
  glm::ivec2 screen_{720, 1280};
  int downLevel_ = 0;  // steps taken
};

}  // namespace play
