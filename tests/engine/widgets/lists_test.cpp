/*
 * Checks scrolling lists and arranged children by sending simulated touches and wheel turns and
 * then reading positions. The base fixture builds a clipped view, fills it with rows and turns a
 * drag into touches that take one frame each, so speeds and distances can be worked out exactly. A
 * second fixture builds on it and puts a recycler between the list and its rows, noting which row
 * of the list each child shows. The tests of grids and tables need no view and compare the
 * children's positions as one string.
 */
#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/lists/grid.h"
#include "engine/widgets/lists/recycling_list.h"
#include "engine/widgets/lists/scroll_view.h"
#include "engine/widgets/lists/table.h"
#include "engine/widgets/panel.h"
#include "tests/engine/widgets/screens.h"

namespace play {
namespace {

/// A list in a view of 400 × 500. Its rows are 100 high, and the first one begins at the view's upper edge.
struct Scroll : testing::Test {
  Screens screens;
  // Has to stand after screens, because members are initialized in this order and the list is
  // built below screens.root.
  ScrollView& list = MakeList(Movement::Vertical, screens.root, {400, 500});

  ScrollView& MakeList(Movement movement, Object& parent, glm::vec2 view) {
    Object& object = MakeObject("list", &parent);
    object.Add<Panel>([&](Panel& panel) { panel.clip = {0, 0, view}; });
    return object.Add<ScrollView>([&](ScrollView& made) { made.movement = movement; });
  }
  // Row i has its middle at -100 * i. The frame at the end lets the list take in its rows before a
  // test reads y().
  void AddRows(int count) {
    for (int i = 0; i < count; ++i) screens.Put("row" + std::to_string(i), {0, -100 * i}, {400, 100}, &list.object());
    screens.stage.Frames(1);
  }
  float y() const { return list.object().localPosition().y; }
  // Each move takes one frame, so step is also the finger's speed per frame. The finger lifts
  // where the last move left it, which adds no distance.
  void Drag(glm::vec2 from, glm::vec2 step, int steps) {
    screens.Down(from);
    for (int i = 1; i <= steps; ++i) screens.Move(from + step * static_cast<float>(i));
    screens.Up(from + step * static_cast<float>(steps));
  }
  // The finger stays down while the time passes, so the speed of its earlier moves can fade before
  // it lifts.
  void Rest(glm::vec2 position) {
    screens.Move(position);
    screens.stage.Seconds(0.3);
  }
};

TEST_F(Scroll, MovesTheListAgainstItsClip) {
  AddRows(20);
  // The view's upper edge is at 250 and the first row is 100 high, so its middle has to be at 200.
  EXPECT_EQ(y(), 200) << "it begins with its first row at the upper edge";
  EXPECT_EQ(list.bounds(), (Rectangle{{-200, -1950}, {200, 50}}));
  const Rectangle view = list.panel().View();
  const glm::vec3 corner = list.panel().Corners()[0];
  list.MoveRelative({0, 130});
  EXPECT_EQ(y(), 330);
  // The clip is measured in the list's own space. When the list rises by 130, the clip has to sink
  // by 130, or the view would travel with the rows.
  EXPECT_EQ(list.panel().View().low.y, view.low.y - 130);
  EXPECT_NEAR(list.panel().Corners()[0].y, corner.y, 1e-6) << "the view stands still";
  list.ResetPosition();
  EXPECT_EQ(y(), 200);
}

TEST_F(Scroll, FollowsTheFingerAndGlidesOn) {
  AddRows(50);
  screens.Down({0, -100});
  for (int i = 1; i <= 12; ++i) screens.Move({0, -100 + 20 * i});
  // The first move of 20 stays within the drag threshold and is lost. The second crosses it and
  // counts in full, which leaves 11 of the 12 moves.
  EXPECT_NEAR(y(), 200 + 20 * 11, 0.1) << "after the threshold, unit for unit";
  const float released = y();
  screens.Up({0, 140});
  screens.stage.Seconds(2);
  // A momentum carries the list 3.5 times its own amount, here 40 * 3.5 = 140 units.
  EXPECT_NEAR(y() - released, 40 * 35 * 0.1, 0.1) << "20 units a frame are 40 in 1/30 s";

  Drag({0, -100}, {0, 20}, 12);
  screens.stage.Frames(2);
  screens.Down({0, 0});
  const float held = y();
  screens.stage.Frames(5);
  EXPECT_EQ(y(), held) << "a finger stops it";
  screens.Up({0, 0});
  screens.stage.Frames(5);
  EXPECT_EQ(y(), held);

  screens.Down({0, -100});
  for (int i = 1; i <= 6; ++i) screens.Move({0, -100 + 20 * i});
  Rest({0, 40});
  const float rested = y();
  screens.Up({0, 40});
  screens.stage.Seconds(0.5);
  EXPECT_NEAR(y(), rested, 0.1) << "a finger that rested throws nothing";
}

TEST_F(Scroll, GlidesExactlyAsFarAsItsMomentumSays) {
  AddRows(50);
  // Game time stands still here, yet the list has to glide, so its motion must not depend on the
  // time scale.
  clock.timeScale = 0;
  list.momentum = {0, 30};
  screens.stage.Seconds(0.1);
  // In all, 30 * 3.5 = 105 units are due. What is left shrinks by exp(-9 * t), so after 0.1 s
  // about 62 of them are done.
  EXPECT_NEAR(y(), 200 + 105 * (1 - std::exp(-0.9)), 0.01);
  // Disabling interrupts the glide but keeps the rest of the momentum, so the list still ends at
  // 305 once it is enabled again.
  list.SetEnabled(false);
  const float stopped = y();
  screens.stage.Seconds(0.1);
  EXPECT_EQ(y(), stopped);
  list.SetEnabled(true);
  screens.stage.Seconds(2);
  EXPECT_NEAR(y(), 305, 0.01);
  EXPECT_EQ(list.momentum, glm::vec2(0));
}

TEST_F(Scroll, SpringsBackFromBeyondItsEnds) {
  AddRows(20);
  screens.Down({0, 100});
  for (int i = 1; i <= 10; ++i) screens.Move({0, 100 - 20 * i});
  // Of the ten moves, the first is lost to the threshold, the second counts in full because the
  // list is still at its end, and the other eight count half: 20 + 8 * 10 = 100.
  EXPECT_NEAR(y(), 200 - 20 - 10 * 8, 0.1) << "at half speed once it is beyond";
  screens.Up({0, -100});
  screens.stage.Seconds(1.5);
  EXPECT_NEAR(y(), 200, 0.01);

  // This momentum would carry the list 7000 units. The content is 2000 high and the view 500, so
  // the list may rise by 1500 and has to rest at 1700.
  list.momentum = {0, 2000};
  screens.stage.Seconds(3);
  EXPECT_NEAR(y(), 200 + 2000 - 500, 0.01) << "the last row at the lower edge";
  screens.stage.Seconds(1);
}

// Three rows fill 300 of the 500 units, so there is nowhere to scroll to.
TEST_F(Scroll, AShortListStaysAtItsStart) {
  AddRows(3);
  Drag({0, 0}, {0, 20}, 10);
  EXPECT_EQ(y(), 200);
  screens.stage.Seconds(0.5);
  EXPECT_EQ(y(), 200);
}

TEST_F(Scroll, IsTiedToItsBar) {
  Object& object = MakeObject("bar", &screens.root);
  Bar& bar = object.Add<Bar>();
  ScrollView& tied = MakeList(Movement::Vertical, screens.root, {400, 500});
  // The original stays inactive, so that the copy alone is driven by the bar.
  tied.object().SetActive(false);
  tied.bar = &bar;
  for (int i = 0; i < 15; ++i) screens.Put("row", {0, -100 * i}, {400, 100}, &tied.object());
  ScrollView& copy = Copy(tied, &screens.root);  // the copy has the bar from the start
  copy.object().SetActive(true);
  screens.stage.Frames(1);
  const auto position = [&] { return copy.object().localPosition().y; };
  EXPECT_EQ(position(), 200);
  // The rows are 1500 high and the view shows 500, so the bar's 0 to 1 covers 1000 units: 0.5
  // gives 200 + 500 = 700.
  bar.SetValue(1);
  EXPECT_NEAR(position(), 1200, 0.01) << "inside the call";
  bar.SetValue(0.5f);
  EXPECT_NEAR(position(), 700, 0.01);
  copy.MoveRelative({0, 250});
  copy.UpdateBar();
  EXPECT_NEAR(bar.value, 0.75, 1e-4);
  EXPECT_NEAR(position(), 950, 0.01);
  bar.value = 0;
  screens.stage.Frames(1);
  EXPECT_NEAR(position(), 200, 0.01);
}

TEST_F(Scroll, SpringsToAPosition) {
  AddRows(20);
  int arrivals = 0;
  list.SpringTo({0, 400}, 8, [&] { ++arrivals; });
  screens.stage.Seconds(0.1);
  // Strength 8 leaves exp(-8 * t) of the way after t seconds. Of 200 units about 90 are left after
  // 0.1 s, so the list is near 310.
  EXPECT_NEAR(y(), 400 - 200 * std::exp(-0.8), 0.1);
  screens.stage.Seconds(2);
  EXPECT_EQ(y(), 400);
  EXPECT_EQ(arrivals, 1);
  list.SpringTo({0, 400}, 8, [&] { ++arrivals; });
  // The callback waits for a frame even if there is no way to go, so it doesn't run inside the
  // caller's own call.
  EXPECT_EQ(arrivals, 1);
  screens.stage.Frames(1);
  EXPECT_EQ(arrivals, 2) << "even when the list is already there";
  list.SpringTo({0, 0}, 8, [&] { ++arrivals; });
  list.StopSpring();
  screens.stage.Seconds(1);
  EXPECT_EQ(y(), 400);
  EXPECT_EQ(arrivals, 2);
}

TEST_F(Scroll, ADragOnARowMovesTheListAndReachesTheRow) {
  AddRows(20);
  Object& row = *list.object().Child("row1");
  int clicks = 0, drags = 0, began = 0, finished = 0;
  row.Get<TouchArea>()->clicked.Add(&row, std::function<void(Object&)>([&](Object&) { ++clicks; }));
  row.Get<TouchArea>()->dragged.Add(&row,
                                    std::function<void(Object&, glm::vec2)>([&](Object&, glm::vec2) { ++drags; }));
  list.dragStarted.Add(&list, std::function<void()>([&] { ++began; }));
  list.dragFinished.Add(&list, std::function<void()>([&] { ++finished; }));
  Drag({0, 100}, {0, 20}, 5);
  EXPECT_GT(y(), 200);
  EXPECT_EQ(clicks, 0);
  // The first of the five moves stays within the threshold, so the row hears of four.
  EXPECT_EQ(drags, 4);
  EXPECT_EQ(began, 1);
  EXPECT_EQ(finished, 1);

  list.ResetPosition();
  screens.Down({0, 100});
  screens.Move({0, 140});
  // The drag must outlive the object under the finger. Both moves of 40 count, the first because
  // it crosses the threshold in one step: 200 + 80 = 280.
  Destroy(&row);
  screens.Move({0, 180});
  EXPECT_NEAR(y(), 280, 0.1) << "even when the row is gone";
  screens.Up({0, 180});
  EXPECT_EQ(finished, 2);
}

TEST_F(Scroll, ADragInAGapMovesTheList) {
  AddRows(20);
  for (int i = 0; i < 20; ++i) list.object().Child("row" + std::to_string(i))->Get<TouchArea>()->SetEnabled(false);
  Drag({0, 0}, {0, 20}, 5);
  EXPECT_GT(y(), 200);
}

TEST_F(Scroll, OfNestedViewsTheOneAlongTheDragMoves) {
  AddRows(20);
  // row2 lies at 200 - 200 = 0, so a press in the middle of the screen falls on both views.
  ScrollView& shelf = MakeList(Movement::Horizontal, *list.object().Child("row2"), {400, 100});
  for (int i = 0; i < 10; ++i) screens.Put("ware", {100 * i - 150, 0}, {100, 100}, &shelf.object());
  screens.stage.Frames(1);
  EXPECT_EQ(list.bounds().size().x, 400) << "what the shelf clips doesn't count";
  const auto x = [&] { return shelf.object().localPosition().x; };
  Drag({0, 0}, {-20, 4}, 5);
  EXPECT_LT(x(), 0);
  EXPECT_EQ(y(), 200);
  screens.stage.Seconds(1);
  const float moved = x();
  Drag({0, 0}, {4, 20}, 5);
  EXPECT_EQ(x(), moved);
  EXPECT_GT(y(), 200);

  // Ten wares are 1000 wide and the view shows 400, which leaves 600 to scroll.
  shelf.momentum = {-1000, 0};
  screens.stage.Seconds(3);
  EXPECT_NEAR(x(), -600, 0.01) << "the last ware at the right edge";
  shelf.ResetPosition();
  EXPECT_EQ(x(), 0);
}

TEST_F(Scroll, AWheelMovesAListThatLiesSideways) {
  AddRows(20);
  ScrollView& shelf = MakeList(Movement::Horizontal, screens.root, {400, 100});
  // The other list's view ends at -250, so a wheel down here meets the shelf alone.
  shelf.object().SetLocalPosition({0, -400, 0});
  for (int i = 0; i < 10; ++i) screens.Put("ware", {100 * i - 150, 0}, {100, 100}, &shelf.object());
  screens.stage.Frames(1);
  const auto turn = [&](glm::vec2 position, glm::vec2 delta) {
    const float before = shelf.object().localPosition().x;
    touches->Scroll(screens.Pixel(position), delta);
    screens.stage.Seconds(1);
    return shelf.object().localPosition().x - before;
  };
  EXPECT_LT(turn({0, -400}, {0, 80}), -80) << "turning down scrolls forwards";
  EXPECT_GT(turn({0, -400}, {0, -80}), 80);
  EXPECT_LT(turn({0, -400}, {-80, 20}), -80) << "a wheel that turns sideways, too";
  EXPECT_EQ(y(), 200);

  shelf.ResetPosition();
  shelf.object().SetParent(list.object().Child("row2"));
  EXPECT_EQ(turn({0, 0}, {0, 80}), 0);
  EXPECT_GT(y(), 200) << "the list around it goes first";
}

// ---- long lists

struct Recycling : Scroll {
  Object& holder = MakeObject("rows", &list.object());
  std::vector<int> filled;  // the row of the list with which each child was last filled
  int fills = 0;

  RecyclingList& Make(int rows, int lowest) {
    // 99 marks a child that was never filled. The list's rows count from 0 downwards, so no row
    // has this number.
    filled.assign(static_cast<std::size_t>(rows), 99);
    for (int i = 0; i < rows; ++i) screens.Put("row", {0, 0}, {400, 100}, &holder);
    RecyclingList& made = holder.Add<RecyclingList>([&](RecyclingList& recycler) { recycler.lowest = lowest; });
    // A child has to stand in its new place before it is filled. Index -3, for example, means a y
    // of -300.
    made.fill.Add(&made, std::function<void(Object&, int, int)>([this](Object& row, int slot, int index) {
      EXPECT_EQ(row.siblingIndex(), slot);
      EXPECT_EQ(row.localPosition().y, 100.0f * static_cast<float>(index));
      filled[static_cast<std::size_t>(slot)] = index;
      ++fills;
    }));
    screens.stage.Frames(1);
    return made;
  }
};

TEST_F(Recycling, AFewRowsShowALongList) {
  RecyclingList& recycler = Make(7, -99);
  EXPECT_EQ(filled, (std::vector{0, -1, -2, -3, -4, -5, -6}));
  EXPECT_EQ(fills, 7);
  EXPECT_EQ(list.bounds(), (Rectangle{{-200, -9950}, {200, 50}})) << "the whole range counts";
  EXPECT_EQ(y(), 200);

  list.MoveRelative({0, 420});
  screens.stage.Frames(1);
  // The view's middle is now at -620 in the list, and rows -3 to -9 surround it. The three topmost
  // children jump down by seven rows and keep their slots, so slot 0 goes from 0 to -7.
  EXPECT_EQ(filled, (std::vector{-7, -8, -9, -3, -4, -5, -6}));
  EXPECT_EQ(fills, 10) << "only those that have moved";

  list.MoveRelative({0, 9500 - 420});
  screens.stage.Frames(1);
  // A child may skip several rounds in one frame. Row -98 belongs to slot 98 % 7 = 0, which showed
  // -7 before.
  for (int i = 93; i <= 99; ++i) EXPECT_EQ(filled[static_cast<std::size_t>(i % 7)], -i) << "at its end";

  recycler.Reset();
  EXPECT_EQ(filled, (std::vector{0, -1, -2, -3, -4, -5, -6})) << "inside the call";
  EXPECT_EQ(y(), 200);
}

TEST_F(Recycling, RowsOutsideTheRangeAreHidden) {
  RecyclingList& recycler = Make(7, 0);
  const auto visibleRows = [&] {
    return std::count_if(holder.children().begin(), holder.children().end(),
                         [](const Object* row) { return row->active(); });
  };
  EXPECT_EQ(visibleRows(), 1) << "from 0 to 0 is one row, not any number";
  recycler.lowest = -2;
  screens.stage.Frames(1);
  EXPECT_EQ(visibleRows(), 3);
  // Row 0 was filled before the range grew and isn't filled again, so two more make three.
  EXPECT_EQ(fills, 3);
  EXPECT_EQ(list.bounds().size().y, 300);
  recycler.lowest = 1;
  screens.stage.Frames(1);
  EXPECT_EQ(visibleRows(), 0);
}

struct FewRows : Recycling, testing::WithParamInterface<int> {};
INSTANTIATE_TEST_SUITE_P(Recycling, FewRows, testing::Values(1, 2, 3));

TEST_P(FewRows, AreAllShownInATallView) {
  const int count = GetParam();
  // The view is higher than all the rows together. Three children have the range 0 to -2, so each
  // has just one row to show and must keep it.
  list.panel().clip = {0, 0, 400, 1500};
  Make(count, 1 - count);
  for (int row = 0; row < count; ++row) EXPECT_EQ(filled[static_cast<std::size_t>(row)], -row);
}

// ---- arrangement

struct Arrangement : testing::Test {
  Screens screens;
  Object& holder = MakeObject("holder", &screens.root);
  std::string Positions() const {
    std::string positions;
    for (const Object* child : holder.children())
      if (child->active())
        positions +=
            child->name + " " + ToString(child->localPosition().x) + "," + ToString(child->localPosition().y) + "  ";
    return positions;
  }
};

TEST_F(Arrangement, AGridPlacesItsActiveChildren) {
  for (const char* name : {"a", "b", "c", "d"}) screens.Put(name, {0, 0}, {50, 50}, &holder);
  holder.Child("b")->SetActive(false);
  Grid& grid = holder.Add<Grid>([](Grid& made) {
    made.cell = {60, 70};
    made.columns = 2;
  });
  // The inactive b takes no cell, so c gets the second column and d opens the next row.
  EXPECT_EQ(Positions(), "a 0,0  c 60,0  d 0,-70  ") << "before the first picture";
  screens.stage.Frames(1);
  EXPECT_EQ(Positions(), "a 0,0  c 60,0  d 0,-70  ");
  // The grid arranges once and then switches itself off. That is why b returns without a new
  // arrangement until the grid is enabled again.
  EXPECT_FALSE(grid.enabled());
  holder.Child("b")->SetActive(true);
  screens.stage.Frames(1);
  EXPECT_EQ(holder.Child("d")->localPosition().y, -70);
  grid.SetEnabled(true);
  screens.stage.Frames(1);
  EXPECT_EQ(Positions(), "a 0,0  b 60,0  c 0,-70  d 60,-70  ");
  // Zero columns mean a single row without a limit.
  grid.columns = 0;
  grid.Arrange();
  EXPECT_EQ(Positions(), "a 0,0  b 60,0  c 120,0  d 180,0  ") << "inside the call";
}

TEST_F(Arrangement, ATablesRowsAreAsHighAsTheirContent) {
  screens.Put("a", {0, 0}, {100, 40}, &holder);
  Widget& tall = screens.Put("b", {0, 0}, {60, 80}, &holder);
  tall.pivot = Side::TopLeft;
  screens.Put("c", {0, 0}, {20, 20}, &holder);
  screens.Put("below", {0, -60}, {20, 100}, holder.Child("c"));  // a child of the cell counts for its height, too
  Table& table = holder.Add<Table>([](Table& made) {
    made.gap = {10, 5};
    made.columns = 2;
  });
  table.Arrange();
  // The first row is as high as b, 80, and a is centred in it at -40. The second starts at -80 - 5
  // = -85. With its child, c reaches 10 above its own position, so it stands at -95.
  EXPECT_EQ(Positions(), "a 50,-40  b 110,0  c 10,-95  ");
  table.columns = 1;
  holder.Child("b")->SetActive(false);
  table.Arrange();
  EXPECT_EQ(Positions(), "a 50,-20  c 10,-55  ");
}

}  // namespace
}  // namespace play
