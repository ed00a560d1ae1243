#include "engine/widgets/screen_sight.h"

#include "engine/device/window.h"
#include "engine/draw/camera.h"
#include "engine/widgets/controls/pointer.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/order.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/root.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget_camera.h"

namespace play {

ScreenSight::ScreenSight() { sights->push_back(this); }

/// The name of the root's child that contains the topmost widget or touch area.
std::optional<std::string> ScreenSight::Front() {
  const std::span<const int> sorted = order->Sorted();
  for (std::size_t i = sorted.size(); i-- > 0;) {
    const Order::Place& place = (*order)[sorted[i]];
    const bool drawn =
        place.widget && place.widget->Running() && typeid(*place.widget) != typeid(Widget);  // that draws nothing
    if (place.isView && order->ModelsOf(place).empty()) continue;
    if (!place.object || !(drawn || (place.area && place.area->Running()))) continue;
    const Object* top = place.object;
    while (top->parent() && top->parent() != &place.root->object()) top = top->parent();
    if (top->parent()) return top->name;
  }
  return {};
}

namespace {

/// The pixels that an object covers: its touch area or widget or, if it has neither, everything below it in the tree.
Rectangle PlaceOf(const Object& object, const WidgetCamera& camera) {
  Rectangle place;
  const auto grow = [&](const Rectangle& own) {
    const glm::vec2 one = camera.ToPixels(object.ToWorld({own.low, 0})),
                    other = camera.ToPixels(object.ToWorld({own.high, 0}));
    place.Grow({glm::min(one, other), glm::max(one, other)});
  };
  if (const TouchArea* area = object.Get<TouchArea>(); area && area->Running()) grow(area->rectangle());
  else if (const Widget* widget = object.Get<Widget>()) grow(widget->rectangle());
  else
    for (const Object* child : object.children())
      if (child->ActiveInScene()) place.Grow(PlaceOf(*child, camera));
  return place;
}

}  // namespace

std::optional<Sight::Area> ScreenSight::AreaOf(const Object& object) {
  const WidgetCamera* camera = object.ActiveInScene() && Root::Of(object) ? WidgetCamera::For(object.layer) : nullptr;
  if (!camera) return {};
  const glm::vec2 screen(window->size());
  Rectangle place = PlaceOf(object, *camera).Cut({{0, 0}, screen});
  for (const Panel* panel = Panel::Of(object); panel; panel = panel->above())
    if (panel->clips()) {
      const auto corners = panel->Corners();
      place = place.Cut({camera->ToPixels(corners[0]), camera->ToPixels(corners[2])});
    }
  if (place.empty()) return {};
  return Area{{place.low.x, screen.y - place.high.y}, place.size()};
}

std::optional<std::string> ScreenSight::TextOf(const Object& object) {
  const Label* label = object.GetBelow<Label>();
  if (!label) return {};
  return label->shownText();
}

std::string ScreenSight::CoverOf(const Object& object, glm::vec2 point) {
  const Pointers::Target target = pointers->TargetAt({point.x, static_cast<float>(window->size().y) - point.y});
  // A touch area inside the object doesn't cover it, nor does one that contains it, such as a list that can be dragged.
  const bool own = !target.object || target.object->IsBelow(object) || object.IsBelow(*target.object);
  return own ? std::string() : target.object->Path();
}

}  // namespace play
