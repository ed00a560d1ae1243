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

/// The atmosphere of the current city: sky, fog, silhouettes and the runner's shadow. Also copies materials, so that
/// code can change them without changing the originals.
class InitAssets : public Component {
 public:
  COMPONENT(InitAssets, fogGradientTop, fogGradientBottom, fogSilhouetteColor, fogGradientOffset, darkTop, darkBottom,
            glowGold, glowGoldColor, glowGoldFalloff, dynamicMaterials, chestBoxs, ShadowColor, LightDir,
            CharacterShadowYoffset)
  glm::vec4 fogGradientTop{1}, fogGradientBottom{1};  // the sky; the fog has the lower colour, too
  glm::vec4 fogSilhouetteColor{1};
  float fogGradientOffset = 0;
  glm::vec4 darkTop{0}, darkBottom{0};  // the sky at its darkest (rate 0), as in the mine
  Asset<Material> glowGold;             // the glow around chests
  glm::vec4 glowGoldColor{1};
  float glowGoldFalloff = 200;                               // also the distance up to which effects are visible
  std::vector<Asset<Material>> dynamicMaterials, chestBoxs;  // each renderer gets a copy of its own
  glm::vec4 ShadowColor{0.2f, 0.25f, 0.25f, 0.5f};
  glm::vec4 LightDir{0.6f, 0.66f, 0.27f, 1};  // x, y, z
  float CharacterShadowYoffset = 1;

  static InitAssets* Instance();  // logs an error and returns null if there is none

  // ---- the sky
  void SetSkyFogRate(float rate);                      // from 0, dark, to 1, bright
  void SetDifferentSky(const City& city, float rate);  // this city's sky, fog and silhouette
  void ChangeSihouette(const City& city);              // shows only this city's silhouette on the horizon
  void RetSetSihouette();                              // hides all silhouettes

  // ---- the runner's shadow
  static constexpr float menuHeight = 3.8f;    // not a real height: selects the light of the menus
  void SetCharacterShadowColor(float a);       // `a`: the alpha
  void SetCharacterShadowLight(float height);  // `height`: of the ground on which the shadow lies
  void BlendShadowLight(float menuWeight);     // from the light of a run on the street (0) to that of the menus (1)

  // ---- materials
  void NotifyInitMaterials(std::span<Renderer* const> renderers);        // replaces their materials by the copies
  Asset<Material> CloneMaterial(const Asset<Material>& material) const;  // null unless one of the fields above has it

  // These cut models off at the upper and lower edge of a scrolling panel. `x` is added to the upper edge, `y` to the
  // lower one.
  void SetClipMaterial(Renderer* renderer, const glm::vec4& clipRect, float activeHeight, float x, float y);
  void SetClipMaterials(std::span<Renderer* const> renderers, const glm::vec4& clipRect, float activeHeight, float x,
                        float y);
  /// Takes the two edges instead of a rectangle, and moves both down by half their distance.
  void SetClipMaterialPlus(Renderer* renderer, float top, float bottom);

  void Created() override;
  void Started() override;

 private:
  struct Clone {
    Asset<Material> original, copy;
    bool perRenderer = false;  // each renderer gets a copy of its own
  };
  void Register(const Asset<Material>& material, bool perRenderer);
  void ReapplySkyFog();
  void Clip(Renderer* renderer, float up, float down);

  std::unordered_map<const Material*, Clone> clones_;  // by the original material
  float lastSkyFogRate_ = 1;
};

}  // namespace play
