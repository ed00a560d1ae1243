/*
 * Checks the list that shows many rows on a few recycled copies: where its rows stand, how they
 * enter, and which look replaces them when there is nothing to show. The fixture fills each row
 * with a prefix and its index, so a test can tell from a row's text whether a copy was filled
 * again for its new index. Heights are measured from the middle of the screen, so the view reaches
 * from 240 down to -240.
 */
#include "game/ui/kit/list.h"

#include <gtest/gtest.h>

#include "engine/content/assets.h"
#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "engine/widgets/lists/recycling_list.h"
#include "engine/widgets/lists/scroll_view.h"
#include "engine/widgets/text/label.h"
#include "tests/engine/widgets/screens.h"

namespace play {
namespace {

/// The kit's list in the middle of the screen. It is 480 high with soft edges of 12; its rows are 112 high, 124 apart.
struct KitList : testing::Test {
  Screens screens;
  List& list = *Copy(*Load<Template>("kit/List")->root, &screens.root).Get<List>();
  std::string prefix = "mail ";

  void Show(std::size_t count) {
    // The prefix is read whenever a row is filled, so a test can change it and see the new text
    // after a refresh.
    list.Show(count, [this](Object& row, int index) { row.GetBelow<Label>()->SetText(prefix + ToString(index)); });
  }
  float YOf(int index) const {
    const Object* row = list.RowAt(index);
    // NAN is near no number, so a missing row fails the comparison instead of passing as 0.
    return row ? screens.root.ToLocal(row->position()).y : NAN;
  }
  std::string TextOf(int index) const { return list.RowAt(index) ? list.RowAt(index)->GetBelow<Label>()->text : ""; }
  // The entrance fades and scales the row's parent, not the row itself.
  float AlphaOf(int index) const { return list.RowAt(index)->parent()->Get<Widget>()->color.a; }
  std::string Looks() const {
    std::string shown;
    for (const char* name : {"waiting", "empty", "failed", "bar", "row"})
      if (list.object().Child(name)->active()) shown += name;
    return shown;
  }
};

// The centre of the first row at rest: half the view, less the soft edge and half a row, which is
// 172.
constexpr float topRow = 240 - 12 - 56;

TEST_F(KitList, ShowsAThousandRowsOnAFewCopies) {
  Show(1000);
  screens.stage.Frames(1);
  EXPECT_NEAR(YOf(0), topRow, 0.1);
  for (int moved = 0; moved < 3000; moved += 37) {
    // Goes through the rows that reach into the view. After 111, these are rows 0 to 4, since the
    // upper edge of row 4 is at 172 + 111 - 496 + 56 = -157. Hence the five copies expected at the
    // end.
    for (int index = moved / 124; topRow + moved - index * 124 + 56 > -240; ++index) {
      ASSERT_EQ(TextOf(index), "mail " + ToString(index)) << "after " << moved;
      ASSERT_NEAR(YOf(index), topRow + moved - index * 124, 0.1);
    }
    list.view->MoveRelative({0, 37});
    screens.stage.Frames(1);
  }
  EXPECT_EQ(list.rows->object().children().size(), 5u);
}

TEST_F(KitList, GoesToARowEvenBeforeItsFirstFrame) {
  Show(100);
  list.JumpTo(50);
  screens.stage.Frames(2);
  EXPECT_NEAR(YOf(50), 0, 0.1);
  list.ScrollTo(99);
  screens.stage.Seconds(2);
  // Row 99 can't come to the middle as row 50 did, because that would leave a gap below it.
  EXPECT_NEAR(YOf(99), -topRow, 0.1) << "no further than its end";
  Show(100);
  EXPECT_NEAR(YOf(0), topRow, 0.1);
}

TEST_F(KitList, RowsEnterOneAfterAnotherOverAPausedGame) {
  clock.timeScale = 0;
  Show(10);
  screens.stage.Frames(4);
  EXPECT_GT(AlphaOf(0), AlphaOf(1));
  EXPECT_GT(AlphaOf(1), AlphaOf(2));
  screens.stage.Frames(20);
  EXPECT_EQ(AlphaOf(3), 1);
  EXPECT_EQ(list.RowAt(3)->parent()->localScale().x, 1);
}

TEST_F(KitList, ARefreshKeepsThePositionIfEnoughRowsRemain) {
  Show(100);
  list.JumpTo(50);
  screens.stage.Seconds(1);
  prefix = "read ";
  list.Refresh();
  EXPECT_EQ(TextOf(50), "read 50");
  EXPECT_NEAR(YOf(50), 0, 0.1);
  // A refresh must not let the rows enter again.
  EXPECT_EQ(AlphaOf(50), 1);
  // Row 50 is gone, so the list moves back until row 19 is the lowest. Two rows can't fill the
  // view, so they start at the top.
  list.Refresh(20);
  EXPECT_NEAR(YOf(19), -topRow, 0.1);
  list.Refresh(2);
  EXPECT_NEAR(YOf(0), topRow, 0.1);
  EXPECT_EQ(list.RowAt(2), nullptr);
}

TEST_F(KitList, ShowsEachOfAFewRowsInATallView) {
  for (const int count : {1, 2, 3}) {
    List& tall = *Copy(*Load<Template>("kit/List")->root, &screens.root).Get<List>();
    tall.Get<Widget>()->SetHeight(1080);
    tall.Show(static_cast<std::size_t>(count), [](Object&, int) {});
    screens.stage.Frames(2);
    for (int index = 0; index < count; ++index) EXPECT_TRUE(tall.RowAt(index)) << index << " of " << count;
  }
}

TEST_F(KitList, ShowsOneLookAtATime) {
  Show(9);
  EXPECT_EQ(Looks(), "bar");
  list.ShowWaiting();
  // A refresh must not end the waiting look.
  list.Refresh();
  screens.stage.Frames(1);
  EXPECT_EQ(Looks(), "waiting");
  EXPECT_EQ(list.RowAt(0), nullptr);
  list.ShowFailed();
  EXPECT_EQ(Looks(), "failed");
  // Three rows need 3 × 124 - 12 + 24 = 384 of the 480, so there is nothing to scroll.
  Show(3);
  EXPECT_EQ(Looks(), "") << "all rows are in view";
  list.Refresh(0);
  EXPECT_EQ(Looks(), "empty");
}

TEST_F(KitList, FillsAWidgetThatHasGrown) {
  Show(100);
  screens.stage.Frames(1);
  list.Get<Widget>()->SetHeight(1080);
  screens.stage.Frames(1);
  // The widget grows by 600 around its middle, so its upper edge rises by 300. Row 8 then reaches
  // up to -464, above the new lower edge at -540, and needs a copy too.
  EXPECT_NEAR(YOf(0), topRow + 300, 0.1);
  EXPECT_EQ(TextOf(8), "mail 8");
}

TEST_F(KitList, HasNoBarOnceAllRowsAreInView) {
  list.Show(4, [](Object& row, int) {
    MakeObject("frame", &row).Add<Widget>([](Widget& frame) { frame.size = {584, 120}; });  // reaches beyond the row
  });
  screens.stage.Frames(1);
  EXPECT_EQ(Looks(), "bar");
  // Four rows with both soft edges need 508, slightly more than 480. The frames that reach beyond
  // their rows must not add to this.
  list.Get<Widget>()->SetHeight(4 * 124 - 12 + 24);
  screens.stage.Frames(1);
  EXPECT_EQ(Looks(), "");
}

}  // namespace
}  // namespace play
