#pragma once

#include <vector>

#include "engine/core/event.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/lists/scroll_view.h"
#include "game/ui/widgets/lists/rank_cell.h"

namespace play {

/// A rank list with several types of rows. Each type has its own size and its own pool of cells, which are children of
/// the view. The last cell of a pool always stays in the row with which it was added. So a pool needs two cells more
/// than rows of its type fit into the view: this last cell, and one for the row before the view.
///
///   view->OnRefreshUI.Add(this, &Ranking::FillCell);  // once
///   view->InitOriginPos(top);
///
///   view->Reset();                                    // each time the list is filled
///   for (int i = 0; i < 100; ++i) view->AddItem(rankRow, i < 10 ? FilledCell(i) : nullptr);
///   view->MoveRelative({0, 1});                       // moves the cells to the rows in view
class ScrollViewRecyclel : public ScrollView {
 public:
  COMPONENT(ScrollViewRecyclel, itemSizes)
  std::vector<float> itemSizes;  // for each type, the size of a row along the list

  /// Raised to fill a cell. The arguments are the row's type, its number among the rows of this type, and the cell.
  Event<int, int, RankCell&> OnRefreshUI;

  void InitOriginPos(const glm::vec3& position) { originPos_ = position; }  // of the view, at the top of the list
  void Reset();                                                             // empties the list; the cells still exist
  void AddItem(int type, RankCell* item = nullptr);  // appends a row; `item` must already show this row
  void InitCell(int type, RankCell& cell, int row);  // adds the cell to the pool of its type, and positions it
  virtual void PlaceItem(RankCell& item, int row);
  int totalItemCount() const;  // the number of cells of all types

  void MoveRelative(const glm::vec2& offset) override;
  const Rectangle& bounds() override;

 private:
  struct Row {
    int type;
    int number;        // among the rows of its type
    float start, end;  // from the top of the list
  };
  int FirstRow() const;
  glm::vec3 ListDirection() const;  // the direction from one row to the next

  std::vector<Row> rows_;
  std::vector<std::vector<Ref<RankCell>>> pools_;  // by type
  glm::vec3 originPos_{0};
  int firstShownRow_ = 0;  // the first row that has a cell
};

}  // namespace play
