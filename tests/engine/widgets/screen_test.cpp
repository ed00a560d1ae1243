/*
 * Checks how the root, anchors, stretched widgets and panels turn the size of the screen into
 * positions and sizes in units. The root sets the scale, anchors and stretched widgets measure
 * from the nearest widget around them or from the screen, and a change of either has to reach
 * them. Some changes act inside the call and others with the next frame, so the tests run frames
 * just where they are needed.
 */
#include <gtest/gtest.h>

#include "engine/widgets/anchor.h"
#include "engine/widgets/panel.h"
#include "tests/engine/widgets/screens.h"

namespace play {
namespace {

TEST(Root, GivesEachShapeOfScreenItsHeight) {
  struct Case {
    glm::ivec2 screen;
    int height;
    float width;
  };
  // The screen is at least 1280 units high and at least 720 wide. At 1080 × 2340, a height of 1280
  // would leave a width of 591, so the height grows to 720 * 2340 / 1080 = 1560.
  for (const Case& each : {Case{{1080, 1920}, 1280, 720},
                           {{1536, 2048}, 1280, 960},
                           {{1080, 2340}, 1560, 720},
                           {{720, 1600}, 1600, 720},
                           {{1280, 720}, 1280, 2275.5f}}) {
    Screens screens(each.screen);
    const Root& root = *screens.root.Get<Root>();
    EXPECT_EQ(root.height(), each.height) << each.screen.x;
    EXPECT_NEAR(root.width(), each.width, 0.1f) << each.screen.x;
    EXPECT_FLOAT_EQ(screens.root.localScale().x, 2.0f / static_cast<float>(each.height));
  }
}

TEST(Anchor, CountsFromTheWidgetAroundOrFromTheScreen) {
  Screens screens;
  Widget& card = screens.Put("card", {10, 20}, {600, 400});
  const auto anchored = [](Object& parent, Side side, glm::vec2 offset) -> Object& {
    Object& object = MakeObject("anchored", &parent);
    object.Add<Anchor>([&](Anchor& anchor) {
      anchor.side = side;
      anchor.offset = offset;
    });
    return object;
  };
  // The card's lower edge is at -200 from its middle, and -200 + 74 = -126. The card's own
  // position doesn't enter, because the result is local to it.
  EXPECT_EQ(anchored(card.object(), Side::Bottom, {140, 74}).localPosition(), glm::vec3(140, -126, 0));
  Object& corner = anchored(screens.root, Side::TopRight, {-10, -20});
  EXPECT_EQ(corner.localPosition(), glm::vec3(350, 620, 0));

  // The group between the card and the anchor has a position, but no size. So the anchor still counts from the card.
  Object& group = MakeObject("group", &card.object());
  group.SetLocalPosition({100, 0, 0});
  // The card's left edge is at -300, and the group is shifted by 100, so the local position has to
  // be -400.
  EXPECT_EQ(anchored(group, Side::Left, {0, 0}).localPosition(), glm::vec3(-400, 0, 0));

  window->Resize({720, 1600});
  EXPECT_EQ(corner.localPosition(), glm::vec3(350, 780, 0)) << "inside the call";
}

TEST(Anchor, LeavesItsObjectAloneUntilSomethingChanges) {
  Screens screens;
  Widget& card = screens.Put("card", {0, 0}, {600, 400});
  Object& icon = MakeObject("icon", &card.object());
  Anchor& anchor = icon.Add<Anchor>([](Anchor& made) { made.side = Side::Top; });
  // Moving the object or the card changes nothing that the anchor counts from, so a position set
  // by hand survives. The card's new height below does make it count again.
  icon.SetLocalPosition({7, 7, 0});
  card.object().SetLocalPosition({50, 50, 0});
  screens.stage.Frames(2);
  EXPECT_EQ(icon.localPosition(), glm::vec3(7, 7, 0));

  card.SetHeight(600);
  screens.stage.Frames(1);
  EXPECT_EQ(icon.localPosition(), glm::vec3(0, 300, 0));
  anchor.offset = {5, -5};
  screens.stage.Frames(1);
  EXPECT_EQ(icon.localPosition(), glm::vec3(5, 295, 0));
}

TEST(Anchor, CountsFromWhereAScreenComesToRest) {
  Screens screens;
  Object& popup = MakeObject("popup", &screens.root);
  popup.Add<Panel>();
  Object& button = MakeObject("button", &popup);
  button.Add<Anchor>([](Anchor& anchor) { anchor.side = Side::Bottom; });
  popup.SetActive(false);
  popup.SetLocalPosition({0, 80, 0});  // the popup enters from above and grows
  popup.SetLocalScale(0.5f);
  popup.SetActive(true);
  // Counted from where the popup stands now, the result would be (-640 - 80) / 0.5 = -1440, and
  // the button would be misplaced once the popup has arrived at full size.
  EXPECT_EQ(button.localPosition(), glm::vec3(0, -640, 0));
}

TEST(Widget, StretchesToTheEdgesAroundIt) {
  Screens screens;
  Widget& card = screens.Put("card", {10, 20}, {600, 400});
  const auto stretched = [&](Stretch stretch, Side pivot, Widget* to = nullptr) -> Widget& {
    return MakeObject("stretched", &card.object()).Add<Widget>([&](Widget& widget) {
      widget.stretch = stretch;
      widget.pivot = pivot;
      if (to) widget.stretchTo = to;
    });
  };
  Widget& inner = stretched({Stretch::To::Parent, {10, 20, 30, 40}}, Side::Left);
  // The margins are left, top, right and bottom: 600 - 10 - 30 = 560 and 400 - 20 - 40 = 340. The
  // pivot on the left lies at -300 + 10 = -290, halfway between 180 and -160.
  EXPECT_EQ(inner.size, glm::ivec2(560, 340));
  EXPECT_EQ(inner.object().localPosition(), glm::vec3(-290, 10, 0));
  Widget& shade = stretched({Stretch::To::Screen, {}}, Side::Middle);
  EXPECT_EQ(shade.size, glm::ivec2(720, 1280));
  EXPECT_EQ(shade.object().localPosition(), glm::vec3(-10, -20, 0));
  Widget& icon = screens.Put("icon", {100, 0}, {50, 50});
  EXPECT_EQ(stretched({Stretch::To::Parent, {-5, -5, -5, -5}}, Side::Middle, &icon).size, glm::ivec2(60, 60));

  card.SetWidth(500);
  // At half the scale, the shade needs twice the units to cover the screen. The inner widget
  // shrinks with its card and follows just the new width.
  card.object().SetLocalScale(0.5f);
  screens.stage.Frames(1);
  EXPECT_EQ(inner.size, glm::ivec2(460, 340));
  EXPECT_EQ(shade.size, glm::ivec2(1440, 2560)) << "the screen is as large as before";
}

TEST(Panel, ReportsWhatItShows) {
  Screens screens;
  Object& object = MakeObject("list", &screens.root);
  Panel& panel = object.Add<Panel>();
  EXPECT_EQ(panel.viewSize(), glm::vec2(720, 1280));
  panel.clip = {0, 10, 400, 200};
  panel.clipOffset = {0, -30};
  object.SetLocalPosition({0, 30, 0});
  // The clip is a middle and a size, and the offset moves the middle: 10 - 30 = -20. Its upper
  // edge is then at 80, or 110 with the list's position.
  EXPECT_EQ(panel.finalClip(), glm::vec4(0, -20, 400, 200));
  EXPECT_NEAR(panel.Corners()[1].y, 110.0f * 2 / 1280, 1e-6f);  // the list and its clip have moved in opposite ways
}

}  // namespace
}  // namespace play
