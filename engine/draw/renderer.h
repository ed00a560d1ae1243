#pragma once

#include <memory>
#include <vector>

#include "engine/core/bounds.h"
#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/draw/material.h"

namespace play {

class Painter;
struct CrowdGroup;

/// Whatever a camera can see: meshes, skins, particles, trails.
class Renderer : public Component {
 public:
  COMPONENT(Renderer, materials)
  std::vector<Asset<Material>> materials;  // one for each part of the mesh; shared with other renderers

  /// Its materials as copies that no other renderer uses, made the first time it is asked.
  std::vector<Asset<Material>>& OwnMaterials();
  Asset<Material> material() const { return materials.empty() ? Asset<Material>() : materials.front(); }

  /// The box around it in the world, at its present place and pose.
  virtual play::Bounds Bounds() const = 0;

  /// Raised with true when the first camera sees it and with false when the last one no longer does.
  Event<bool>& visibleChanged();
  bool visible() const { return visible_; }  // at the last frame; kept for those whose event someone has asked for

  void Enabled() override;
  void Disabled() override;

  /// Hands over what is to be drawn, for a camera that sees it.
  virtual void Draw(Painter& painter) const = 0;
  virtual bool restless() const { return !bends(); }  // its bounds change without its object being moved
  bool bends() const;                                 // with the world; silhouettes don't

 protected:
  const Material* MaterialOf(std::size_t part) const;  // the last one stands for those that are missing

 private:
  friend class Crowd;
  void SetVisible(bool visible);
  std::unique_ptr<Event<bool>> visibleChanged_;
  std::vector<Asset<Material>> owned_;
  CrowdGroup* group_ = nullptr;  // of the crowd, and its place there
  int place_ = -1;
  bool visible_ = false;
};

}  // namespace play
