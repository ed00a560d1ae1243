/*
 * AddItem appends a row right behind the previous one, and InitCell puts a cell into the pool of
 * the row's type. MoveRelative searches for the row before the view. When that row changes, it
 * deals the pooled cells to the rows from there on, and OnRefreshUI fills each of them. Reset must
 * come before a refill, since AddItem only appends.
 */
#include "game/ui/widgets/lists/scroll_view_recyclel.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/text.h"

namespace play {

// ---- filling

void ScrollViewRecyclel::Reset() {
  rows_.clear();
  pools_.clear();
  // MoveRelative does nothing while the first row is still 0, so the cells that are added must
  // already show their rows.
  firstShownRow_ = 0;
  InvalidateBounds();
}

void ScrollViewRecyclel::AddItem(int type, RankCell* item) {
  if (type < 0 || type >= std::ssize(itemSizes))
    throw std::runtime_error("rows of type " + ToString(type) +
                             " have no size: add it to ScrollViewRecyclel.itemSizes");
  // Counts from 0 within the type: rows of types 0, 1, 1 get the numbers 0, 0, 1.
  const int number = static_cast<int>(std::ranges::count(rows_, type, &Row::type));
  const float start = rows_.empty() ? 0 : rows_.back().end;
  rows_.push_back({type, number, start, start + itemSizes[static_cast<std::size_t>(type)]});
  // InitCell looks up the pool with at(), which throws if the pools have not been sized here
  // first.
  pools_.resize(itemSizes.size());
  InvalidateBounds();
  if (item) InitCell(type, *item, static_cast<int>(rows_.size()) - 1);
}

void ScrollViewRecyclel::InitCell(int type, RankCell& cell, int row) {
  pools_.at(static_cast<std::size_t>(type)).emplace_back(&cell);
  PlaceItem(cell, row);
}

void ScrollViewRecyclel::PlaceItem(RankCell& item, int row) {
  const Row& target = rows_.at(static_cast<std::size_t>(row));
  item.object().SetLocalPosition(ListDirection() * ((target.start + target.end) / 2));
}

int ScrollViewRecyclel::totalItemCount() const {
  std::size_t count = 0;
  for (const auto& pool : pools_) count += pool.size();
  return static_cast<int>(count);
}

// ---- scrolling

void ScrollViewRecyclel::MoveRelative(const glm::vec2& offset) {
  ScrollView::MoveRelative(offset);
  const int first = FirstRow();
  if (first == firstShownRow_) return;
  firstShownRow_ = first;

  std::vector<std::size_t> used(pools_.size());
  const int end = first + totalItemCount();
  for (int index = first; index < end && index < std::ssize(rows_); ++index) {
    // A copy stays valid even if a handler of OnRefreshUI adds rows and the vector reallocates.
    const Row row = rows_[static_cast<std::size_t>(index)];
    const auto type = static_cast<std::size_t>(row.type);
    // Holds back the last cell: a pool of 5 deals out 4, and a pool of 1 none. Adding 1 on the
    // left, instead of subtracting it from an unsigned size, also keeps an empty pool from
    // wrapping around.
    if (used[type] + 1 >= pools_[type].size()) continue;
    RankCell* cell = pools_[type][used[type]++].get();
    if (!cell) continue;
    PlaceItem(*cell, index);
    OnRefreshUI(row.type, row.number, *cell);
  }
}

/// The row before the first one in view, or the last row if the view is beyond the end of the list.
int ScrollViewRecyclel::FirstRow() const {
  // The view moves against the list's direction, so this is positive after scrolling forward,
  // whether the list is vertical or horizontal.
  const float scrolled = std::trunc(glm::dot(originPos_ - object().localPosition(), ListDirection()));
  // Finds the first row that ends at or after this distance. With rows of 100 and a distance of
  // 250 that is row 2, so the result is row 1. An empty list gives 0.
  const auto inView = std::ranges::lower_bound(rows_, scrolled, {}, &Row::end);
  return std::max(static_cast<int>(inView - rows_.begin()) - 1, 0);
}

glm::vec3 ScrollViewRecyclel::ListDirection() const {
  return movement == Movement::Horizontal ? glm::vec3(1, 0, 0) : glm::vec3(0, -1, 0);
}

const Rectangle& ScrollViewRecyclel::bounds() {
  constexpr float breadth = 540;
  if (rows_.empty()) return ScrollView::bounds();
  const float length = rows_.back().end;
  const glm::vec2 size = movement == Movement::Horizontal ? glm::vec2(length, breadth) : glm::vec2(breadth, length);
  return bounds_ = Rectangle::Around(ListDirection() * (length / 2), size);
}

DEFINE(ScrollViewRecyclel)

}  // namespace play
