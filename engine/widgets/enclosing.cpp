#include "engine/widgets/enclosing.h"

#include "engine/core/object.h"
#include "engine/widgets/lists/wrap_list.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/widget.h"

namespace play {

namespace {

/// Collects the rectangle around several others. Unlike Rectangle::Grow, it counts even a rectangle without a size,
/// because a widget that marks the end of a list may have none.
struct Growing {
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

void Add(const Object& object, const glm::mat4& toTop, bool itself, Growing& growing) {
  if (const auto* list = object.Get<WrapList>()) {
    if (const Rectangle whole = list->Whole(); !whole.empty()) growing.Add(whole.Moved(toTop));
    return;
  }
  if (const Panel* panel = object.Get<Panel>(); itself && panel && panel->clips()) {
    growing.Add(panel->View().Moved(toTop));
    return;
  }
  for (const Component* component : object.components())
    if (const auto* widget = dynamic_cast<const Widget*>(component); widget && itself && widget->enabled())
      growing.Add(widget->rectangle().Moved(toTop));
  for (const Object* child : object.children())
    if (child->active()) Add(*child, toTop * ToParent(*child), true, growing);
}

Rectangle RectangleAround(const Object& object, bool itself) {
  Growing growing;
  Add(object, glm::mat4(1), itself, growing);
  return growing.around;
}

}  // namespace

Rectangle Enclosing(const Object& object) { return RectangleAround(object, true); }
Rectangle EnclosingChildren(const Object& object) { return RectangleAround(object, false); }

}  // namespace play
