/*
 * Adjusts scroll views in three independent ways. The first measures how far its object has moved
 * since the start, and takes rows from the front of its list to the back. The second corrects the
 * scroll position in each step. The third derives the sizes and positions of the scroll bar,
 * panel, touch area and grid from the root's height, at the start and again on request.
 */
#include "game/reserve/scroll_view_adjusters.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/root.h"
#include "engine/widgets/sprite.h"

namespace play {

DEFINE(ScrollViewOptimize)
DEFINE(ScrollPanelPixelPerfect)
DEFINE(ScrollViewHeightResizer)

namespace {

void SetY(Object& object, float y) { object.SetLocalPosition({object.localPosition().x, y, object.localPosition().z}); }

}  // namespace

// ---- ScrollViewOptimize

void ScrollViewOptimize::Started() {
  ScrollView::Started();
  dragStarted.Add(this, &ScrollViewOptimize::OnDragStart);
  dragFinished.Add(this, &ScrollViewOptimize::OnDragFinished);
  // RefreshUI measures the scrolled distance from this position.
  originPanelY_ = object().localPosition().y;
}

void ScrollViewOptimize::RefreshUI() {
  const auto heightOf = [this](int row) { return row <= 12 && row % 4 == 0 ? tipHeight : cellHeight; };
  const float scrolled = object().localPosition().y - originPanelY_;
  // Adds up row heights until they cover the scrolled distance. With the default heights, 250
  // gives 110, 210, 310, so `first` is row 2. The check of cellHeight ends the loop when ordinary
  // rows have no height and the sum would stop growing.
  int first = -1, sum = 0;
  while (static_cast<float>(sum) < scrolled && cellHeight > 0) sum += heightOf(++first);
  // Adds the rows below the first visible one. In the same example, rows 3 to 12 add 7 * 100 + 3 *
  // 110, which makes 1340.
  for (int row = first + 1; row <= first + initCount; ++row) sum += heightOf(row);
  for (; lastStart_ < first && !children.empty(); ++lastStart_) {
    std::ranges::rotate(children, children.begin() + 1);
    children.back()->SetLocalPosition({0, static_cast<float>(sum), 0});
  }
  lastStart_ = first;
}

// ---- ScrollPanelPixelPerfect

void ScrollPanelPixelPerfect::Step() {
  const Root* root = Root::Of(object());
  ScrollView* view = Get<ScrollView>();
  if (!root || !view) return;
  const float y = object().localPosition().y;
  // For example, y = 10.3 with a pixel size of 0.5 is 20.6 pixels, which rounds to 21 and gives
  // 10.5. The view then moves by 0.2.
  const float aligned = static_cast<float>(RoundHalfEven(y / root->pixelSize())) * root->pixelSize();
  if (aligned != y) view->MoveRelative({0, aligned - y});
}

// ---- ScrollViewHeightResizer

void ScrollViewHeightResizer::Started() {
  // The list is arranged below anyway, so a request that is already set would only repeat the work
  // in the first step.
  rearrange = false;
  const std::pair<bool, std::string> parts[] = {
      {!scrollBar, "ScrollBar"}, {!scrollCollider, "ScrollCollider"}, {!scrollPanel, "ScrollPanel"}, {!grid, "Grid"}};
  // Names every part that is absent, not just the first. RearrangeWidgets then returns without
  // changing anything.
  for (const auto& [missing, name] : parts)
    if (missing) LogError(name + " not set in ScrollViewHeightResizer", this);
  RearrangeWidgets();
}

void ScrollViewHeightResizer::Step() {
  if (!std::exchange(rearrange, false)) return;
  LogInfo("ScrollViewResizer update (rearrange)" + object().name);
  RearrangeWidgets();
}

void ScrollViewHeightResizer::RearrangeWidgets() {
  // Returning here leaves isCalculated_ false, so the getters below try again at their next call.
  if (!scrollBar || !scrollCollider || !scrollPanel || !grid) return;
  const Root* root = Root::Of(object());
  if (!root) return LogWarning("Root is not set in the UIScreenController", this);
  const float height = static_cast<float>(root->height()) - Height;
  scrollPanel->clip.w = height;
  // Cancels the panel's clip offset: the position and the offset add up to 0.
  SetY(scrollPanel->object(), -scrollPanel->clipOffset.y);
  SetY(*grid, 0);
  SetY(*scrollCollider, centerOffset);
  if (TouchArea* area = scrollCollider->Get<TouchArea>()) area->size = {scrollPanel->clip.z, height};

  const int rounded = RoundHalfEven(height);
  if (scrollBar->background) scrollBar->background->SetHeight(rounded);
  if (scrollBar->foreground) scrollBar->foreground->SetHeight(rounded);
  // Integer division: a bar of 981 is placed at 490.
  SetY(scrollBar->object(), static_cast<float>(rounded / 2));

  // Blockers are added in the first complete pass only. Without this, every rearrangement would
  // add more of them.
  if (std::exchange(isCalculated_, true)) return;
  const Rectangle screen = root->screen();
  // The blockers reach from the edges of the touch area to the edges of the screen.
  if (addTopCollider) AddBlocker("TopScrollBlocker", centerOffset + height / 2, screen.high.y, root->width());
  if (addBottomCollider) AddBlocker("BottomScrollBlocker", screen.low.y, centerOffset - height / 2, root->width());
}

void ScrollViewHeightResizer::AddBlocker(const char* name, float low, float high, float width) {
  Object& blocker = MakeObject(name, &object());
  blocker.layer = object().layer;
  // With low = 490 and high = 640, the area is centred on 565 and 150 high.
  SetY(blocker, (low + high) / 2);
  blocker.Add<TouchArea>([&](TouchArea& area) { area.size = {width, high - low}; });
}

glm::vec4 ScrollViewHeightResizer::clipping() {
  // A caller may ask before Started() has run, so the layout is made on demand.
  if (!isCalculated_) RearrangeWidgets();
  return scrollPanel ? scrollPanel->finalClip() : glm::vec4(0);
}

glm::vec3 ScrollViewHeightResizer::scrollPanelPosition() {
  if (!isCalculated_) RearrangeWidgets();
  return scrollPanel ? scrollPanel->object().localPosition() : glm::vec3(0);
}

}  // namespace play
