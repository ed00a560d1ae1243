/*
 * Checks the size of sprites and the shapes built from them. Most tests set up a sprite on an
 * empty screen, build its shape directly without drawing a picture, and compare the bounds or
 * vertices with values worked out from the drawing's size, margins and borders.
 */
#include <gtest/gtest.h>

#include "engine/widgets/widget_shape.h"
#include "tests/engine/widgets/screens.h"

namespace play {
namespace {

Sprite& Show(Screens& screens, const std::string& name, glm::ivec2 size = {0, 0}) {
  return MakeObject("sprite", &screens.root).Add<Sprite>([&](Sprite& sprite) {
    sprite.sprite = name;
    sprite.size = size;
  });
}
WidgetShape Build(Sprite& sprite) {
  WidgetShape shape;
  sprite.Build(shape);
  return shape;
}

TEST(Sprite, HasTheSizeOfItsDrawing) {
  Screens screens;
  Sprite& key = Show(screens, "key");
  EXPECT_EQ(key.width(), 96);
  // A zero in the size stands for the drawing's own measure, for each axis by itself.
  EXPECT_EQ(Show(screens, "key", {50, 0}).height(), 96);
  key.SetSprite("nobody");
  EXPECT_EQ(key.width(), 0);
  EXPECT_TRUE(Build(key).vertices.empty());
  EXPECT_EQ(screens.stage.Errors(), 0) << "flags are asked for by country";

  Sprite& bar = Show(screens, "bar");  // 48 × 32
  bar.FitToSprite(0.4f);
  // 48 * 0.4 = 19.2 and 32 * 0.4 = 12.8 are rounded to whole units.
  EXPECT_EQ(bar.size, glm::ivec2(19, 13));
  bar.FitToSprite(0.328125f);  // 15.75 × 10.5
  EXPECT_EQ(bar.size, glm::ivec2(16, 10)) << "halves to even";
  bar.aspect = Aspect::ByWidth;
  bar.SetSize({96, 10});
  // The width leads, so the height of 10 gives way to 96 * 32 / 48 = 64. With the height leading,
  // the 10 counts again and gives a width of 15.
  EXPECT_EQ(bar.height(), 64);
  bar.aspect = Aspect::ByHeight;
  EXPECT_EQ(bar.width(), 15);
}

TEST(Sprite, TrimmedMarginsKeepTheirSpace) {
  Screens screens;
  const SpriteInfo& info = *SpriteInfo::Find("arrow");
  // With equal margins, the checks below couldn't tell left from right.
  ASSERT_NE(info.margins.x, info.margins.z);
  // At 192 units the sprite is twice as large as its drawing, so its margins double, too.
  const Rectangle drawn = Build(Show(screens, "arrow", {192, 192})).bounds;
  EXPECT_FLOAT_EQ(drawn.low.x, -96 + 2 * info.margins.x);
  EXPECT_FLOAT_EQ(drawn.high.x, 96 - 2 * info.margins.z);
  EXPECT_FLOAT_EQ(drawn.high.y, 96 - 2 * info.margins.y);
}

TEST(Sprite, NineSlicesKeepTheirBorders) {
  Screens screens;
  // Where the left border ends: `x` in the widget, in units, and `y` in the sprite's picture, in pixels.
  const auto border = [&](glm::ivec2 size) {
    Sprite& button = Show(screens, "button_go", size);
    const WidgetShape shape = Build(button);
    const QuadVertex& vertex = shape.vertices[3];  // the bottom right corner of the bottom left slice
    return glm::vec2(
        vertex.position.x + static_cast<float>(size.x) / 2,
        vertex.uv.x * static_cast<float>(button.info()->pageSize().x) - static_cast<float>(button.info()->pageArea.x));
  };
  EXPECT_NEAR(border({300, 112}).x, 35, 0.01f);
  EXPECT_NEAR(border({300, 112}).y, 68, 0.01f);  // two pixels for each unit, without the margin of one unit
  EXPECT_NEAR(border({900, 200}).x, 35, 0.01f);
  // Each border gets half of the 35 units. The picture coordinate stays at 68, so the border is
  // squeezed and not cut off.
  EXPECT_NEAR(border({35, 112}).x, 17.5f, 0.01f) << "smaller than two borders";
  EXPECT_NEAR(border({35, 112}).y, 68, 0.01f);
}

TEST(Sprite, ShowsAPart) {
  Screens screens;
  Sprite& white = Show(screens, "white", {100, 60});
  const auto shown = [&](FillFrom from, float amount) {
    white.fillFrom = from;
    white.fillAmount = amount;
    return Build(white).bounds;
  };
  EXPECT_EQ(shown(FillFrom::Left, 0.25f), (Rectangle{{-50, -30}, {-25, 30}}));
  EXPECT_EQ(shown(FillFrom::Top, 0.5f), (Rectangle{{-50, 0}, {50, 30}}));
  // An amount above 1 counts as 1.
  EXPECT_EQ(shown(FillFrom::Right, 7), (Rectangle{{-50, -30}, {50, 30}}));
  EXPECT_TRUE(shown(FillFrom::Right, 0).empty());
  // A quarter turn stays on one side of the middle, which tells the two directions apart.
  EXPECT_NEAR(shown(FillFrom::Clockwise, 0.25f).low.x, 0, 0.001f);
  EXPECT_NEAR(shown(FillFrom::Counterclockwise, 0.25f).high.x, 0, 0.001f);

  white.fillAmount = 0.5f;
  white.CheckForChanges();
  // The first check has kept 0.5 as the last good amount, and the second has to bring it back in
  // place of a value that isn't a number.
  white.fillAmount = NAN;
  white.CheckForChanges();
  EXPECT_EQ(white.fillAmount, 0.5f);
}

TEST(Sprite, ShortenedKeepsItsRoundEnds) {
  Screens screens;
  Sprite& bar = Show(screens, "bar_go", {200, 24});
  bar.ShortenTo(0.5f);
  const WidgetShape half = Build(bar);
  EXPECT_FLOAT_EQ(half.bounds.low.x, -100);
  EXPECT_FLOAT_EQ(half.bounds.high.x, 0);
  EXPECT_GT(half.vertices.size(), 8u);  // both ends and the middle
  bar.ShortenTo(0.01f);
  // One hundredth of 200 would be 2 units, but the round ends need 28, so the bar gets no shorter
  // until it vanishes at 0.
  EXPECT_FLOAT_EQ(Build(bar).bounds.high.x, -100 + 28);
  bar.ShortenTo(0);
  EXPECT_TRUE(Build(bar).vertices.empty());

  Sprite& icon = Show(screens, "star", {100, 100});
  icon.fillFrom = FillFrom::Bottom;
  icon.ShortenTo(0.5f);
  EXPECT_NEAR(Build(icon).bounds.high.y, 0, 0.01f) << "a sprite without round ends is clipped";
}

}  // namespace
}  // namespace play
