#pragma once

#include <glm/vec2.hpp>

#include "engine/core/component.h"
#include "engine/core/event.h"

namespace play {

/// Places its active children in cells of one size, in tree order, the first one at its own place. Switched on, it does
/// so at its next step and then switches itself off.
class Grid : public Component {
 public:
  COMPONENT(Grid, cell, columns)
  glm::vec2 cell{100, 100};
  int columns = 0;  // 0: all in one row

  void Arrange();  // now
  Event<> arranged;

  void Step() override;
};

}  // namespace play
