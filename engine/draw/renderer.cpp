/*
 * Registers enabled renderers with the culler, hands out private copies of materials, and reports
 * changes of visibility.
 */
#include "engine/draw/renderer.h"

#include "engine/core/fields.h"
#include "engine/draw/culler.h"
#include "engine/draw/shader.h"

namespace play {

void Renderer::Enabled() { culler->Add(*this); }
void Renderer::Disabled() { culler->Remove(*this); }

std::vector<Asset<Material>>& Renderer::OwnMaterials() {
  owned_.resize(materials.size());
  // Copies are remembered in `owned_`, so an unchanged slot is skipped, while a material assigned
  // since then is copied in its turn.
  for (std::size_t i = 0; i < materials.size(); ++i)
    if (materials[i] && materials[i] != owned_[i]) materials[i] = owned_[i] = materials[i]->Copy();
  return materials;
}

Event<bool>& Renderer::visibleChanged() {
  if (!visibleChanged_) {
    visibleChanged_ = std::make_unique<Event<bool>>();
    culler->Watch(*this);
  }
  return *visibleChanged_;
}

// Needs the event that visibleChanged() creates; without it, a change would dereference null.
void Renderer::SetVisible(bool visible) {
  if (visible == visible_) return;
  visible_ = visible;
  (*visibleChanged_)(visible);
}

const Material* Renderer::MaterialOf(std::size_t part) const {
  return materials.empty() ? nullptr : materials[std::min(part, materials.size() - 1)].get();
}

// The first material decides for all parts.
bool Renderer::bends() const {
  const Material* own = materials.empty() ? nullptr : materials.front().get();
  return !own || own->GetShader().placement != Shader::Placement::Straight;
}

DEFINE(Renderer)

}  // namespace play
