#pragma once

#include <glm/vec2.hpp>

#include "engine/core/component.h"
#include "engine/core/event.h"

namespace play {

/// Places its active children in rows as high and columns as wide as what they hold, in tree order, from its own place
/// to the right and down. Switched on, it does so at its next step and then switches itself off.
class Table : public Component {
 public:
  COMPONENT(Table, gap, columns)
  glm::vec2 gap{0};  // between columns and between rows
  int columns = 1;

  void Arrange();  // now
  Event<> arranged;

  void Step() override;
};

}  // namespace play
