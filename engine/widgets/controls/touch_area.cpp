#include "engine/widgets/controls/touch_area.h"

#include "engine/core/fields.h"
#include "engine/draw/camera.h"
#include "engine/widgets/order.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/widget.h"
#include "engine/widgets/widget_camera.h"

namespace play {

Rectangle TouchArea::rectangle() const {
  Rectangle own = Rectangle::Around(offset, size);
  if (size != glm::vec2(0)) return own;
  if (const Widget* widget = Get<Widget>()) own = widget->rectangle();
  else if (const Panel* panel = Get<Panel>()) own = panel->View();
  return {own.low + offset, own.high + offset};
}

bool TouchArea::Holds(const glm::vec3& world) const {
  const glm::mat4& matrix = object().Matrix();
  const float turned = matrix[0].x * matrix[1].y - matrix[1].x * matrix[0].y;
  if (turned == 0) return false;
  const glm::vec2 way = glm::vec2(world) - glm::vec2(matrix[3]);
  return rectangle().Holds(
      glm::vec2(way.x * matrix[1].y - way.y * matrix[1].x, way.y * matrix[0].x - way.x * matrix[0].y) / turned);
}

bool TouchArea::TakesTouches() const {
  for (const Object* above = &object(); above; above = above->parent())
    if (const TouchLock* lock = above->Get<TouchLock>(); lock && lock->enabled()) return false;
  return Running();
}

namespace {

bool IsCutAway(const Panel* panel, const glm::vec3& world) {
  for (; panel; panel = panel->above())
    if (panel->clips() && !panel->View().Holds(glm::vec2(panel->object().ToLocal(world)))) return true;
  return false;
}

bool IsAt(const Order::Place& place, unsigned layers, const glm::vec3& world) {
  return place.area && place.area->Running() && (layers >> place.object->layer & 1) && place.area->Holds(world) &&
         !IsCutAway(place.panel, world) && place.area->TakesTouches();
}

}  // namespace

std::vector<TouchArea*> TouchAreasAt(const WidgetCamera& camera, const glm::vec2& pixels) {
  std::vector<TouchArea*> found;
  const glm::vec3 world = camera.ToWorld(pixels);
  for (const int place : order->Sorted())
    if (IsAt((*order)[place], camera.camera().layers, world)) found.push_back((*order)[place].area);
  return found;
}

TouchArea* TopTouchAreaAt(const WidgetCamera& camera, const glm::vec2& pixels) {
  const glm::vec3 world = camera.ToWorld(pixels);
  const std::span<const int> sorted = order->Sorted();
  for (std::size_t i = sorted.size(); i-- > 0;)
    if (IsAt((*order)[sorted[i]], camera.camera().layers, world)) return (*order)[sorted[i]].area;
  return nullptr;
}

DEFINE(TouchArea)
DEFINE(TouchLock)

}  // namespace play
