/*
 * Runs two list views that show many rows on a few cells, and compares where the cells stand and
 * what they show with the places and values expected. Both fixtures build on Recycled, which puts
 * one view under a screen root and reads its cells back as a map from distance to value. A test
 * fills the list through its fixture's Fill, then scrolls with MoveRelative, where a positive y
 * goes on towards the end of a vertical list.
 */
#include <gtest/gtest.h>

#include <map>

#include "engine/core/fields.h"
#include "engine/widgets/panel.h"
#include "game/ui/widgets/lists/scroll_view_recycle.h"
#include "game/ui/widgets/lists/scroll_view_recyclel.h"
#include "tests/engine/widgets/screens.h"

namespace play {

// Keeps the value it was last given. Rows count from 0, so -1 marks a cell that was never filled.
class NumberCell : public RankCell {
 public:
  COMPONENT(NumberCell)
  int shown = -1;
};
DEFINE(NumberCell)

class NumberView : public ScrollViewRecycle<NumberCell, int> {
 public:
  COMPONENT(NumberView)
  void RefreshUI(int cellIndex, const int& value) override { cells_[cellIndex]->shown = value; }
};
DEFINE(NumberView)

namespace {

using Shown = std::map<float, int>;  // what each cell shows, by its distance from the top

/// A view 400 high, with its origin at the upper edge.
template <class View> struct Recycled : testing::Test {
  // The members are made in this order: the object needs the root in `screens`, and the panel has
  // its clip before the view is added beside it.
  Screens screens;
  Object& object = MakeObject("view", &screens.root);
  Panel& panel = object.Add<Panel>([](Panel& made) { made.clip = {0, -200, 540, 400}; });
  View& view = object.Add<View>();

  NumberCell& MakeCell() { return MakeObject("cell", &object).template Add<NumberCell>(); }
  // Two cells at the same distance leave one entry, so a row covered by another is missing from
  // the result.
  Shown Cells(float from = 0, float to = 1e6) const {
    Shown shown;
    for (const Object* cell : object.children())
      if (const float down = -cell->localPosition().y; down >= from && down <= to)
        shown[down] = cell->Get<NumberCell>()->shown;
    return shown;
  }
};

/// A list on seven cells: two rows 120 high, and below them rows 100 high. Row r has the value r.
struct TwoBands : Recycled<NumberView> {
  // Init tells how many cells to make: seven for ten rows, but three for three. The rows get their
  // values before ResetCell.
  int Fill(int rows) {
    view.topCount = 2, view.topCellHeight = 120, view.elseCount = 5, view.cellHeight = 100;
    const int cells = view.Init(rows);
    for (int i = 0; i < cells; ++i) view.InitCell(MakeCell(), i);
    for (int row = 0; row < rows; ++row) view.orders[row] = row;
    view.ResetCell();
    screens.stage.Frames(1);
    return cells;
  }
};

// Ten rows end at 2 * 120 + 8 * 100 = 1040. After 130 + 420 = 550, row 5 is the first in view, so
// rows 5 to 9 take five cells and two are left over. Child 3 then waits at 1090, where a row 10
// would be.
TEST_F(TwoBands, CellsFollowTheViewAndParkBeyondTheEnd) {
  object.SetLocalPosition({0, 500, 0});
  EXPECT_EQ(Fill(10), 7);
  const Shown top{{60, 0}, {180, 1}, {290, 2}, {390, 3}, {490, 4}, {590, 5}, {690, 6}};
  EXPECT_EQ(Cells(), top);
  EXPECT_EQ(view.bounds(), (Rectangle{{-50, -1040}, {50, -10}}));
  view.MoveRelative({0, 130});
  EXPECT_EQ(Cells(0, 200), (Shown{{180, 1}}));
  view.MoveRelative({0, 420});
  EXPECT_EQ(Cells(0, 1000), (Shown{{590, 5}, {690, 6}, {790, 7}, {890, 8}, {990, 9}}));
  EXPECT_EQ(object.children()[3]->localPosition().y, -1090);
  view.MoveRelative({0, -600});
  EXPECT_EQ(Cells(), top);
}

// The first two rows end at 240, so after a move of 250 only row 2, with its middle at 290, is
// still in its place.
TEST_F(TwoBands, AListShorterThanThePoolHasOnlyItsOwnCells) {
  view.MoveRelative({0, 300});  // before the view has a list
  view.MoveRelative({0, -300});
  EXPECT_EQ(Fill(3), 3);
  view.MoveRelative({0, 250});
  EXPECT_EQ(Cells(0, 700), (Shown{{290, 2}}));
  view.MoveRelative({0, -250});
  EXPECT_EQ(Cells(), (Shown{{60, 0}, {180, 1}, {290, 2}}));
}

/// A header 100 high before every ten rows, which are 80 high. A header shows 1000 plus its number, a row its number.
struct RowTypes : Recycled<ScrollViewRecyclel> {
  Shown all;
  int fills = 0;

  RowTypes() {
    view.itemSizes = {100, 80};
    view.OnRefreshUI.Add(&view, [this](int type, int number, RankCell& cell) {
      cell.Get<NumberCell>()->shown = type == 0 ? 1000 + number : number;
      ++fills;
    });
  }
  // Only the first eight rows and the first three headers bring a cell, and the others pass null.
  // `all` notes the middle of each: header 0 at 50, row 0 at 140, header 1 at 950.
  void Fill(int rows) {
    float length = 0;
    const auto add = [&](int type, int value, bool withCell) {
      NumberCell* cell = withCell ? &MakeCell() : nullptr;
      if (cell) cell->shown = value;
      view.AddItem(type, cell);
      all[length + view.itemSizes[type] / 2] = value;
      length += view.itemSizes[type];
    };
    for (int row = 0; row < rows; ++row) {
      if (row % 10 == 0) add(0, 1000 + row / 10, row < 30);
      add(1, row, row < 8);
    }
  }
};

TEST_F(RowTypes, AListFilledBeforeItsFirstFrameShowsEveryRowInView) {
  Fill(100);
  screens.stage.Frames(1);
  EXPECT_EQ(view.totalItemCount(), 11);
  // 200 steps of 43 make 8600, which puts the lower edge of the view at 9000, the end of the list.
  // The second round goes back to the start.
  for (const float step : {43.0f, -43.0f})
    for (int i = 0; i < 200; ++i) {
      view.MoveRelative({0, step});
      // The range is 40 wider than the view at each end, half the height of a row, so rows cut by
      // an edge count too.
      const float from = object.localPosition().y - 40, to = from + 480;
      ASSERT_EQ(Cells(from, to), Shown(all.lower_bound(from), all.upper_bound(to))) << "from " << from;
    }
}

TEST_F(RowTypes, RefillsOnlyWhenTheFirstRowChangesAndNeverTheLastCellOfAPool) {
  Fill(100);
  view.MoveRelative({0, 100});
  EXPECT_EQ(fills, 0);
  view.MoveRelative({0, 2000});
  EXPECT_EQ(fills, 7 + 1);
  // Child 0 is a header, so child 8 is the last of the eight row cells, and it still shows its
  // first value.
  EXPECT_EQ(object.children()[8]->Get<NumberCell>()->shown, 7);
  view.MoveRelative({0, 1});
  EXPECT_EQ(fills, 8);
  view.MoveRelative({0, 50000});
  EXPECT_EQ(Cells(8900), (Shown{{8960, 99}}));
}

TEST_F(RowTypes, ItsBoundsAreThoseOfAllRowsSinceTheLastReset) {
  Fill(50);
  // Asking here would bring out bounds that outlive the Reset.
  view.bounds();
  view.Reset();
  Fill(2);
  EXPECT_EQ(view.bounds(), Rectangle::Around({0, -130}, {540, 260}));
  EXPECT_EQ(view.totalItemCount(), 3);
}

TEST_F(RowTypes, AHorizontalListRunsToTheRight) {
  view.movement = Movement::Horizontal;
  Fill(100);
  // The header takes 100, so row 0 has its middle at 140, and row 3 at 100 + 3 * 80 + 40 = 380.
  EXPECT_EQ(object.children()[1]->localPosition(), glm::vec3(140, 0, 0));
  view.MoveRelative({-500, 0});
  EXPECT_EQ(object.children()[1]->localPosition(), glm::vec3(380, 0, 0));
  EXPECT_EQ(object.children()[1]->Get<NumberCell>()->shown, 3);
}

}  // namespace
}  // namespace play
