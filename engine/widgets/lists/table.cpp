/*
 * Measures the active children, finds the widest cell of each column, and then goes down row by
 * row, placing each child by its scaled bounds. Step does this once for an enabled table.
 * Afterwards, a scroll view above has to measure its list again.
 */
#include "engine/widgets/lists/table.h"

#include <algorithm>
#include <vector>

#include "engine/core/fields.h"
#include "engine/widgets/lists/scroll_view.h"
#include "engine/widgets/widget_bounds.h"

namespace play {

void Table::Arrange() {
  struct Cell {
    Object* object;
    Rectangle needed;  // relative to the object's position
  };
  std::vector<Cell> cells;
  for (Object* child : object().children())
    if (child->active()) {
      const glm::vec2 scale(child->localScale());
      const Rectangle bounds = WidgetBounds(*child);
      // A negative scale swaps low and high, so min and max restore their order.
      cells.push_back(
          {child,
           {glm::min(bounds.low * scale, bounds.high * scale), glm::max(bounds.low * scale, bounds.high * scale)}});
    }

  const std::size_t columnCount = static_cast<std::size_t>(std::max(columns, 1));
  std::vector<float> widths(columnCount, 0.0f);
  for (std::size_t i = 0; i < cells.size(); ++i)
    widths[i % columnCount] = std::max(widths[i % columnCount], cells[i].needed.size().x);

  glm::vec2 corner(0);  // top left of the next cell
  for (std::size_t begin = 0; begin < cells.size(); begin += columnCount) {
    const std::size_t end = std::min(begin + columnCount, cells.size());
    float height = 0;
    for (std::size_t i = begin; i < end; ++i) height = std::max(height, cells[i].needed.size().y);
    corner.x = 0;
    for (std::size_t i = begin; i < end; ++i) {
      const Rectangle& needed = cells[i].needed;
      // Cells are aligned left and centred in height: bounds from y = -10 to 30 in a row 60 high
      // that starts at 0 give 0 - 30 - 10 = -40, so the content spans -50 to -10.
      const glm::vec2 position{corner.x - needed.low.x, corner.y - height / 2 - needed.center().y};
      cells[i].object->SetLocalPosition({position, cells[i].object->localPosition().z});
      corner.x += widths[i - begin] + gap.x;
    }
    corner.y -= height + gap.y;
  }
  if (ScrollView* view = GetAbove<ScrollView>(true)) view->InvalidateBounds();
  arranged();
}

void Table::Step() {
  // Comes first, so that a listener of `arranged` can enable the table again.
  SetEnabled(false);
  Arrange();
}

DEFINE(Table)

}  // namespace play
