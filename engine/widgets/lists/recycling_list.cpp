#include "engine/widgets/lists/recycling_list.h"

#include <climits>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/widgets/lists/scroll_view.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/widget_bounds.h"

namespace play {

namespace {

constexpr int hidden = INT_MIN;

}  // namespace

Rectangle RecyclingList::FullRectangle() const {
  if (highest < lowest) return {};
  Rectangle row;  // all rows have the same size, so hidden ones count, too
  for (const Object* child : object().children()) row.Grow(WidgetBounds(*child));
  return {row.low + glm::vec2(0, static_cast<float>(lowest) * rowPitch),
          row.high + glm::vec2(0, static_cast<float>(highest) * rowPitch)};
}

void RecyclingList::Reset() {
  if (ScrollView* view = GetAbove<ScrollView>(true)) view->ResetPosition();
  Refill();
}

void RecyclingList::Refill() {
  rows_.clear();
  AssignRows(MiddleOfView());
}

void RecyclingList::Started() {
  if (rows_.empty()) Reset();
}

void RecyclingList::LateStep() {
  if (lowest != lastLowest_ || highest != lastHighest_)
    if (ScrollView* view = GetAbove<ScrollView>(true)) view->InvalidateBounds();
  AssignRows(MiddleOfView());
}

float RecyclingList::MiddleOfView() const {
  const Panel* panel = Panel::Of(object());
  return panel ? object().ToLocal(panel->object().ToWorld({panel->View().center(), 0})).y : 0;
}

/// With n children, each child can show every n-th row. It shows the one that is nearest to the middle of the view.
void RecyclingList::AssignRows(float middle) {
  lastLowest_ = lowest;
  lastHighest_ = highest;
  const int count = static_cast<int>(object().children().size());
  rows_.resize(static_cast<std::size_t>(count), hidden);
  const float middleRow = rowPitch != 0 ? middle / rowPitch : 0;
  for (int i = 0; i < count && i < static_cast<int>(object().children().size()); ++i) {
    int row =
        count * static_cast<int>(std::lround((middleRow + static_cast<float>(i)) / static_cast<float>(count))) - i;
    // Near an end of the list, that row may not exist. The child then shows the nearest one that does.
    while (row < lowest) row += count;
    while (row > highest) row -= count;
    if (row < lowest) row = hidden;

    Object& child = *object().children()[static_cast<std::size_t>(i)];
    int& shown = rows_[static_cast<std::size_t>(i)];
    if (row == shown && child.active() == (row != hidden)) continue;
    shown = row;
    if (row != hidden)
      child.SetLocalPosition({child.localPosition().x, static_cast<float>(row) * rowPitch, child.localPosition().z});
    child.SetActive(row != hidden);
    if (row != hidden) fill(child, i, row);
  }
}

DEFINE(RecyclingList)

}  // namespace play
