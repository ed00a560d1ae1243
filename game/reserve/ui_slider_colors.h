#pragma once

#include <glm/vec4.hpp>
#include <vector>

#include "engine/core/component.h"

namespace play {

class Sprite;

/// Colours `sprite` by how full the Bar on this object is. If there is no Bar, the Sprite on this object counts.
class UISliderColors : public Component {
 public:
  COMPONENT(UISliderColors, sprite, colors)
  Ref<Sprite> sprite;                                                       // keeps its alpha
  std::vector<glm::vec4> colors{{1, 0, 0, 1}, {1, 1, 0, 1}, {0, 1, 0, 1}};  // from empty to full

  void LateStep() override;
};

}  // namespace play
