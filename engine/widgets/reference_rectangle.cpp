#include "engine/widgets/reference_rectangle.h"

#include <glm/gtc/matrix_inverse.hpp>

#include "engine/core/object.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/root.h"
#include "engine/widgets/widget.h"

namespace play {

ReferenceRectangle ReferenceRectangle::Of(const Widget& widget) { return {&widget.object(), widget.content()}; }

ReferenceRectangle ReferenceRectangle::Nearest(const Object& object) {
  const Widget* above = object.parent() ? object.parent()->GetAbove<Widget>(true) : nullptr;
  return above ? Of(*above) : Screen(object);
}

ReferenceRectangle ReferenceRectangle::Screen(const Object& object) {
  const Root* root = Root::Of(object);
  return {root ? &root->object() : nullptr,
          root ? root->screen() : Rectangle::Around({0, 0}, {Root::designWidth, Root::designHeight})};
}

namespace {

/// Whether the object is a whole screen or popup, which has the outermost panel. These move while they enter or leave,
/// and that must not affect what is anchored or stretched inside them.
bool IsScreen(const Object& object) { return object.Get<Panel>() && !Panel::Of(*object.parent()); }

/// The matrix from an object's local space to that of an object above it in the tree. It avoids world space, where
/// rounding errors would be larger.
std::optional<glm::mat4> Up(const Object* from, const Object* above) {
  glm::mat4 transform(1);
  for (; from != above; from = from->parent()) {
    if (!from || !from->parent()) return {};
    if (IsScreen(*from)) continue;
    glm::mat4 step = glm::mat4_cast(from->localRotation());
    for (int axis = 0; axis < 3; ++axis) step[axis] *= from->localScale()[axis];
    step[3] = glm::vec4(from->localPosition(), 1);
    transform = step * transform;
  }
  return transform;
}

}  // namespace

Rectangle ReferenceRectangle::InSpaceOf(const Object* space) const {
  if (!object || !space || object == space) return localRectangle;
  const std::optional<glm::mat4> up = Up(space, object);
  const glm::mat4 transform = up ? *up : glm::affineInverse(object->Matrix()) * space->Matrix();
  if (glm::determinant(transform) == 0) return localRectangle;  // while an animation starts at scale 0
  return localRectangle.Transformed(glm::affineInverse(transform));
}

}  // namespace play
