#include "engine/widgets/lists/grid.h"

#include "engine/core/fields.h"
#include "engine/widgets/lists/scroll_view.h"

namespace play {

void Grid::Arrange() {
  int number = 0;
  for (Object* child : object().children()) {
    if (!child->active()) continue;
    const glm::vec2 position(columns > 0 ? number % columns : number, columns > 0 ? -(number / columns) : 0);
    child->SetLocalPosition({position * cell, child->localPosition().z});
    ++number;
  }
  if (ScrollView* view = GetAbove<ScrollView>(true)) view->BoundsChanged();
  arranged();
}

void Grid::Step() {
  SetEnabled(false);
  Arrange();
}

DEFINE(Grid)

}  // namespace play
