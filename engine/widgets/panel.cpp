/*
 * Works out the area a panel shows, with Corners built on View and View on finalClip, and finds
 * the nearest panel by walking up the tree.
 */
#include "engine/widgets/panel.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/widgets/root.h"

namespace play {

glm::vec4 Panel::finalClip() const {
  if (clips()) return clip + glm::vec4(clipOffset, 0, 0);
  const Root* root = Root::Of(object());
  // The product of the matrices takes the screen from the root's space into this object's; without
  // a root, the size is zero.
  const Rectangle screen =
      root ? root->screen().Transformed(glm::inverse(object().Matrix()) * root->object().Matrix()) : Rectangle();
  return {screen.center(), screen.size()};
}

Rectangle Panel::View() const {
  const glm::vec4 final = finalClip();
  return Rectangle::Around({final.x, final.y}, {final.z, final.w});
}

std::array<glm::vec3, 4> Panel::Corners() const {
  const Rectangle view = View();
  return {object().ToWorld({view.low, 0}), object().ToWorld({view.low.x, view.high.y, 0}),
          object().ToWorld({view.high, 0}), object().ToWorld({view.high.x, view.low.y, 0})};
}

float Panel::FiniteAlpha() const {
  // NaN or infinity leaves the last finite value in place, 1 at first.
  if (std::isfinite(alpha)) finiteAlpha_ = glm::clamp(alpha, 0.0f, 1.0f);
  return finiteAlpha_;
}

Panel* Panel::Of(const Object& object) {
  for (const Object* each = &object; each; each = each->parent())
    if (Panel* panel = each->Get<Panel>(); panel && panel->enabled()) return panel;
  return nullptr;
}

Panel* Panel::parentPanel() const { return object().parent() ? Of(*object().parent()) : nullptr; }

DEFINE(Panel)

}  // namespace play
