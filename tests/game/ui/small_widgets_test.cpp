#include <gtest/gtest.h>

#include "engine/device/keyboard.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/lists/grid.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/picture.h"
#include "engine/widgets/text/label.h"
#include "game/presentation/effects/device_info.h"
#include "game/screens/menu/boards/helmet_theme_button.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/lists/scroll_view_adjusters.h"
#include "game/ui/widgets/screen_fitting.h"
#include "game/ui/widgets/string_selection_label.h"
#include "game/ui/widgets/tween_rect.h"
#include "game/ui/widgets/ui_drag.h"
#include "game/ui/widgets/ui_sprite_shadow_helper.h"
#include "tests/engine/content/test_content.h"
#include "tests/engine/widgets/screens.h"

namespace play {
namespace {

TEST(UIDrag, ReportsOneSwipeForEachDrag) {
  struct Heard : Listener {
    std::vector<SwipeDir> swipes;
    void Add(SwipeDir swipe) { swipes.push_back(swipe); }
  };
  Stage stage;
  Heard heard;
  UIDrag& drag = MakeObject("drag").Add<UIDrag>();
  drag.sensitivity = 5;
  drag.onHandleDir.Add(&heard, &Heard::Add);
  for (const glm::vec2 step : {glm::vec2(2, 0), {2, 2}, {-2, 2}, {-2, -2}, {-2, 0}, {0.5f, 0}}) {
    drag.DragStarted();
    for (int i = 0; i < 8; ++i) drag.Dragged(step);
    drag.DragEnded();
  }
  using enum SwipeDir;
  EXPECT_EQ(heard.swipes, (std::vector{Right, Up, Up, Down, Left}));
}

TEST(StringSelectionLabel, CopiesWhatTheMouseHasSelected) {
  Screens screens;
  Label& label = screens.Put<Label>("code", {0, 0}, {600, 60});
  label.SetText("Grüße aus der Post");
  label.object().Add<StringSelectionLabel>([&](StringSelectionLabel& made) { made.uiLabel = label; });
  const auto copyBetween = [&](int from, int to, int id) {
    screens.Down(label.Caret(from).center(), id);
    screens.Move(label.Caret(to).center(), id);
    screens.Up(label.Caret(to).center(), id);
    keyboard->Press({Key::C, true});
    screens.stage.Frames(1);
    return keyboard->clipboard();
  };
  EXPECT_EQ(copyBetween(0, 9, 1), "") << "a finger selects nothing";
  EXPECT_EQ(copyBetween(8, 3, Touches::mouse), "ße au");
  keyboard->shiftHeld = true;
  EXPECT_EQ(copyBetween(13, 13, Touches::mouse), "s der");
}

TEST(StringSelectionLabel, DropsOpeningTags) {
  EXPECT_EQ(StringSelectionLabel::getStringWithInformal("[ff0000]Red[-] and [b]bold[/b] [url=x]a [FF0000] [abc"),
            "Red[-] and bold[/b] a [FF0000] [abc");
}

TEST(TweenRect, MovesThePartOfATextureThatIsShown) {
  Stage stage;
  Picture& picture = MakeObject("picture").Add<Picture>();
  TweenRect::Begin(picture.object(), 0, {0, 0, 0.5f, 0.5f});
  EXPECT_EQ(picture.area, glm::vec4(0, 0, 0.5f, 0.5f));
  TweenRect::Begin(picture.object(), 1, {0.5f, 0, 0.5f, 0.5f});
  stage.Seconds(0.5);
  EXPECT_NEAR(picture.area.x, 0.25f, 0.02f);
  EXPECT_EQ(TweenRect::Begin(MakeObject("no picture"), 0, glm::vec4(1)).value(), glm::vec4(0));
}

TEST(TweenControl, PlaysAndStopsATweenElsewhere) {
  Stage stage;
  Object& swelling = MakeObject("swelling");
  TweenControl& control = MakeObject("control").Add<TweenControl>();
  control.Play();  // it has none yet
  control.tweenDouble = ScaleTween::Begin(swelling, 1, 3);
  for (const bool plays : {false, true, false}) {
    if (plays) control.Play();
    else control.Stop();
    stage.Seconds(0.5);
  }
  EXPECT_NEAR(swelling.localScale().x, 2, 0.05f);
}

TEST(UISpriteShadowHelper, FollowsItsSprite) {
  Screens screens;
  Sprite& front = screens.Put<Sprite>("front", {10, 20}, {50, 50});
  Sprite& shadow = screens.Put<Sprite>("other", {0, 0}, {50, 50});
  front.object().Add<UISpriteShadowHelper>([&](UISpriteShadowHelper& made) {
    made.shadow = shadow;
    made.updateDynamically = true;
    made.shadowOffset = {0, -4, 0};
  });
  front.SetSprite("coin");
  screens.stage.Frames(1);
  EXPECT_EQ(shadow.info(), front.info());
  EXPECT_EQ(shadow.object().localPosition(), glm::vec3(10, 16, 0));
  EXPECT_LT(shadow.depth, front.depth);
  front.object().SetActive(false);
  EXPECT_FALSE(shadow.object().active());
}

TEST(ScrollViewOptimize, MovesTheRowsThatHaveLeftToTheEnd) {
  Screens screens;
  Object& list = MakeObject("list", &screens.root);
  list.Add<Panel>();
  ScrollViewOptimize& view = list.Add<ScrollViewOptimize>();
  for (const char* name : {"a", "b", "c", "d"}) view.children.push_back(MakeObject(name, &list));
  screens.stage.Frames(1);
  view.MoveRelative({0, 250});
  view.RefreshUI();
  EXPECT_EQ(view.children.front()->name, "c");
  EXPECT_EQ(view.children.back()->localPosition().y, 1340);
}

TEST(ScrollPanelPixelPerfect, MovesToTheNearestPixel) {
  Screens screens({360, 640});  // two units are a pixel
  Object& list = MakeObject("list", &screens.root);
  list.Add<Panel>();
  list.Add<ScrollView>().MoveRelative({0, 11.3f});
  list.Add<ScrollPanelPixelPerfect>();
  screens.stage.Frames(3);
  EXPECT_NEAR(list.localPosition().y, 12, 0.001);
}

TEST(ScrollViewHeightResizer, LeavesRoomForTheFixedPartsAndBlocksThemOnce) {
  Screens screens;
  Object& list = MakeObject("list", &screens.root);
  ScrollViewHeightResizer& resizer = list.Add<ScrollViewHeightResizer>([&](ScrollViewHeightResizer& made) {
    made.scrollBar = MakeObject("bar", &list).Add<Bar>();
    made.scrollCollider = made.grid = MakeObject("area", &list);
    made.scrollPanel = MakeObject("panel", &list).Add<Panel>([](Panel& panel) { panel.clip = {0, 0, 600, 100}; });
    made.Height = 380;
    made.addTopCollider = true;
  });
  EXPECT_EQ(resizer.clipping().w, 900);
  screens.stage.Frames(1);
  EXPECT_EQ(list.Child("bar")->localPosition().y, 450);
  ASSERT_EQ(list.GetAllBelow<TouchArea>().size(), 1u);
  EXPECT_EQ(list.GetBelow<TouchArea>()->size, glm::vec2(720, 190));
}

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
  stage.Frames(1);
  Destroy(&target);
  stage.Frames(1);
  EXPECT_EQ(follower.position(), glm::vec3(1, 2, 3));
}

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

TEST(HelmetThemeButton, ShowsOneMarkAndTellsItsIndex) {
  Screens screens;
  Sprite& face = screens.Put<Sprite>("theme", {0, 0}, {100, 100});
  auto& button = face.object().Add<HelmetThemeButton>([&](HelmetThemeButton& made) {
    made.background = made.icon = face;
    made.ownedSprite = MakeObject("owned");
    made.selectedSprite = MakeObject("selected");
  });
  int pressed = -1;
  button.OnPress.Add(&button, [&](int index) { pressed = index; });
  button.InitButton("", glm::vec4(1), glm::vec4(1), 2);
  button.SetButtonState(HelmetThemeButton::State::Selected);
  EXPECT_TRUE(button.selectedSprite->active() && !button.ownedSprite->active());
  screens.stage.Frames(1);
  screens.Tap({0, 0});
  EXPECT_EQ(pressed, 2);
}

TEST(CelebrationClone, StandsCopiesInACircleThatLookAtItsMiddle) {
  TestContent content;
  content.Write("Ring.json", R"({"position": [5, 0, 0], "CelebrationClone": {"targetObject": "star", "radius": 2},
                                 "children": {"star": {}}})");
  Object& ring = Copy(*Load<Template>("Ring")->root);
  ASSERT_EQ(ring.children().size(), 4u) << "the original is gone";
  const Object& second = *ring.children()[1];
  EXPECT_LT(glm::distance(second.position(), glm::vec3(5, 2, 0)), 0.001);
  EXPECT_LT(glm::distance(second.forward(), glm::vec3(0, -1, 0)), 0.001);
}

}  // namespace
}  // namespace play
