#include "engine/widgets/widget_bounds.h"

#include "engine/core/object.h"
#include "engine/widgets/lists/recycling_list.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/widget.h"

namespace play {

namespace {

/// Collects the rectangle around several others. Unlike Rectangle::Grow, it counts even a rectangle without a size,
/// because a widget that marks the end of a list may have none.
struct RectangleUnion {
  Rectangle around;
  bool any = false;
  void Add(const Rectangle& other) {
    around = any ? Rectangle{glm::min(around.low, other.low), glm::max(around.high, other.high)} : other;
    any = true;
  }
};

/// The matrix from an object's local space to its parent's.
glm::mat4 ToParent(const Object& object) {
  glm::mat4 matrix = glm::mat4_cast(object.localRotation());
  for (int axis = 0; axis < 3; ++axis) matrix[axis] *= object.localScale()[axis];
  matrix[3] = glm::vec4(object.localPosition(), 1);
  return matrix;
}

void Add(const Object& object, const glm::mat4& toTop, bool itself, RectangleUnion& bounds) {
  if (const auto* list = object.Get<RecyclingList>()) {
    if (const Rectangle whole = list->FullRectangle(); !whole.empty()) bounds.Add(whole.Transformed(toTop));
    return;
  }
  if (const Panel* panel = object.Get<Panel>(); itself && panel && panel->clips()) {
    bounds.Add(panel->View().Transformed(toTop));
    return;
  }
  for (const Component* component : object.components())
    if (const auto* widget = dynamic_cast<const Widget*>(component); widget && itself && widget->enabled())
      bounds.Add(widget->rectangle().Transformed(toTop));
  for (const Object* child : object.children())
    if (child->active()) Add(*child, toTop * ToParent(*child), true, bounds);
}

Rectangle RectangleAround(const Object& object, bool itself) {
  RectangleUnion bounds;
  Add(object, glm::mat4(1), itself, bounds);
  return bounds.around;
}

}  // namespace

Rectangle WidgetBounds(const Object& object) { return RectangleAround(object, true); }
Rectangle ChildWidgetBounds(const Object& object) { return RectangleAround(object, false); }

}  // namespace play
