#pragma once

#include <glm/vec2.hpp>

#include "engine/core/component.h"
#include "engine/core/event.h"

namespace play {

/// Places its active children in cells of one size, in tree order, the first one at its own place. Switched on, it does
/// so at once, or a new screen's first picture would show them all in one place; again at its next step, when they know
/// who of them is active; and then switches itself off.
class Grid : public Component {
 public:
  COMPONENT(Grid, cell, columns)
  glm::vec2 cell{100, 100};
  int columns = 0;  // 0: all in one row

  void Arrange();  // now
  Event<> arranged;

  void Enabled() override { Arrange(); }
  void Step() override;
};

}  // namespace play
