/*
 * Changes how models and pictures look through their materials and textures. InitMaterials and
 * GradientColorMaterial do their work when they start or are enabled, while JetPackCloud goes on
 * in each step. TwoGradientToTexture works only when Initialize is called, and hands the new
 * texture to the caller.
 */
#include "game/presentation/effects/material_effects.h"

#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/draw/renderer.h"
#include "engine/widgets/picture.h"
#include "game/presentation/effects/shaders.h"
#include "game/startup/init_assets.h"

namespace play {

DEFINE(InitMaterials)
DEFINE(GradientColorMaterial)
DEFINE(TwoGradientToTexture)
DEFINE(JetPackCloud)

namespace {

/// Handles one renderer at a time, without a list, so that this allocates no memory. A pickup may be used for the first
/// time in the middle of a run.
void InitBelow(const Object& object, InitAssets& assets) {
  // The object itself comes first, then its children, at any depth.
  if (Renderer* renderer = object.Get<Renderer>()) assets.NotifyInitMaterials({&renderer, 1});
  for (const Object* child : object.children()) InitBelow(*child, assets);
}

}  // namespace

void InitMaterials::Started() {
  if (InitAssets* assets = InitAssets::Instance()) InitBelow(object(), *assets);
}

void GradientColorMaterial::Enabled() {
  if (!uiTexture) uiTexture = Get<Picture>();
  if (!uiTexture || !uiTexture->material) return;
  // No copy is made, so whatever else draws with this material changes too.
  Material& material = *uiTexture->material;
  material.SetColor(ShaderValueId("_Color1"), color1);
  material.SetColor(ShaderValueId("_Color2"), color2);
  material.SetNumber(ShaderValueId("_Radius"), radius);
}

Asset<Texture> TwoGradientToTexture::Initialize() const {
  Asset<Texture> texture = Texture::Make(pixelWidth, 1);
  const float half = static_cast<float>(pixelWidth - 1) / 2;
  for (int i = 0; i < pixelWidth; ++i) {
    const float at = static_cast<float>(i);
    // With 64 pixels half is 31.5: pixels 0 to 31 run through the first gradient from 0 to 0.98,
    // and 32 to 63 through the second from 0.02 to 1. The width must be at least 2, since half is
    // a divisor.
    const glm::vec4 color = 2 * i < pixelWidth ? firstGradient(at / half) : secondGradient((at - half) / half);
    texture->pixels()[static_cast<std::size_t>(i)] = Texture::Pixel(glm::round(color * 255.0f));
  }
  texture->Apply();
  return texture;
}

void JetPackCloud::Created() {
  if (Renderer* cloud = Get<Renderer>(); cloud && cloud->material())
    cloud->OwnMaterials().front()->SetTextureOffset(Shaders::Instance().MainTex, {startOffset, 0});
}
void JetPackCloud::Step() {
  Renderer* cloud = Get<Renderer>();
  if (!cloud || !cloud->material()) return;
  Material& material = *cloud->OwnMaterials().front();
  const int texture = Shaders::Instance().MainTex;
  // fmod keeps the offset small, as in 0.9 + 0.2 giving 0.1. On a texture that repeats, whole
  // widths make no difference.
  material.SetTextureOffset(texture,
                            {std::fmod(material.TextureOffset(texture).x + clock.frameTime * scrollSpeed, 1.0f), 0});
}

}  // namespace play
