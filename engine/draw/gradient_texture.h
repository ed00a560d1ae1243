#pragma once

#include <array>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include "engine/content/assets.h"

namespace play {

class Texture;

/// A gradient as a texture, from left to right. Without a graphics card, looking a colour up takes a pixel half as long
/// as mixing it from uniforms. The rows differ only in how they round, from down to up, for who wants to dither.
class GradientTexture {
 public:
  using Colors = std::array<glm::vec4, 4>;
  using Mix = glm::vec3 (*)(const Colors& colors, float share);
  explicit GradientTexture(Mix mix);

  void Set(const Colors& colors);  // costs nothing while they stay the same
  void Bind(unsigned unit) const;  // leaves the first unit active

 private:
  void Fill();

  Mix mix_;
  Colors colors_{};
  Asset<Texture> texture_;
};

}  // namespace play
