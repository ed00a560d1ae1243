/*
 * A small pool of cells shows a long column. InitRows sets the number of rows and empties the
 * pool, TakeCell fills its slots, and ResetCell shows the first rows, so they are called in this
 * order. From then on, MoveRelative works out the first row from the distance scrolled, and moves
 * and refills the cells only when that row has changed.
 */
#include "game/ui/widgets/lists/scroll_view_recycle.h"

#include <algorithm>

#include "engine/core/fields.h"

namespace play {

int ScrollViewRecycleBase::InitRows(int rowCount) {
  rowCount_ = rowCount;
  firstShownRow_ = 0;  // the new cells begin at the first row
  InvalidateBounds();
  const int poolSize = std::min(rowCount, topCount + elseCount);
  cellObjects_.assign(static_cast<std::size_t>(poolSize), {});
  return poolSize;
}

bool ScrollViewRecycleBase::TakeCell(Object& cell, int cellIndex) {
  if (cellIndex < 0 || cellIndex >= std::ssize(cellObjects_)) return false;
  cellObjects_[static_cast<std::size_t>(cellIndex)] = &cell;
  cell.SetLocalPosition(PositionOf(cellIndex));
  return true;
}

void ScrollViewRecycleBase::ResetCell() {
  for (int i = 0; i < std::ssize(cellObjects_); ++i) ShowRow(i, i);
}

void ScrollViewRecycleBase::Started() {
  ScrollView::Started();
  originPos_ = object().localPosition();
}

void ScrollViewRecycleBase::MoveRelative(const glm::vec2& offset) {
  ScrollView::MoveRelative(offset);
  // Without the starting position, the distance scrolled is unknown.
  if (!originPos_) return;
  const int first = FirstRow();
  if (first == firstShownRow_) return;
  firstShownRow_ = first;

  const int maxPoolSize = topCount + elseCount;
  // Cells without a row wait below the list. With 20 rows, a pool of 8 and first row 15, the cells
  // for rows 20 to 22 go to the position of row 20.
  const glm::vec3 parking = PositionOf(std::max(rowCount_, maxPoolSize));
  for (int row = first; row < first + maxPoolSize; ++row) {
    // Consecutive rows never share a slot within one pass. In a pool of 8, row 8 takes over the
    // slot of row 0.
    const int slot = row % maxPoolSize;
    Object* cell = slot < std::ssize(cellObjects_) ? cellObjects_[static_cast<std::size_t>(slot)].get() : nullptr;
    if (!cell) continue;
    cell->SetLocalPosition(row < rowCount_ ? PositionOf(row) : parking);
    if (row < rowCount_) ShowRow(slot, row);
  }
}

int ScrollViewRecycleBase::FirstRow() const {
  const int scrolled = static_cast<int>(object().localPosition().y - originPos_->y);
  const int topBand = topCount * topCellHeight;
  if (scrolled <= 0) return 0;
  // If the band is empty, this line is not reached with a positive distance, so a topCellHeight of
  // 0 does not divide.
  if (scrolled <= topBand) return scrolled / topCellHeight;
  return topCount + (scrolled - topBand) / std::max(cellHeight, 1);
}

glm::vec3 ScrollViewRecycleBase::PositionOf(int row) const {
  // With 3 top rows of 120 and others of 100, row 4 has 460 units above it, and its centre is at y
  // = -510.
  const int above = std::min(row, topCount) * topCellHeight + std::max(row - topCount, 0) * cellHeight;
  const int height = row < topCount ? topCellHeight : cellHeight;
  return {0, -(static_cast<float>(above) + static_cast<float>(height) / 2), 0};
}

const Rectangle& ScrollViewRecycleBase::bounds() {
  constexpr float width = 100;
  if (boundsKnown_) return bounds_;
  boundsKnown_ = true;
  if (rowCount_ == 0) return bounds_ = {};
  const glm::vec2 half = glm::vec2(width, cellHeight) / 2.0f;
  return bounds_ = {glm::vec2(PositionOf(rowCount_ - 1)) - half, glm::vec2(PositionOf(0)) + half};
}

DEFINE(ScrollViewRecycleBase)

}  // namespace play
