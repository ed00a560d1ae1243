/*
 * Checks what the inspector reports about widgets on a screen: the front menu, a widget's area and
 * text, and what covers it. One scene is changed step by step, so each expectation depends on the
 * objects added before it.
 */
#include <gtest/gtest.h>

#include "engine/widgets/panel.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget_inspector.h"
#include "tests/engine/widgets/screens.h"

namespace play {
namespace {

TEST(WidgetInspector, TellsStoriesWhatAPlayerSees) {
  Screens screens;
  Object& menu = MakeObject("Menu", &screens.root);
  Widget& button = screens.Put("button", {100, 200}, {200, 100}, &menu);
  EXPECT_EQ(widgetInspector->Front(), "Menu");
  const std::optional<ScreenInspector::Area> area = widgetInspector->AreaOf(button.object());
  ASSERT_TRUE(area);
  // Widgets are placed from the centre with y upwards, areas from the top left with y downwards.
  // On 720 by 1280 that gives 360 + 100 = 460 and 640 - 200 = 440.
  EXPECT_NEAR(area->middle().x, 460, 0.01f);
  EXPECT_NEAR(area->middle().y, 440, 0.01f);
  EXPECT_EQ(widgetInspector->CoverOf(button.object(), area->middle()), "");
  EXPECT_EQ(widgetInspector->AreaOf(menu), area) << "the area of all its widgets";

  MakeObject("text", &button.object()).Add<Label>([](Label& label) { label.text = "[b]Play[/b]"; });
  EXPECT_EQ(widgetInspector->TextOf(button.object()), "Play");
  EXPECT_EQ(widgetInspector->CoverOf(*button.object().Child("text"), area->middle()), "") << "a part of the button";

  Object& popup = MakeObject("Popup", &screens.root);
  screens.Put("shade", {0, 0}, {720, 1280}, &popup);
  EXPECT_EQ(widgetInspector->Front(), "Popup");
  EXPECT_EQ(widgetInspector->CoverOf(button.object(), area->middle()), "/screens/Popup/shade");
  // The button spans 150 to 250 in height, wholly outside this clip.
  menu.Add<Panel>([](Panel& panel) { panel.clip = {0, 0, 100, 100}; });
  EXPECT_FALSE(widgetInspector->AreaOf(button.object())) << "clipped";
  button.object().SetActive(false);
  EXPECT_FALSE(widgetInspector->AreaOf(button.object()));
}

}  // namespace
}  // namespace play
