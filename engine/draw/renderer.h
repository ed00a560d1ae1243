#pragma once

#include <memory>
#include <vector>

#include "engine/core/bounds.h"
#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/draw/material.h"

namespace play {

class Painter;
struct CullingGroup;

/// Whatever a camera can see: meshes, skins, particles, trails.
class Renderer : public Component {
 public:
  COMPONENT(Renderer, materials)
  std::vector<Asset<Material>> materials;  // one for each part of the mesh; shared with other renderers

  /// Replaces the materials with copies that no other renderer uses, and returns them. Later calls return the same
  /// copies.
  std::vector<Asset<Material>>& OwnMaterials();
  Asset<Material> material() const { return materials.empty() ? Asset<Material>() : materials.front(); }

  /// The box around it in the world, at its current position and in its current pose.
  virtual play::Bounds Bounds() const = 0;

  /// Raised with true when the first camera sees the renderer, and with false when the last one no longer does.
  Event<bool>& visibleChanged();
  bool visible() const { return visible_; }  // in the last frame; always false until visibleChanged() has been called

  void Enabled() override;
  void Disabled() override;

  /// Adds its meshes to the painter. Called for each camera that sees it.
  virtual void Draw(Painter& painter) const = 0;
  virtual bool hasDynamicBounds() const { return !bends(); }  // its bounds change even while its object stays still
  bool bends() const;                                         // whether it bends with the world; silhouettes don't

 protected:
  const Material* MaterialOf(std::size_t part) const;  // parts without a material of their own use the last one

 private:
  friend class Culler;
  void SetVisible(bool visible);
  std::unique_ptr<Event<bool>> visibleChanged_;
  std::vector<Asset<Material>> owned_;
  CullingGroup* group_ = nullptr;  // its group in the Culler; null if its bounds are dynamic
  int groupIndex_ = -1;            // its index in that group, or else among the Culler's dynamic renderers
  bool visible_ = false;
};

}  // namespace play
