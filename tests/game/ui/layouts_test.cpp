#include <gtest/gtest.h>

#include "engine/content/plan.h"
#include "engine/device/window.h"
#include "engine/widgets/controls/button.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/lists/scroll_view.h"
#include "engine/widgets/preview/layout_check.h"
#include "engine/widgets/preview/layout_preview.h"
#include "engine/widgets/root.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/z_order.h"
#include "game/platform/tavro_sdk.h"
#include "game/ui/screen_traits.h"
#include "game/ui/widgets/lists/ui_scroll_click.h"
#include "game/ui/widgets/top_edge.h"
#include "game/ui/widgets/ui_basic_button.h"
#include "tests/game/profile/player.h"
#include "tests/game/ui/controller.h"

namespace play {
namespace {

/// Only a Button gives a tap its sound and look. Areas without a Button are for drags, or to block taps on things
/// behind.
void ExpectNoTapWithoutButton(const Object& layout) {
  for (const TouchArea* area : layout.GetAllBelow<TouchArea>(true))
    if (area->Get<UIBasicButton>() || area->Get<UIScrollClick>())
      EXPECT_TRUE(area->Get<Button>()) << area->object().Path();
}

bool IsTitle(const Label& label) {
  return label.fontSize >= 54 && label.fontSize <= 60 && !label.GetAbove<Button>(true);
}
bool IsBackButton(const Object& object) { return object.name == "backBtn" || object.name == "closeBtn"; }

/// At the upper edge, a banner or cut-out comes first, then the purse's row, then titles. A notice must cover no title.
void ExpectOrderAtUpperEdge(const std::string& path) {
  // These screens show no purse, so their titles are next to the back button.
  constexpr std::string_view withoutPurse[] = {"RankScreen", "HornorRankPopup", "TeamWorkPreparePopup", "LevelUpPopup"};
  constexpr float purse = 92;
  constexpr glm::vec2 notice(348, 118);
  const UIScreenController& screens = MakeScreenController();
  const Root& root = *screens.Get<Root>();
  const bool isPopup = path.find("/popups/") != path.npos;
  Object& frame = isPopup ? *screens.popupAnchor : *screens.screenAnchor;
  const Object& layout = Copy(*Load<Template>(path)->root, &frame);
  const std::string name = path.substr(path.rfind('/') + 1);
  for (const glm::ivec2 shape : {glm::ivec2(720, 1280), glm::ivec2(1080, 2400), glm::ivec2(1536, 2048)})
    for (const bool banner : {false, true}) {
      // All other screens close the banner.
      if (banner && !isPopup && name != ScreenName::run && name != ScreenName::result) continue;
      SCOPED_TRACE(ToString(shape.x) + " × " + ToString(shape.y) + (banner ? " under a banner" : ""));
      window->Resize(shape);
      if (banner) TavroSdk::Instance().ShowBanner(TavroSdk::POS_BANNER_MIDDLE_TOP);
      else TavroSdk::Instance().CloseBanner();
      frame.Get<BelowTopEdge>()->Step();
      zOrder->UpdateLayout();
      const Rectangle noticeArea = NoticeRectangle(root, notice);
      const float below = root.screen().high.y - TopInset(root) - purse * frame.localScale().y;
      for (const Widget* widget : layout.GetAllBelow<Widget>()) {
        const Label* label = dynamic_cast<const Label*>(widget);
        const bool isTitle = label && IsTitle(*label);
        if ((!isTitle && !IsBackButton(widget->object())) || widget->GetAbove<ScrollView>()) continue;
        const Rectangle seen =
            widget->rectangle().Transformed(glm::inverse(root.object().Matrix()) * widget->object().Matrix());
        EXPECT_FALSE(seen.Overlaps(noticeArea))
            << widget->object().Path() << " lies below notices: give a title \"Headline\": {}";
        if (isTitle && std::ranges::find(withoutPurse, name) == std::end(withoutPurse))
          EXPECT_LE(seen.high.y, below) << widget->object().Path() << " reaches into the row of the purse";
      }
    }
}

/// Checks one layout of the game, on several shapes of screen and in all languages.
class Layout : public testing::Test {
 public:
  explicit Layout(std::string path) : path_(std::move(path)) {}
  void TestBody() override {
    PlayerStage stage;  // some layouts show the profile as soon as they are made
    for (const std::string& fault : CheckLayout(path_, MakeScreenRoot())) ADD_FAILURE() << fault;
    ExpectNoTapWithoutButton(*Load<Template>(path_)->root);
    if (path_.find("/popups/") != path_.npos || path_.find("/screens/") != path_.npos) ExpectOrderAtUpperEdge(path_);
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
