/*
 * Draws a texture on the widget's rectangle or on given quads, and counts the calls of SetQuads so
 * that CheckForChanges needn't compare the quads.
 */
#include "engine/widgets/picture.h"

#include "engine/core/fields.h"
#include "engine/widgets/widget_shape.h"

namespace play {

void Picture::SetQuads(std::vector<Rectangle> quads) {
  quads_ = std::move(quads);
  ++quadsVersion_;
}

glm::ivec2 Picture::SizeOrNatural(glm::ivec2 requested) const {
  const glm::ivec2 natural = texture ? texture->size() : glm::ivec2(0);
  return {requested.x > 0 ? requested.x : natural.x, requested.y > 0 ? requested.y : natural.y};
}

bool Picture::CheckForChanges() {
  // Runs before the `||` below, which would skip it whenever the widget itself has changed.
  const bool changed = StoreIfChanged(lastFields_, std::tuple(texture.get(), area, quadsVersion_));
  return Widget::CheckForChanges() || changed;
}

void Picture::Build(WidgetShape& shape) {
  if (!texture && !quads_) return;  // quads without a texture have a plain colour
  const glm::vec4 opaqueColor(glm::vec3(color), 1);
  if (!material_ || !(materialTexture_ == texture)) material_ = MakeMaterial(texture, false);
  materialTexture_ = texture;
  // `area` counts from the bottom and v from the top: {0, 0, 1, 0.25} gives v from 0.75 to 1.
  const glm::vec4 uv{area.x, 1 - area.y - area.w, area.x + area.z, 1 - area.y};
  if (!quads_) return shape.Add(material_, rectangle(), uv, opaqueColor);
  for (const Rectangle& quad : *quads_) shape.Add(material_, quad, uv, opaqueColor);
}

DEFINE(Picture)

}  // namespace play
