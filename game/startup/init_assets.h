#pragma once

#include <glm/vec4.hpp>
#include <memory>
#include <span>
#include <unordered_map>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/draw/material.h"

namespace play {

class Renderer;
struct City;

/// The air of the present place: sky, fog, silhouettes and the runner's shadow; and copies of materials that may be
/// changed without touching what others use.
class InitAssets : public Component {
 public:
  COMPONENT(InitAssets, fogGradientTop, fogGradientBottom, fogSilhouetteColor, fogGradientOffset, darkTop, darkBottom,
            glowGold, glowGoldColor, glowGoldFalloff, dynamicMaterials, chestBoxs, ShadowColor, LightDir,
            CharacterShadowYoffset)
  glm::vec4 fogGradientTop{1}, fogGradientBottom{1};  // the sky; the lower colour is also that of the fog
  glm::vec4 fogSilhouetteColor{1};
  float fogGradientOffset = 0;
  glm::vec4 darkTop{0}, darkBottom{0};  // the sky at rate 0, as in the mine
  Asset<Material> glowGold;             // of pickups
  glm::vec4 glowGoldColor{1};
  float glowGoldFalloff = 200;                               // also how far effects are seen
  std::vector<Asset<Material>> dynamicMaterials, chestBoxs;  // each user gets a copy of its own
  glm::vec4 ShadowColor{0.2f, 0.25f, 0.25f, 0.5f};
  glm::vec4 LightDir{0.6f, 0.66f, 0.27f, 1};  // x, y, z
  float CharacterShadowYoffset = 1;

  static InitAssets* Instance();  // null and an error line without one

  // ---- the sky
  void SetSkyFogRate(float rate);  // how bright it is
  void SetDifferentSky(const City& city, float rate);
  void ChangeSihouette(const City& city);  // only hers stands at the horizon
  void RetSetSihouette();                  // none does

  // ---- the runner's shadow
  static constexpr float menuHeight = 3.8f;  // of the light in menus, which differs altogether
  void SetCharacterShadowColor(float a);
  void SetCharacterShadowLight(float height);

  // ---- materials
  void NotifyInitMaterials(std::span<Renderer* const> renderers);
  Asset<Material> CloneMaterial(const Asset<Material>& material) const;  // none unless a field above names it

  // Cuts models off at the edges of a scrolling panel.
  void SetClipMaterial(Renderer* renderer, const glm::vec4& clipRect, float activeHeight, float x, float y);
  void SetClipMaterials(std::span<Renderer* const> renderers, const glm::vec4& clipRect, float activeHeight, float x,
                        float y);
  void SetClipMaterialPlus(Renderer* renderer, float top, float bottom);

  void Created() override;
  void Started() override;

 private:
  struct Clone {
    Asset<Material> original, copy;
    bool each = false;  // user has one of its own
  };
  void Register(const Asset<Material>& material, bool each);
  void ReapplySkyFog();
  void Clip(Renderer* renderer, float up, float down);

  std::unordered_map<const Material*, Clone> clones_;  // by the original
  float lastSkyFogRate_ = 1;
};

}  // namespace play
