/*
 * Checks that a strip of children comes to rest with one child at its origin, whether a drag, a
 * glide, a tap, an index or a direct call chose it. All tests but the last move the fixture's
 * strip, then let ExpectRestOn run two seconds and compare the strip's offset with -150 per child.
 * The counting subclass records which children were reported through OnCenter, and in what order.
 */
#include "game/ui/widgets/lists/center_on_child.h"

#include <gtest/gtest.h>

#include "engine/core/fields.h"
#include "engine/widgets/lists/scroll_view.h"
#include "engine/widgets/panel.h"
#include "tests/engine/widgets/screens.h"

namespace play {

class CountingCarousel : public CenterOnChild {
 public:
  COMPONENT(CountingCarousel)
  std::vector<int> centered;
  void OnCenter(Object& child) override { centered.push_back(child.siblingIndex()); }
};
DEFINE(CountingCarousel)

namespace {

/// Five children 150 apart, which would all fit into the view.
struct Carousel : testing::Test {
  Screens screens{{1080, 1920}};
  Object& strip = MakeObject("strip", &screens.root);
  Panel& panel = strip.Add<Panel>([](Panel& made) { made.clip = {0, 0, 720, 200}; });
  ScrollView& view = strip.Add<ScrollView>([](ScrollView& made) { made.movement = Movement::Horizontal; });
  // Members are initialised in the order of their declaration, so the view and the five children
  // exist before the carousel is added and looks for them.
  Object& items = MakeItems();
  CountingCarousel& carousel = items.Add<CountingCarousel>();

  Object& MakeItems() {
    Object& made = MakeObject("items", &strip);
    for (int i = 0; i < 5; ++i) screens.Put("item", {150 * i, 20}, {100, 100}, &made);
    return made;
  }
  Object& item(int i) const { return *items.children()[i]; }
  void ExpectRestOn(int i) {
    screens.stage.Seconds(2);
    EXPECT_EQ(carousel.centeredObject(), &item(i));
    // The strip that carries the view moves, not the items. For child 2 it has to stand at -300.
    EXPECT_NEAR(strip.localPosition().x, -150 * i, 0.05);
    EXPECT_EQ(strip.localPosition().y, 0);
  }
};

TEST_F(Carousel, SnapsToTheNearestChildAfterADrag) {
  ExpectRestOn(0);
  screens.Down({300, 0});
  // The drag covers 18 × 20 = 360, or 2.4 children. Child 2 at 300 is 60 away and child 3 at 450
  // is 90 away, so child 2 wins, and child 1 is passed without a report.
  for (int i = 1; i <= 18; ++i) screens.Move({300 - 20 * i, 0});
  screens.stage.Seconds(0.5);
  screens.Up({-60, 0});
  ExpectRestOn(2);
  EXPECT_EQ(carousel.centered, (std::vector{0, 2}));
}

TEST_F(Carousel, AllowsForTheMomentum) {
  // 420 / 150 = 2.8, so the glide would end nearest to child 3. Recenter uses up the momentum,
  // which would otherwise add to its own movement.
  view.momentum = {-120, 0};  // a glide of 420
  carousel.Recenter();
  EXPECT_EQ(view.momentum, glm::vec2(0));
  ExpectRestOn(3);
}

TEST_F(Carousel, ATapChoosesAChildAndASecondConfirmsIt) {
  EXPECT_FALSE(carousel.CenterOnClosestChildAtPosition(screens.Pixel({225, 0}))) << "halfway: the earlier one";
  ExpectRestOn(1);
  // With the strip at -150, child 1 is at 0 and child 2 at 150, so 60 still means the centred
  // child. 290 is then nearest to child 3 at 300.
  EXPECT_TRUE(carousel.CenterOnClosestChildAtPosition(screens.Pixel({60, 0})));
  EXPECT_FALSE(carousel.CenterOnClosestChildAtPosition(screens.Pixel({290, 0})));
  ExpectRestOn(3);
}

TEST_F(Carousel, CountsChildrenFromTheLast) {
  // Index 0 means the last of the five, item 4. The second call returns true because that child is
  // already chosen, and indices out of range change nothing.
  EXPECT_FALSE(carousel.CenterChild(0));
  EXPECT_TRUE(carousel.CenterChild(0));
  EXPECT_FALSE(carousel.CenterChild(5));
  EXPECT_FALSE(carousel.CenterChild(-1));
  ExpectRestOn(4);
}

TEST_F(Carousel, OpensOnAChildBeforeItsFirstFrame) {
  carousel.CenterOnTransform(item(3), true);
  carousel.CenterOnTransform(strip, true);  // this isn't a child of the carousel
  EXPECT_NEAR(strip.localPosition().x, -450, 0.05);
  ExpectRestOn(3);
  // The jump to child 3 isn't reported through OnCenter.
  EXPECT_EQ(carousel.centered, std::vector{0});
}

TEST_F(Carousel, ATouchDoesNotLeaveItBetweenTwoChildren) {
  carousel.CenterOnTransform(item(2), false);
  screens.stage.Frames(3);
  // The tap comes three frames into the movement, while the strip is still on its way.
  screens.Tap({0, 0});
  ExpectRestOn(2);
}

TEST_F(Carousel, WithoutAViewItWarnsAndSwitchesItselfOff) {
  EXPECT_FALSE(MakeObject("alone").Add<CenterOnChild>().enabled());
  EXPECT_TRUE(screens.stage.Logged("CenterOnChild requires ScrollView on a parent object in order to work"));
  EXPECT_TRUE(MakeObject("idle").Add<CenterOnChildXX>().enabled());
}

}  // namespace
}  // namespace play
