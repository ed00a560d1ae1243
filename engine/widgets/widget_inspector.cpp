#include "engine/widgets/widget_inspector.h"

#include "engine/device/window.h"
#include "engine/draw/camera.h"
#include "engine/widgets/controls/pointer.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/root.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget_camera.h"
#include "engine/widgets/z_order.h"

namespace play {

WidgetInspector::WidgetInspector() { screenInspectors->push_back(this); }

/// The name of the root's child that contains the topmost widget or touch area.
std::optional<std::string> WidgetInspector::Front() {
  const std::span<const int> sorted = zOrder->Sorted();
  for (std::size_t i = sorted.size(); i-- > 0;) {
    const ZOrder::Entry& entry = (*zOrder)[sorted[i]];
    // A plain Widget draws nothing.
    const bool drawn = entry.widget && entry.widget->Running() && typeid(*entry.widget) != typeid(Widget);
    if (entry.isModelView && zOrder->ModelsOf(entry).empty()) continue;
    if (!entry.object || !(drawn || (entry.area && entry.area->Running()))) continue;
    const Object* top = entry.object;
    while (top->parent() && top->parent() != &entry.root->object()) top = top->parent();
    if (top->parent()) return top->name;
  }
  return {};
}

namespace {

/// The pixels that an object covers: its touch area or widget or, if it has neither, everything below it in the tree.
Rectangle PixelRectangle(const Object& object, const WidgetCamera& camera) {
  Rectangle pixels;
  const auto grow = [&](const Rectangle& own) {
    const glm::vec2 one = camera.ToPixels(object.ToWorld({own.low, 0})),
                    other = camera.ToPixels(object.ToWorld({own.high, 0}));
    pixels.Grow({glm::min(one, other), glm::max(one, other)});
  };
  if (const TouchArea* area = object.Get<TouchArea>(); area && area->Running()) grow(area->rectangle());
  else if (const Widget* widget = object.Get<Widget>()) grow(widget->rectangle());
  else
    for (const Object* child : object.children())
      if (child->ActiveInScene()) pixels.Grow(PixelRectangle(*child, camera));
  return pixels;
}

}  // namespace

std::optional<ScreenInspector::Area> WidgetInspector::AreaOf(const Object& object) {
  const WidgetCamera* camera = object.ActiveInScene() && Root::Of(object) ? WidgetCamera::For(object.layer) : nullptr;
  if (!camera) return {};
  const glm::vec2 screen(window->size());
  Rectangle pixels = PixelRectangle(object, *camera).Intersection({{0, 0}, screen});
  for (const Panel* panel = Panel::Of(object); panel; panel = panel->parentPanel())
    if (panel->clips()) {
      const auto corners = panel->Corners();
      pixels = pixels.Intersection({camera->ToPixels(corners[0]), camera->ToPixels(corners[2])});
    }
  if (pixels.empty()) return {};
  return Area{{pixels.low.x, screen.y - pixels.high.y}, pixels.size()};
}

std::optional<std::string> WidgetInspector::TextOf(const Object& object) {
  const Label* label = object.GetBelow<Label>();
  if (!label) return {};
  return label->shownText();
}

std::string WidgetInspector::CoverOf(const Object& object, glm::vec2 point) {
  const PointerInput::Target target = pointerInput->TargetAt({point.x, static_cast<float>(window->size().y) - point.y});
  // A touch area inside the object doesn't cover it, nor does one that contains it, such as a list that can be dragged.
  const bool own = !target.object || target.object->IsBelow(object) || object.IsBelow(*target.object);
  return own ? std::string() : target.object->Path();
}

}  // namespace play
