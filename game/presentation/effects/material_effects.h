#pragma once

#include "engine/core/component.h"
#include "engine/draw/texture.h"
#include "engine/motion/gradient.h"

namespace play {

class Picture;

/// Replaces the materials of all models below it with their copies from InitAssets, if it has any.
class InitMaterials : public Component {
 public:
  COMPONENT(InitMaterials)
  void Started() override;
};

/// Colours the Picture on the same object with two colours, from the middle outwards.
class GradientColorMaterial : public Component {
 public:
  COMPONENT(GradientColorMaterial, color1, color2, radius, uiTexture)
  glm::vec4 color1{1}, color2{1};
  float radius = 0.5f;
  OptionalRef<Picture> uiTexture;
  void Enabled() override;
};

/// Makes a texture of two gradients, side by side.
class TwoGradientToTexture : public Component {
 public:
  COMPONENT(TwoGradientToTexture, firstGradient, secondGradient, pixelWidth)
  Gradient firstGradient, secondGradient;
  int pixelWidth = 64;
  Asset<Texture> Initialize() const;  // makes the texture
};

/// Makes the clouds on a model drift.
class JetPackCloud : public Component {
 public:
  COMPONENT(JetPackCloud, scrollSpeed, startOffset)
  float scrollSpeed = 0.5f;  // widths of the texture a second
  float startOffset = 0;
  void Created() override;
  void Step() override;
};

}  // namespace play
