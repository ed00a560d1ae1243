/*
 * Checks small widgets one at a time, each on a stage of its own. A test builds the objects, adds
 * the widget and reads the result, in some cases after a frame or two in which the widget can act.
 * Where a widget reacts to a change, the test first lets it settle and then makes that change.
 */
#include <gtest/gtest.h>

#include "engine/widgets/controls/bar.h"
#include "engine/widgets/lists/grid.h"
#include "engine/widgets/text/label.h"
#include "game/presentation/effects/device_info.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/screen_fitting.h"
#include "game/ui/widgets/ui_drag.h"
#include "tests/engine/widgets/screens.h"

namespace play {
namespace {

// Eight steps of 2 make 16, over three times the sensitivity of 5, yet give one swipe. Diagonal
// drags count as vertical. The last drag adds up to 8 * 0.5 = 4, which is too short to report.
TEST(UIDrag, ReportsOneSwipeForEachDrag) {
  struct Listener : RefTarget {
    std::vector<SwipeDir> swipes;
    void Add(SwipeDir swipe) { swipes.push_back(swipe); }
  };
  Stage stage;
  Listener listener;
  UIDrag& drag = MakeObject("drag").Add<UIDrag>();
  drag.sensitivity = 5;
  drag.onHandleDir.Add(&listener, &Listener::Add);
  for (const glm::vec2 step : {glm::vec2(2, 0), {2, 2}, {-2, 2}, {-2, -2}, {-2, 0}, {0.5f, 0}}) {
    drag.DragStarted();
    for (int i = 0; i < 8; ++i) drag.Dragged(step);
    drag.DragEnded();
  }
  using enum SwipeDir;
  EXPECT_EQ(listener.swipes, (std::vector{Right, Up, Up, Down, Left}));
}

// x and z are the left edge and the width, as parts of the screen's width. Without a popup the
// column is 0.625 of the height: 2048 gives 1280, and 1280 / 1536 = 0.8333. On the narrower screen
// 1200 / 1080 is more than 1, so the left edge is negative.
TEST(UICameraScreenClipping, NarrowsTheViewToAColumn) {
  const struct {
    glm::ivec2 screen;
    bool popup;
    float x, width;
  } cases[] = {{{1536, 2048}, false, 0.0833f, 0.8333f},
               {{1080, 1920}, false, -0.0556f, 1.1111f},
               {{1080, 2340}, true, 0.085f, 0.83f}};
  for (const auto& each : cases) {
    Screens screens(each.screen);
    Camera& camera = MakeObject("camera").Add<Camera>();
    camera.object().Add<UICameraScreenClipping>();
    UIScreenController::RecalculateViewportRectForClipCamera(&camera, each.popup);
    EXPECT_NEAR(camera.viewport.x, each.x, 0.0001);
    EXPECT_NEAR(camera.viewport.z, each.width, 0.0001);
  }
}

TEST(UIWidgetResizer, LeavesAMarginOfTheScreensHeight) {
  Screens screens({720, 1600});
  Widget& paper = screens.Put("paper", {0, 0}, {600, 100});
  screens.stage.Frames(1);
  // The height is right as soon as the widget is added, without another frame.
  paper.object().Add<UIWidgetResizer>([&](UIWidgetResizer& made) { made.anchorBackground = paper; });
  EXPECT_EQ(paper.height(), 1600 - 84);
}

TEST(UIScale, ScalesOnlyOnATablet) {
  Stage stage;
  for (const auto& [device, scale] : {std::pair{FormFactor::small, glm::vec3(1)}, {FormFactor::iPad, {390, 520, 1}}}) {
    const_cast<DeviceInfo&>(DeviceInfo::Instance()).formFactor = device;
    const UIScale& scaled = MakeObject("scaled").Add<UIScale>();
    stage.Frames(1);
    EXPECT_EQ(scaled.object().localScale(), scale);
  }
}

TEST(UIFollow, StaysWhereItsTargetWasLast) {
  Stage stage;
  Object &target = MakeObject("target"), &follower = MakeObject("follower");
  follower.Add<UIFollow>([&](UIFollow& made) { made.target = target; });
  target.SetPosition({1, 2, 3});
  // The follower has to reach the target in this frame, as the target is gone in the next one.
  stage.Frames(1);
  Destroy(&target);
  stage.Frames(1);
  EXPECT_EQ(follower.position(), glm::vec3(1, 2, 3));
}

// The grid puts its cells 100 apart. `first` is switched off while the row is hidden, so only
// showing the row again can move `second` to 0.
TEST(AutoSetGrid, ClosesTheGapsWhenItIsShownAgain) {
  Stage stage;
  Object& row = MakeObject("row");
  Object &first = MakeObject("first", &row), &second = MakeObject("second", &row);
  Grid& grid = row.Add<Grid>();
  row.Add<AutoSetGrid>().mgrid = grid;
  stage.Frames(2);
  ASSERT_EQ(second.localPosition().x, 100);
  row.SetActive(false);
  first.SetActive(false);
  row.SetActive(true);
  stage.Frames(2);
  EXPECT_EQ(second.localPosition().x, 0);
}

}  // namespace
}  // namespace play
