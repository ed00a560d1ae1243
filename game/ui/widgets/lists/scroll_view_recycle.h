#pragma once

#include <vector>

#include "engine/core/object.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/lists/scroll_view.h"

namespace play {

/// What ScrollViewRecycle does whatever its cells and values are: one column of `topCount` rows of one height above any
/// number of another, shown by a pool of cells in rotation. Row r has the cell r mod (topCount + elseCount).
class ScrollViewRecycleBase : public ScrollView {
 public:
  COMPONENT(ScrollViewRecycleBase, topCount, topCellHeight, elseCount, cellHeight)
  int topCount = 0;
  int topCellHeight = 0;
  int elseCount = 0;  // cells beyond topCount
  int cellHeight = 100;

  void ResetCell();  // fills the cells with the first rows

  void MoveRelative(const glm::vec2& way) override;
  const Rectangle& bounds() override;  // from half a cellHeight above the first row's middle to half below the last's
  void Started() override;

 protected:
  int InitRows(int rowCount);  // returns the size of the pool
  bool TakeCell(Object& cell, int cellIndex);
  virtual void ShowRow(int cellIndex, int row) = 0;

  std::vector<Ref<Object>> cells_;

 private:
  glm::vec3 PositionOf(int row) const;
  int FirstRow() const;

  int currentCellCount_ = 0;            // rows
  std::optional<glm::vec3> originPos_;  // at the top of the list; known from the first frame on
  int lastIndex_ = 0;                   // the first row that has a cell
};

/// A long list of values V on a few cells T, for lists with a band of other rows at the top; where all rows are alike,
/// the kit's List does more with less. A derived class says in RefreshUI how a cell shows a value. Its owner calls:
///
///   const int cells = view->Init(runs.size());
///   for (int i = 0; i < cells; ++i) view->InitCell(Copy(*pattern, &view->object()), i);
///   view->orders = runs;
///   view->ResetCell();
template <class T, class V> class ScrollViewRecycle : public ScrollViewRecycleBase {
 public:
  std::vector<V> orders;  // one value for each row

  /// Starts a list of that many rows, and returns how many cells it needs.
  int Init(int cellCount) {
    orders.assign(static_cast<std::size_t>(cellCount), V{});
    const int poolSize = InitRows(cellCount);
    monos_.assign(static_cast<std::size_t>(poolSize), {});
    return poolSize;
  }
  /// Takes a child of the view into the pool and moves it to row i.
  void InitCell(T& cell, int i) {
    if (TakeCell(cell.object(), i)) monos_[static_cast<std::size_t>(i)] = &cell;
  }

 protected:
  virtual void RefreshUI(int /*cellIndex*/, const V& /*value*/) {}  // shows the value in monos_[cellIndex]

  std::vector<Ref<T>> monos_;

 private:
  void ShowRow(int cellIndex, int row) final { RefreshUI(cellIndex, orders.at(static_cast<std::size_t>(row))); }
};

}  // namespace play
