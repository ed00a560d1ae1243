#include "engine/widgets/reference_rectangle.h"

#include <glm/gtc/matrix_inverse.hpp>

#include "engine/core/object.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/root.h"
#include "engine/widgets/widget.h"

namespace play {

ReferenceRectangle ReferenceRectangle::Of(const Widget& widget) {
  return {&widget.object(), widget.contentRectangle()};
}

ReferenceRectangle ReferenceRectangle::Nearest(const Object& object) {
  const Widget* widget = object.parent() ? object.parent()->GetAbove<Widget>(true) : nullptr;
  return widget ? Of(*widget) : Screen(object);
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
std::optional<glm::mat4> MatrixToAncestor(const Object* from, const Object* ancestor) {
  glm::mat4 transform(1);
  for (; from != ancestor; from = from->parent()) {
    if (!from || !from->parent()) return {};
    if (IsScreen(*from)) continue;
    transform = from->LocalMatrix() * transform;
  }
  return transform;
}

}  // namespace

Rectangle ReferenceRectangle::InSpaceOf(const Object* space) const {
  if (!object || !space || object == space) return localRectangle;
  const std::optional<glm::mat4> toAncestor = MatrixToAncestor(space, object);
  const glm::mat4 transform = toAncestor ? *toAncestor : glm::affineInverse(object->Matrix()) * space->Matrix();
  if (glm::determinant(transform) == 0) return localRectangle;  // while an animation starts at scale 0
  return localRectangle.Transformed(glm::affineInverse(transform));
}

}  // namespace play
