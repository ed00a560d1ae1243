/*
 * Finds the touch areas under a point of the screen by converting it to the world and testing the
 * entries of the shared zOrder. An entry counts if its layer is visible to the camera, its area
 * contains the point, no panel clips it there and no TouchLock blocks it.
 */
#include "engine/widgets/controls/touch_area.h"

#include "engine/core/fields.h"
#include "engine/draw/camera.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/widget.h"
#include "engine/widgets/widget_camera.h"
#include "engine/widgets/z_order.h"

namespace play {

Rectangle TouchArea::rectangle() const {
  Rectangle area = Rectangle::Around(offset, size);
  // With a size of its own, the area is centred on `offset`; otherwise `offset` shifts the
  // borrowed rectangle.
  if (size != glm::vec2(0)) return area;
  if (const Widget* widget = Get<Widget>()) area = widget->rectangle();
  else if (const Panel* panel = Get<Panel>()) area = panel->View();
  return {area.low + offset, area.high + offset};
}

bool TouchArea::Contains(const glm::vec3& world) const {
  const glm::mat4& matrix = object().Matrix();
  const float determinant = matrix[0].x * matrix[1].y - matrix[1].x * matrix[0].y;
  // An object scaled to nothing has no inverse and can't be touched.
  if (determinant == 0) return false;
  const glm::vec2 delta = glm::vec2(world) - glm::vec2(matrix[3]);
  // Inverts the 2x2 part of the matrix and ignores depth. At scale 2 the determinant is 4, so a
  // delta of (10, 6) becomes (5, 3).
  return rectangle().Contains(
      glm::vec2(delta.x * matrix[1].y - delta.y * matrix[1].x, delta.y * matrix[0].x - delta.x * matrix[0].y) /
      determinant);
}

bool TouchArea::TakesTouches() const {
  for (const Object* above = &object(); above; above = above->parent())
    if (const TouchLock* lock = above->Get<TouchLock>(); lock && lock->enabled()) return false;
  return Running();
}

namespace {

bool IsClipped(const Panel* panel, const glm::vec3& world) {
  // An outer panel can cut away what an inner one still shows, so all of them are asked.
  for (; panel; panel = panel->parentPanel())
    if (panel->clips() && !panel->View().Contains(glm::vec2(panel->object().ToLocal(world)))) return true;
  return false;
}

bool IsAt(const ZOrder::Entry& entry, unsigned layers, const glm::vec3& world) {
  return entry.area && entry.area->Running() && (layers >> entry.object->layer & 1) && entry.area->Contains(world) &&
         !IsClipped(entry.panel, world) && entry.area->TakesTouches();
}

}  // namespace

std::vector<TouchArea*> TouchAreasAt(const WidgetCamera& camera, const glm::vec2& pixels) {
  std::vector<TouchArea*> found;
  const glm::vec3 world = camera.ToWorld(pixels);
  for (const int index : zOrder->Sorted())
    if (IsAt((*zOrder)[index], camera.camera().layers, world)) found.push_back((*zOrder)[index].area);
  return found;
}

TouchArea* TopTouchAreaAt(const WidgetCamera& camera, const glm::vec2& pixels) {
  const glm::vec3 world = camera.ToWorld(pixels);
  const std::span<const int> sorted = zOrder->Sorted();
  // Runs backwards because the topmost entry is last, and stops at the first match.
  for (std::size_t i = sorted.size(); i-- > 0;)
    if (IsAt((*zOrder)[sorted[i]], camera.camera().layers, world)) return (*zOrder)[sorted[i]].area;
  return nullptr;
}

DEFINE(TouchArea)
DEFINE(TouchLock)

}  // namespace play
