#pragma once

#include <vector>

#include "engine/core/object.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/lists/scroll_view.h"

namespace play {

/// The part of ScrollViewRecycle that doesn't depend on the types of its cells and values. The list is a column. First
/// come `topCount` rows of one height, then any number of rows of another height. A pool of cells shows the rows in
/// rotation: row r uses cell r mod (topCount + elseCount).
class ScrollViewRecycleBase : public ScrollView {
 public:
  COMPONENT(ScrollViewRecycleBase, topCount, topCellHeight, elseCount, cellHeight)
  int topCount = 0;
  int topCellHeight = 0;
  int elseCount = 0;  // the pool has topCount + elseCount cells
  int cellHeight = 100;

  void ResetCell();  // fills the cells with the first rows

  void MoveRelative(const glm::vec2& offset) override;
  const Rectangle& bounds() override;  // as if the first and the last row were both cellHeight high
  void Started() override;

 protected:
  int InitRows(int rowCount);  // returns the size of the pool
  bool TakeCell(Object& cell, int cellIndex);
  virtual void ShowRow(int cellIndex, int row) = 0;

  std::vector<Ref<Object>> cellObjects_;

 private:
  glm::vec3 PositionOf(int row) const;
  int FirstRow() const;

  int rowCount_ = 0;
  std::optional<glm::vec3> originPos_;  // the view's position at the top of the list; empty until Started
  int firstShownRow_ = 0;               // the first row that has a cell
};

/// Shows a long list of values V in a few cells T. Use it only if the first rows are higher or lower than the others;
/// if all have the same height, the kit's List is simpler and does more. A derived class overrides RefreshUI, which
/// shows a value in a cell. The owner of the list calls:
///
///   const int cells = view->Init(runs.size());
///   for (int i = 0; i < cells; ++i) view->InitCell(Copy(*pattern, &view->object()), i);
///   view->orders = runs;
///   view->ResetCell();
template <class T, class V> class ScrollViewRecycle : public ScrollViewRecycleBase {
 public:
  std::vector<V> orders;  // one value for each row

  /// Starts a list with this many rows, and returns how many cells it needs.
  int Init(int rowCount) {
    orders.assign(static_cast<std::size_t>(rowCount), V{});
    const int poolSize = InitRows(rowCount);
    cells_.assign(static_cast<std::size_t>(poolSize), {});
    return poolSize;
  }
  /// Takes a child of the view into the pool and moves it to row i.
  void InitCell(T& cell, int i) {
    if (TakeCell(cell.object(), i)) cells_[static_cast<std::size_t>(i)] = &cell;
  }

 protected:
  virtual void RefreshUI(int /*cellIndex*/, const V& /*value*/) {}  // shows the value in cells_[cellIndex]

  std::vector<Ref<T>> cells_;

 private:
  void ShowRow(int cellIndex, int row) final { RefreshUI(cellIndex, orders.at(static_cast<std::size_t>(row))); }
};

}  // namespace play
