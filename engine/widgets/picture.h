#pragma once

#include <optional>
#include <vector>

#include "engine/draw/texture.h"
#include "engine/widgets/widget.h"

namespace play {

/// Shows a texture, for example a downloaded picture.
class Picture : public Widget {
 public:
  COMPONENT(Picture, texture, area)
  Asset<Texture> texture;
  glm::vec4 area{0, 0, 1, 1};  // the part of the texture that is shown: left, bottom, width, height in 0..1

  void SetTexture(Asset<Texture> value) { texture = std::move(value); }
  /// Draws these quads instead of its own rectangle, in the object's local space: for carets and selections.
  void SetQuads(std::vector<Rectangle> quads);

  bool CheckForChanges() override;
  void Build(WidgetShape& shape) override;
  glm::ivec2 SizeOrNatural(glm::ivec2 requested) const override;

 private:
  std::optional<std::vector<Rectangle>> quads_;
  int quadsVersion_ = 0;  // counts the calls of SetQuads
  std::tuple<Texture*, glm::vec4, int> lastFields_;
  Asset<Material> material_;
  Asset<Texture> materialTexture_;  // the texture that `material_` shows
};

}  // namespace play
