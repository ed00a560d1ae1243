#pragma once

#include <glm/vec2.hpp>

#include "engine/core/component.h"
#include "engine/core/event.h"

namespace play {

/// Places its active children in a table whose rows and columns are as large as their contents. The top left corner is
/// at its own position, and the cells are filled row by row. An enabled table does this at its next Step, and then
/// disables itself.
class Table : public Component {
 public:
  COMPONENT(Table, gap, columns)
  glm::vec2 gap{0};  // between columns and between rows
  int columns = 1;

  void Arrange();  // at once
  Event<> arranged;

  void Step() override;
};

}  // namespace play
