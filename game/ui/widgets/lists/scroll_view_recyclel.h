#pragma once

#include <vector>

#include "engine/core/event.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/lists/scroll_view.h"
#include "game/ui/widgets/lists/rank_cell.h"

namespace play {

/// A rank list whose rows have types, each with its own size and its own pool of cells, which are children of the view.
/// The last cell of a pool never leaves the row it was added with. So a pool needs as many cells as rows of its type
/// can be in view, and two more: that one, and one for the row before the view.
///
///   view->OnRefreshUI.Add(this, &Ranking::FillCell);  // once
///   view->InitOriginPos(top);
///
///   view->Reset();                                    // for each fill
///   for (int i = 0; i < 100; ++i) view->AddItem(runRow, i < 10 ? FilledCell(i) : nullptr);
///   view->MoveRelative({0, 1});                       // brings the cells to where the list stands
class ScrollViewRecyclel : public ScrollView {
 public:
  COMPONENT(ScrollViewRecyclel, itemSizes)
  std::vector<float> itemSizes;  // of a row along the list, by its type

  /// Fills a cell: the row's type, its number among the rows of that type, and the cell.
  Event<int, int, RankCell&> OnRefreshUI;

  void InitOriginPos(const glm::vec3& position) { originPos_ = position; }  // the view's own at the top of the list
  void Reset();                                                             // forgets rows and cells, destroys none
  void AddItem(int type, RankCell* item = nullptr);  // appends a row; a cell must show that row already
  void InitCell(int type, RankCell& cell, int row);  // takes the cell into its type's pool and places it
  virtual void PlaceItem(RankCell& item, int row);
  int totalItemCount() const;  // cells of all types

  void MoveRelative(const glm::vec2& way) override;
  const Rectangle& bounds() override;

 private:
  struct Row {
    int type;
    int number;        // among the rows of its type
    float start, end;  // from the top of the list
  };
  int FirstRow() const;
  glm::vec3 Onward() const;  // the direction from one row to the next

  std::vector<Row> rows_;
  std::vector<std::vector<Ref<RankCell>>> pools_;  // by type
  glm::vec3 originPos_{0};
  int lastIndex_ = 0;  // the first row that has a cell
};

}  // namespace play
