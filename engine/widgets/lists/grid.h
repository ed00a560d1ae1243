#pragma once

#include <glm/vec2.hpp>

#include "engine/core/component.h"
#include "engine/core/event.h"

namespace play {

/// Places its active children in cells of the same size, row by row. The first child is at its own position.
///
/// It does this at once when it is enabled; otherwise, the first frame of a new screen would show all children at the
/// same position. It does it again at its next Step, because by then some children may have become active or inactive,
/// and then disables itself.
class Grid : public Component {
 public:
  COMPONENT(Grid, cell, columns)
  glm::vec2 cell{100, 100};  // width and height
  int columns = 0;           // 0: all in one row

  void Arrange();  // at once
  Event<> arranged;

  void Enabled() override { Arrange(); }
  void Step() override;
};

}  // namespace play
