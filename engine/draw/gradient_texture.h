#pragma once

#include <array>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include "engine/content/assets.h"

namespace play {

class Texture;

/// A gradient as a texture, from left to right. Without a graphics card, reading a colour from it is twice as fast as
/// mixing the colour for each pixel. All rows show the same colours, but the first row rounds them down, the last one
/// up, and the others in between. So a shader can dither by picking rows at random.
class GradientTexture {
 public:
  using Colors = std::array<glm::vec4, 4>;
  using MixFunction = glm::vec3 (*)(const Colors& colors, float fraction);
  explicit GradientTexture(MixFunction mix);

  void Set(const Colors& colors);  // costs nothing if the colours haven't changed
  void Bind(unsigned unit) const;  // leaves texture unit 0 active

 private:
  void Fill();

  MixFunction mix_;
  Colors colors_{};
  Asset<Texture> texture_;
};

}  // namespace play
