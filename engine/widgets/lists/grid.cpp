/*
 * Lays out active children by their index among the active ones, so inactive children leave no
 * gap.
 */
#include "engine/widgets/lists/grid.h"

#include "engine/core/fields.h"
#include "engine/widgets/lists/scroll_view.h"

namespace play {

void Grid::Arrange() {
  int index = 0;
  for (Object* child : object().children()) {
    if (!child->active()) continue;
    // Rows go downwards: with 3 columns, index 4 is at (1, -1).
    const glm::vec2 position(columns > 0 ? index % columns : index, columns > 0 ? -(index / columns) : 0);
    child->SetLocalPosition({position * cell, child->localPosition().z});
    ++index;
  }
  if (ScrollView* view = GetAbove<ScrollView>(true)) view->InvalidateBounds();
  arranged();
}

void Grid::Step() {
  SetEnabled(false);
  Arrange();
}

DEFINE(Grid)

}  // namespace play
