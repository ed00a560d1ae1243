#include "game/ui/kit/page.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/widgets/lists/scroll_view.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/root.h"
#include "engine/widgets/widget.h"

namespace play {

DEFINE(Page)

namespace {

float TopOf(const Object& section) { return section.localPosition().y + section.Get<Widget>()->rectangle().high.y; }

}  // namespace

void Page::Created() {
  margins_ = Get<Widget>()->stretch.distances;
  FillWidth();
}

/// The room for the page may have changed since it was made or last seen.
void Page::Enabled() {
  FillWidth();
  Get<Widget>()->Enabled();
  Arrange();
}

/// Makes the page larger on a wider screen, because its sections are made for the design's width.
void Page::FillWidth() {
  constexpr float maxScale = 4 / 3.0f;
  const Root* root = Root::Of(object());
  if (!root) return;
  const float scale = std::clamp(root->width() / Root::designWidth, 1.0f, maxScale);
  const glm::vec2 reference = ReferenceRectangle::Nearest(object()).InSpaceOf(object().parent()).size();
  const glm::vec2 room = reference - glm::vec2(margins_.x + margins_.z, margins_.y + margins_.w);
  const glm::vec2 spare = room * (1 - 1 / scale) / 2.0f;  // the larger scale fills this up again
  Get<Widget>()->stretch.distances = margins_ + glm::vec4(spare, spare);
  object().SetLocalScale(scale);
}

void Page::Arrange() {
  bottom_ = 0;
  for (Object* section : sections->children()) {
    if (!section->active()) continue;
    const Rectangle rectangle = section->Get<Widget>()->rectangle();
    section->SetLocalPosition({0, bottom_ - rectangle.high.y, 0});
    bottom_ -= rectangle.size().y + gap;
  }
  end->SetLocalPosition({0, bottom_, 0});
  FitView();
  view->InvalidateBounds();
  if (const glm::vec2 back = view->ClampMove({0, 0}); back != glm::vec2(0)) view->MoveRelative(back);
}

void Page::Step() {
  FillWidth();
  if (Get<Widget>()->rectangle() != fitted_) FitView();
}

/// Fits the view to the widget. The section at the upper edge stays there.
void Page::FitView() {
  fitted_ = Get<Widget>()->rectangle();
  Panel& panel = view->panel();
  const float oldTop = panel.clip.y + panel.clip.w / 2;
  panel.clip = {fitted_.center(), fitted_.size()};
  view->MoveRelative({0, fitted_.high.y - oldTop});
}

void Page::JumpTo(const Object& section) { view->MoveRelative(PrepareScrollTo(TopOf(section))); }
void Page::JumpToTop() { view->MoveRelative(PrepareScrollTo(0)); }

void Page::ScrollIntoView(const Object& section) {
  const Panel& panel = view->panel();
  const float top = TopOf(section), bottom = top - section.Get<Widget>()->rectangle().size().y;
  const float above = panel.View().high.y - panel.softness.y - top;
  const float below = panel.View().low.y + panel.softness.y - bottom;
  if (above < 0) view->MoveRelative({0, above});
  else if (below > 0) view->MoveRelative({0, std::min(above, below)});
}

void Page::ScrollTo(const Object& section) {
  constexpr float strength = 10;
  const glm::vec2 offset = PrepareScrollTo(TopOf(section));
  view->SpringTo(glm::vec2(view->object().localPosition()) + offset, strength);
}

/// Returns how far the view has to move until this height is at its upper edge. Stops the view, and moves the end of
/// the page down if the page is too short for that.
glm::vec2 Page::PrepareScrollTo(float top) {
  FitView();
  view->StopSpring();
  view->momentum = glm::vec2(0);
  const Panel& panel = view->panel();
  const float room = fitted_.size().y - 2 * panel.softness.y;
  end->SetLocalPosition({0, std::min(bottom_, top - room), 0});
  view->InvalidateBounds();
  return {0, panel.View().high.y - panel.softness.y - top};
}

}  // namespace play
