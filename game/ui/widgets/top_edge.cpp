/*
 * Works out how much of the screen's top is taken, fits screens into the rest and finds a place
 * for notices that covers no title. BelowTopEdge measures TopInset again in each step, so it
 * follows a banner that opens or closes. Headline and BesidePause components enter themselves in a
 * global list while they are enabled. NoticeRectangle tests its candidate places against the first
 * list, and LateStep compares urgencies within the second.
 */
#include "game/ui/widgets/top_edge.h"

#include <algorithm>
#include <vector>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/global.h"
#include "engine/widgets/root.h"
#include "engine/widgets/widget.h"
#include "game/platform/tavro_sdk.h"
#include "game/ui/screen_traits.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/coin_box_sizer.h"

namespace play {

DEFINE(BelowTopEdge)
DEFINE(Headline)
DEFINE(NoticeSpot)
DEFINE(BesidePause)

float TopInset(const Root& root) {
  constexpr float cutOut = 66;
  const TavroSdk& sdk = TavroSdk::Instance();
  // The larger one counts, not the sum: a banner of 100 units on a display with a cut-out takes
  // 100, not 166.
  return std::max(sdk.bannerIsOpen() ? UIScreenController::bannerHeight() * root.pixelSize() : 0,
                  sdk.HasNotch() ? cutOut : 0);
}

void BelowTopEdge::Fit() {
  const Root* root = Root::Of(object());
  if (!root) return;
  // The search starts at the parent, so that this component doesn't find itself.
  const BelowTopEdge* above = object().parent()->GetAbove<BelowTopEdge>(true);
  const float edge = TopInset(*root), room = static_cast<float>(root->height()) - edge;
  // Only the outer of two nested areas shrinks, or the content would be scaled twice. If the
  // design height were 1000 and the room 800, the scale would be 0.8 and `grown.y` 100: the area
  // becomes 1000 high and is drawn 800 high.
  const float scale = shrinks && !(above && above->shrinks) ? std::min(room / Root::designHeight, 1.0f) : 1;
  const glm::vec2 grown = glm::vec2(root->width(), room) * (1 / scale - 1) / 2.0f;  // so that it still fills the room
  Widget& area = *Get<Widget>();
  area.stretch.to = Stretch::To::Parent;
  // An area inside another one leaves out the edge, which the outer one has already subtracted.
  area.stretch.distances = {-grown.x, (above ? 0 : edge) - grown.y, -grown.x, -grown.y};
  object().SetLocalScale(scale);
}

namespace {

Global<std::vector<Ref<Headline>>> headlines;  // those that are enabled

Rectangle RectangleOnScreen(const Widget& widget, const Root& root) {
  return widget.rectangle().Transformed(glm::inverse(root.object().Matrix()) * widget.object().Matrix());
}

/// True even while a popup over the screen is still closing.
bool IsInFront(const UIBaseScreen& screen) {
  const UIScreenController& screens = UIScreenController::Instance();
  const std::string popup = screens.GetCurrentPopupName();
  return screen.onFocus() || screen.object().name == (popup.empty() ? screens.GetTopScreenName() : popup);
}

}  // namespace

void Headline::Enabled() { headlines->emplace_back(this); }
void Headline::Disabled() { std::erase(*headlines, this); }

Rectangle NoticeRectangle(const Root& root, glm::vec2 size) {
  constexpr float purseRow = 108, gap = 12, besidePause = 288, scale = 1.2f;
  const Rectangle screen = root.screen();
  const float top = screen.high.y - TopInset(root);
  Rectangle rectangle = Rectangle::Around({screen.low.x + besidePause, top - 16 - size.y / 2}, size);
  // Reads `rectangle` by reference, so it tests the place where the notice is at that moment. A
  // headline outside any screen counts too.
  const auto covered = [&](const Ref<Headline>& headline) {
    const UIBaseScreen* screen = headline->GetAbove<UIBaseScreen>();
    return (!screen || IsInFront(*screen)) && rectangle.Overlaps(RectangleOnScreen(*headline->Get<Widget>(), root));
  };
  const UIScreenController& screens = UIScreenController::Instance();
  const bool popupHasPurse = screens.isShowingPopup() && screens.GetBelow<CoinBoxSizer>();
  if (screens.GetTopScreenName() == ScreenName::run && !popupHasPurse && std::ranges::none_of(*headlines, covered))
    return rectangle;
  for (const NoticeSpot* spot : screens.GetAllBelow<NoticeSpot>())
    if (IsInFront(*spot->GetAbove<UIBaseScreen>()))
      return Rectangle::Around(RectangleOnScreen(*spot->Get<Widget>(), root).center(), size);
  size *= scale;
  const auto moveBelow = [&](float y) { rectangle = Rectangle::Around({0, y - size.y / 2}, size); };
  moveBelow(top - purseRow);
  // A move can end on another title, so the search is repeated. The limit on the moves makes sure
  // that it ends. A title whose lower side is at 400 puts the notice's upper side at 388.
  for (std::size_t moves = 0; moves < headlines->size(); ++moves) {
    const auto found = std::ranges::find_if(*headlines, covered);
    if (found == headlines->end()) break;
    moveBelow(RectangleOnScreen(*(*found)->Get<Widget>(), root).low.y - gap);
  }
  return rectangle;
}

// ---- in a run

namespace {

Global<std::vector<Ref<BesidePause>>> messages;  // those that are enabled

}  // namespace

bool BesidePause::IsTaken() { return !messages->empty() && clock.frameTime > 0; }

void BesidePause::Enabled() { messages->emplace_back(this); }
void BesidePause::Disabled() { std::erase(*messages, this); }

void BesidePause::LateStep() {
  // Messages of equal urgency don't hide each other.
  const bool hidden = std::ranges::any_of(*messages, [&](const auto& other) { return other->urgency > urgency; });
  if (std::exchange(hidden_, hidden) != hidden) Get<Widget>()->SetAlpha(hidden ? 0 : 1);
}

}  // namespace play
