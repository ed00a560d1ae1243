#include <gtest/gtest.h>

#include "engine/content/plan.h"
#include "engine/widgets/controls/button.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/preview/layout_check.h"
#include "engine/widgets/preview/layout_preview.h"
#include "game/ui/widgets/lists/ui_scroll_click.h"
#include "game/ui/widgets/ui_basic_button.h"
#include "tests/game/profile/player.h"

namespace play {
namespace {

/// Only a Button makes a tap heard and seen. An area without one may be dragged, or keep taps from what lies behind.
void ExpectNoTapWithoutButton(const Object& layout) {
  for (const TouchArea* area : layout.GetAllBelow<TouchArea>(true))
    if (area->Get<UIBasicButton>() || area->Get<UIScrollClick>())
      EXPECT_TRUE(area->Get<Button>()) << area->object().Path();
}

/// Each layout of the game is made for three screens in all languages.
class Layout : public testing::Test {
 public:
  explicit Layout(std::string path) : path_(std::move(path)) {}
  void TestBody() override {
    PlayerStage stage;  // some layouts show the profile as soon as they are made
    for (const std::string& fault : CheckLayout(path_, MakeScreens())) ADD_FAILURE() << fault;
    ExpectNoTapWithoutButton(*Load<Template>(path_)->root);
  }

 private:
  std::string path_;
};

const bool registered = [] {
  for (const std::string& path : FindLayouts("all"))
    testing::RegisterTest("Layout", path.c_str(), nullptr, nullptr, __FILE__, __LINE__,
                          [path]() -> testing::Test* { return new Layout(path); });
  return true;
}();

}  // namespace
}  // namespace play
