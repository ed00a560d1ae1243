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
  for (int slot = 0; slot < count && slot < static_cast<int>(object().children().size()); ++slot) {
    int index =
        count * static_cast<int>(std::lround((middleRow + static_cast<float>(slot)) / static_cast<float>(count))) -
        slot;
    // Near an end of the list, that row may not exist. The child then shows the nearest one that does.
    while (index < lowest) index += count;
    while (index > highest) index -= count;
    if (index < lowest) index = hidden;

    Object& row = *object().children()[static_cast<std::size_t>(slot)];
    int& shown = rows_[static_cast<std::size_t>(slot)];
    if (index == shown && row.active() == (index != hidden)) continue;
    shown = index;
    if (index != hidden)
      row.SetLocalPosition({row.localPosition().x, static_cast<float>(index) * rowPitch, row.localPosition().z});
    row.SetActive(index != hidden);
    if (index != hidden) fill(row, slot, index);
  }
}

DEFINE(RecyclingList)

}  // namespace play
