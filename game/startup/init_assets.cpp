/*
 * Writes sky, fog and shadow values that all shaders share, and keeps a table of material copies
 * for code that wants to change a material. Created fills the table, so it has to run before
 * Started colours the glow and before renderers ask for copies. A new city's colours are first
 * stored in the fields, then mixed with the dark ones by a rate. That rate is remembered, so that
 * the same sky can be written again when the application resumes.
 */
#include "game/startup/init_assets.h"

#include <glm/common.hpp>

#include "engine/content/settings.h"
#include "engine/core/fields.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/draw/camera.h"
#include "engine/draw/renderer.h"
#include "game/presentation/models/character_model.h"
#include "game/run/camera/character_camera.h"
#include "game/run/runner/character.h"
#include "game/run/states/mine_car.h"
#include "game/track/laying/city.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(InitAssets)

namespace {

Global<Ref<InitAssets>> instance;

// x, y and z are the direction, w is the height. This height is the one drawn in menus; menuHeight
// only selects it.
constexpr glm::vec4 menuShadowLight{0.3f, 0.6f, 0.32f, 3.6f};

void SetShadowLight(const glm::vec4& directionAndHeight) {
  globalShaderValues->SetVector(ShaderValueId("_LightDir"), directionAndHeight);
}

/// The silhouettes on the horizon. Camera::Main can't be used here: while a screen covers the world, the camera is off,
/// but a run may begin or end.
Object* Silhouettes() {
  const CharacterCamera* camera = CharacterCamera::Instance();
  return camera ? camera->object().Child("Silhouette") : nullptr;
}

}  // namespace

InitAssets* InitAssets::Instance() {
  // The search is repeated as long as nothing is found, so a call that comes too early doesn't
  // spoil later ones.
  if (!*instance) *instance = FindOne<InitAssets>();
  if (!*instance) LogError("Could not find ThemeAssets instance.");
  return instance->get();
}

void InitAssets::Created() {
  UIScreenController::OnApplicationResumed->Add(this, &InitAssets::ReapplySkyFog);
  for (const Asset<Material>& material : dynamicMaterials) Register(material, true);
  // Not per renderer: Started sets the colour and falloff once, on the one copy that CloneMaterial
  // hands to everybody.
  Register(glowGold, false);
  for (const Asset<Material>& material : chestBoxs) Register(material, true);
  globalShaderValues->SetNumber(ShaderValueId("_Factor"), 1);
}

void InitAssets::Started() {
  SetSkyFogRate(1);
  if (Camera* camera = Camera::Main()) {
    camera->backgroundColor = fogGradientBottom;
    if (glowGold) camera->layerDistances[static_cast<std::size_t>(LayerNumber("TransparentFX"))] = glowGoldFalloff;
  }
  if (const Asset<Material> glow = CloneMaterial(glowGold)) {
    glow->SetColor(ShaderValueId("_MainColor"), glowGoldColor);
    glow->SetNumber(ShaderValueId("_Falloff"), glowGoldFalloff);
  }
  SetCharacterShadowLight(menuHeight);
}

// ---- the sky

void InitAssets::SetSkyFogRate(float rate) {
  // glm::mix doesn't clamp, so a rate outside 0 to 1 gives colours beyond both ends. At 0.25, a
  // quarter comes from the bright colour and three quarters from the dark one.
  globalShaderValues->SetColor(ShaderValueId("_SkyGradientTopColor"), glm::mix(darkTop, fogGradientTop, rate));
  globalShaderValues->SetColor(ShaderValueId("_SkyGradientBottomColor"), glm::mix(darkBottom, fogGradientBottom, rate));
  globalShaderValues->SetColor(ShaderValueId("_FogSilhouetteColor"), glm::mix(darkBottom, fogSilhouetteColor, rate));
  globalShaderValues->SetNumber(ShaderValueId("_SkyGradientOffset"), fogGradientOffset * rate);
  lastSkyFogRate_ = rate;
}

/// Does nothing during a ride in the mine car, which has a darker sky.
void InitAssets::ReapplySkyFog() {
  if (!MineCar::HasRunner()) SetSkyFogRate(lastSkyFogRate_);
}

void InitAssets::SetDifferentSky(const City& city, float rate) {
  // The fields must change before SetSkyFogRate, which mixes from them. They keep this city's
  // values, so later rates apply to the same city.
  fogGradientTop = city.fogGradientTop;
  fogGradientBottom = city.fogGradientBottom;
  fogSilhouetteColor = city.fogSilhouetteColor;
  fogGradientOffset = city.fogGradientOffset;
  SetSkyFogRate(rate);
  ChangeSihouette(city);
}

void InitAssets::ChangeSihouette(const City& city) {
  // If no child has the scene's name, all silhouettes end up hidden.
  if (Object* silhouettes = Silhouettes())
    for (Object* each : silhouettes->children()) each->SetActive(each->name == city.sceneName);
}

void InitAssets::RetSetSihouette() {
  if (Object* silhouettes = Silhouettes())
    for (Object* each : silhouettes->children()) each->SetActive(false);
}

// ---- the runner's shadow

void InitAssets::SetCharacterShadowColor(float a) {
  globalShaderValues->SetColor(ShaderValueId("_ShadowColor"), {glm::vec3(ShadowColor), a});
}

void InitAssets::SetCharacterShadowLight(float height) {
  // The comparison is exact, so menus have to pass menuHeight itself. Otherwise the height is
  // added to the offset: with an offset of 1, ground at 2 gives 3. The shadow's alpha stays as it
  // was.
  if (height != menuHeight) return SetShadowLight({glm::vec3(LightDir), CharacterShadowYoffset + height});
  SetCharacterShadowColor(0.5f);
  if (const Character* runner = Character::Instance(); runner && runner->characterModel)
    runner->characterModel->HideBlobShadow();
  SetShadowLight(menuShadowLight);
}

void InitAssets::BlendShadowLight(float menuWeight) {
  // Blends direction and height together: with an offset of 1, a weight of 0.5 gives a height of
  // 2.3.
  SetShadowLight(glm::mix(glm::vec4(glm::vec3(LightDir), CharacterShadowYoffset), menuShadowLight, menuWeight));
}

// ---- materials

void InitAssets::Register(const Asset<Material>& material, bool perRenderer) {
  // The first registration of a material wins, so one that is in several fields keeps the
  // perRenderer of the first.
  if (material) clones_.try_emplace(material.get(), Clone{material, material->Copy(), perRenderer});
}

Asset<Material> InitAssets::CloneMaterial(const Asset<Material>& material) const {
  // Only originals are keys. A renderer that already has its copy gets null here, so handling it
  // twice doesn't replace the copy.
  const auto found = clones_.find(material.get());
  if (found == clones_.end()) return {};
  if (!found->second.perRenderer) return found->second.copy;
  Asset<Material> copy = material->Copy();
  copy->name = "clone_" + material->name;
  return copy;
}

void InitAssets::NotifyInitMaterials(std::span<Renderer* const> renderers) {
  for (Renderer* renderer : renderers)
    for (Asset<Material>& material : renderer->materials)
      if (const Asset<Material> copy = CloneMaterial(material)) material = copy;
}

void InitAssets::Clip(Renderer* renderer, float up, float down) {
  if (!renderer || renderer->materials.empty()) return;
  Asset<Material>& material = renderer->materials.front();
  // On later calls there is nothing to replace, and the edges are set on the copy from the first
  // call. Only the first material is clipped.
  if (const Asset<Material> copy = CloneMaterial(material)) material = copy;
  material->SetNumber(ShaderValueId("_ClipUp"), up);
  material->SetNumber(ShaderValueId("_ClipDown"), down);
}

void InitAssets::SetClipMaterial(Renderer* renderer, const glm::vec4& clipRect, float activeHeight, float x, float y) {
  // With y = 100 and w = 800 in clipRect, a height of 1000 and no additions, the edges are 0.6 and
  // -1. activeHeight must not be 0.
  Clip(renderer, (clipRect.w - 2 * clipRect.y + x) / activeHeight, -(clipRect.w + 2 * clipRect.y - y) / activeHeight);
}

void InitAssets::SetClipMaterials(std::span<Renderer* const> renderers, const glm::vec4& clipRect, float activeHeight,
                                  float x, float y) {
  for (Renderer* renderer : renderers) SetClipMaterial(renderer, clipRect, activeHeight, x, y);
}

void InitAssets::SetClipMaterialPlus(Renderer* renderer, float top, float bottom) {
  // Edges at 3 and 1 become 2 and 0.
  const float half = std::abs(top - bottom) / 2;
  Clip(renderer, top - half, bottom - half);
}

}  // namespace play
