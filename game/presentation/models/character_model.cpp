/*
 * Controls a figure's look, its board or raft, and its effects. A change of character goes to
 * CharacterCustomization, which delivers the skin and the menu animations separately, some frames
 * later. Menu animations that are started before that wait until both are there. Brightness and
 * light are written into the materials, so they are set again when a new skin arrives. Power-ups
 * are parts of the figure that are shown, hidden or dropped.
 */
#include "game/presentation/models/character_model.h"

#include "engine/core/fields.h"
#include "engine/draw/particles.h"
#include "engine/draw/skin_renderer.h"
#include "engine/motion/clip_player.h"
#include "game/data/characters.h"
#include "game/presentation/audio/audio_player.h"
#include "game/presentation/effects/shaders.h"
#include "game/presentation/models/character_customization.h"
#include "game/presentation/models/droppable_model.h"
#include "game/presentation/models/helmet_model_preview_factory.h"
#include "game/presentation/runner/avatar_animations.h"
#include "game/profile/player_info.h"
#include "game/run/layers.h"
#include "game/run/runner/character.h"
#include "game/startup/addressable_customize.h"

namespace play {

DEFINE(CharacterModel)
DEFINE(CharacterShadow)

namespace {

// Many parts of a figure are optional, so null is accepted and ignored.
void Show(Object* object, bool visible) {
  if (object) object->SetActive(visible);
}
void Show(Renderer* renderer, bool visible) {
  if (renderer) renderer->SetEnabled(visible);
}
// A part with a DroppableModel is dropped and not just switched off. Other parts only have their
// renderer switched.
void ShowOrDrop(Renderer* renderer, bool shown) {
  DroppableModel* model = renderer ? renderer->Get<DroppableModel>() : nullptr;
  if (!model) return Show(renderer, shown);
  if (shown) model->Show();
  else model->Drop();
}

// False for all figures while there is no runner, as Instance() may be null.
bool IsRunner(const CharacterModel& model) {
  const Character* runner = Character::Instance();
  return runner && runner->characterModel == &model;
}

// `name` has to be the model's name from the table; the name of the type isn't compared.
bool LooksLike(const std::string& name, CharacterType type) {
  return name == Characters::characterData().at(type).modelName;
}

void AttachAtOrigin(Object& object, Object* parent) {
  object.SetParent(parent);
  // Set after the parent, since local values are relative to it. The rotation is the quaternion
  // for no rotation.
  object.SetLocalPosition({0, 0, 0});
  object.SetLocalRotation({1, 0, 0, 0});
  object.SetLocalScale(1);
}

void PutOnScreenLayer(const Object& below) {
  for (const Renderer* renderer : below.GetAllBelow<Renderer>()) renderer->object().layer = Layers::Instance()._3DGUI;
}

/// The position of the jetpack, relative to the bone that carries the load on the character's back. The jetpack has to
/// be behind the load, or a large load would hide it. If the top of the load sticks out far, the jetpack sits lower,
/// where it touches the load.
glm::vec3 JetpackPosition(const Mesh& figure) {
  constexpr float onTheBack = -2.4f, halfHeight = 2.5f, sunk = 0.3f, lower = -1.6f, farBehind = 2.5f;
  const auto bone = std::ranges::find(figure.bones, "pack", &Mesh::Bone::name);
  if (bone == figure.bones.end()) return {0, 0, onTheBack};
  // Finds how far back the load reaches within 2.5 units above and below `height`. Only vertices
  // whose first bone is this one count.
  const auto backOfLoad = [&](float height) {
    // Starts at -2.7, so that the result is never in front of -2.4. If the load reaches back to
    // -4, the result is -3.7: the jetpack sinks 0.3 into the load.
    float z = onTheBack - sunk;
    for (std::size_t i = 0; i < figure.boneWeights.size(); ++i) {
      if (figure.boneWeights[i].bones.x != bone - figure.bones.begin()) continue;
      // Takes the vertex from the mesh's space to the bone's space, in which the jetpack's
      // position is given.
      const glm::vec3 position(bone->inverseBindMatrix * glm::vec4(figure.vertices[i].position, 1));
      if (std::abs(position.y - height) < halfHeight) z = std::min(z, position.z);
    }
    return z + sunk;
  };
  // The lower place is used only if the load is more than 2.5 deeper at height 0. With results of
  // -7 at 0 and -3 at -1.6, -7 is less than -5.5, so the jetpack goes to height -1.6 and depth -3.
  // With -5 at 0 it stays at height 0.
  const float height = backOfLoad(0) < backOfLoad(lower) - farBehind ? lower : 0;
  return {0, height, backOfLoad(height)};
}

}  // namespace

ClipPlayer* CharacterModel::GetAnimation() {
  // Searched for on first use, if content hasn't set it.
  if (!characterAnimation) characterAnimation = GetBelow<ClipPlayer>(true);
  return characterAnimation.get();
}

// ---- the character that it looks like

void CharacterModel::ChangeCharacterOfPlayByPlayerInfo() {
  const PlayerInfo& player = PlayerInfo::Instance();
  ChangeCharacterModel(Characters::characterData().at(static_cast<CharacterType>(player.currentCharacter())).modelName,
                       player.currentThemeIndex(), false);
}

void CharacterModel::ChangeCharacterModel(const std::string& name, int themeIndex, bool superShoes,
                                          std::function<void(Object&)> action) {
  // Until SetSkin runs, brightness changes and the placing of the jetpack skip the old skin.
  currentRender_ = nullptr;
  Show(order.get(), false);
  themeIndex_ = themeIndex;
  Get<CharacterCustomization>()->Customize(
      name, themeIndex, GetAnimation(), [this](Object& skin) { SetSkin(skin); },
      [this, name, themeIndex, action](Object& animations) {
        animations.SetLayerBelow(object().layer);
        currentAvatarAnimations_ = animations.Get<AvatarAnimations>();
        if (action && !currentHelmet) action(animations);
        // The badge belongs to one character in outfit 0 and appears only when the menu animations
        // have arrived.
        Show(order.get(), themeIndex == 0 && LooksLike(name, CharacterType::photographer));
      },
      false);

  // A runner who is using the shoes keeps them through a change of character, even if the caller
  // passes false.
  ShowSuperShoes(superShoes || (IsRunner(*this) && Character::Instance()->isJumpingHigher));
  const bool flashes = LooksLike(name, CharacterType::magician);
  Show(flash_eyePsGo.get(), flashes);
  Show(flash_lightPsGo.get(), flashes);
}

/// Shows the skin at once, even if its menu animations can't be loaded.
void CharacterModel::SetSkin(Object& skin) {
  currentRender_ = skin.GetBelow<SkinRenderer>(true);
  ResetFactor();
  // The new skin has materials of its own, so a silhouette that was set before or during loading
  // has to be applied again.
  if (light_ != 1) SetLight(light_);
}

void CharacterModel::Other(bool active) {
  // The loader is found from the skin upwards, so this does nothing until the skin is there.
  if (currentRender_)
    if (AddressableCustomize* loader = currentRender_->GetAbove<AddressableCustomize>(true)) loader->ShowOthers(active);
}

// ---- in menus

void CharacterModel::StartIdleAnimations() {
  StartWhenLoaded([](AvatarAnimations& avatar, int theme) { avatar.StartIdleAnimations(theme); });
}
void CharacterModel::StartHighScoreAnimations() {
  StartWhenLoaded([](AvatarAnimations& avatar, int theme) { avatar.StartHighscoreAnimations(theme); });
}
void CharacterModel::StartUnscaleIdle(bool IsUnlock) {
  StartWhenLoaded(
      [IsUnlock](AvatarAnimations& avatar, int theme) { avatar.StartIdleAnimationsUnscale(theme, IsUnlock); });
}

void CharacterModel::StartWhenLoaded(StartCallback start) {
  if (!object().ActiveInScene()) return;
  // Only the latest start may wait. Otherwise two animations would begin at the same moment once
  // the character is loaded.
  Stop(waiting_);
  waiting_ = Start(WaitUntilLoaded(std::move(start)));
}

Routine CharacterModel::WaitUntilLoaded(StartCallback start) {
  co_await Until([this] { return currentRender_ && currentAvatarAnimations_; });
  // The outfit is read after the wait, so it is the current one even if it changed in the
  // meantime.
  start(*currentAvatarAnimations_, themeIndex_);
}

void CharacterModel::StopIdleAnimations() {
  // Without this, a start that is still waiting would begin the animations after they were
  // stopped.
  Stop(waiting_);
  if (currentAvatarAnimations_) currentAvatarAnimations_->StopIdleAnimations();
}

// ---- what it rides

void CharacterModel::AddHelmetModel(std::function<void(Object*)> callback) {
  HelmetModelPreviewFactory::GetHelmet(std::move(callback));
}

Object* CharacterModel::SetNewHelmet(Object* root, Object* newHelm, const std::string& helmName, bool superShoes) {
  // Setting the same board again must return here, or the next lines would unload it and then
  // attach it.
  if (currentHelmet == newHelm) return newHelm;
  if (currentHelmet) HelmetModelPreviewFactory::UnLoadPrefab(currentHelmet.get(), true);
  DeleteHelmModels();
  AttachAtOrigin(*newHelm, root);
  newHelm->name = helmName;
  ShowSuperShoes(superShoes);
  PutOnScreenLayer(*root);
  currentHelmet = newHelm;
  return newHelm;
}

void CharacterModel::AddModuleHelmetModel(const Object* part, bool isMenu, Object* parent) {
  // A board may lack a part, so null is accepted. The copy is remembered for DeleteHelmModels; the
  // original isn't changed.
  if (!part) return;
  Object& made = Copy(*part, parent);
  AttachAtOrigin(made, parent);
  currentModuleHelmModels_.push_back(&made);
  if (isMenu) {
    // PutOnScreenLayer changes only objects with a renderer, so the copy's own object is set
    // separately.
    made.layer = Layers::Instance()._3DGUI;
    PutOnScreenLayer(made);
  }
}

void CharacterModel::AddModuleHelmetMenuFX(const Object* effect, Object* parent) {
  // Passing false lets the effect keep its own layer. It is still removed together with the
  // board's parts.
  AddModuleHelmetModel(effect, false, parent);
}

void CharacterModel::DeleteHelmModels() {
  for (const Ref<Object>& part : currentModuleHelmModels_) Destroy(part);
  currentModuleHelmModels_.clear();
}

// Needs a figure whose board parent exists and has a DroppableModel.
DroppableModel& CharacterModel::DroppableBoard() const { return *meshHelmet->Get<DroppableModel>(); }

void CharacterModel::SetRaft(Object* raft) {
  currentRaft = raft;
  AttachAtOrigin(*raft, raftRoot.get());
}

void CharacterModel::RemoveRaft() {
  // The raft is detached but not destroyed, so that it can stay behind in the scene.
  if (currentRaft) currentRaft->SetParent(nullptr, true);
  currentRaft = nullptr;
}

// ---- effects

void CharacterModel::PlayLevelup() {
  AudioPlayer::Instance().PlaySound("UI_LevelUp", true);
  if (levelup) levelup->Play();
  // A second level-up restarts the time. If it came 0.4 seconds after the first, the old routine
  // would otherwise end the new glow after 0.2 seconds.
  Stop(brightening_);
  brightening_ = Start(Brighten());
}

Routine CharacterModel::Brighten() {
  SetFactor(factor);
  co_await Seconds(upDuration);
  ResetFactor();
}

void CharacterModel::ResetFactor() { SetFactor(1); }

void CharacterModel::SetLight(float light) {
  light_ = light;
  // Reaches the materials of all renderers below the figure, while SetFactor changes only those of
  // the skin.
  for (Renderer* part : GetAllBelow<Renderer>(true))
    for (const Asset<Material>& material : part->OwnMaterials())
      if (material) material->SetNumber(ShaderValueId("_CharColor"), light);
}

void CharacterModel::SetFactor(float value) {
  if (!currentRender_) return;
  for (const Asset<Material>& material : currentRender_->OwnMaterials())
    material->SetNumber(Shaders::Instance().Factor, value);
}

void CharacterModel::ShowCrazy1PS(bool isActive) {
  Show(crazyPs1Go.get(), isActive);
  Show(crazyPs2Go.get(), isActive);
}
void CharacterModel::ShowCrazy2PS(bool isActive) {
  Show(crazyPs21Go.get(), isActive);
  Show(crazyPs22Go.get(), isActive);
}
void CharacterModel::ShowCrazy3PS(bool isActive) {
  Show(crazyPs31Go.get(), isActive);
  Show(crazyPs32Go.get(), isActive);
}

void CharacterModel::HideAllPowerups() {
  // The jetpack and the shoes may drop, while the magnets are simply switched off here. The pogo
  // stick and the shadow aren't touched.
  ShowFlypack(false);
  ShowSuperShoes(false);
  Show(meshCoinMagnet.get(), false);
  Show(meshMineCoinMagnet.get(), false);
}

void CharacterModel::ShowSuperShoes(bool visible) {
  for (const Ref<Renderer>& shoe : meshSuperShoes) ShowOrDrop(shoe.get(), visible);
}

void CharacterModel::ShowFlypack(bool visible) {
  for (const Ref<Renderer>& part : meshFlypack) ShowOrDrop(part.get(), visible);
  // Calculated each time it is shown, since the load depends on the current character. Before the
  // skin is loaded, the jetpack keeps its last position. Only the first part is moved.
  if (visible && currentRender_ && !meshFlypack.empty())
    meshFlypack.front()->object().SetLocalPosition(JetpackPosition(*currentRender_->mesh()));
  if (!animFlypack) return;
  if (visible) animFlypack->Play();
  else animFlypack->Stop();
}

void CharacterModel::ShowCoinMagnet(bool visible) { ShowOrDrop(meshCoinMagnet.get(), visible); }
void CharacterModel::ShowPogoStick(bool visible) { ShowOrDrop(meshPogoStick.get(), visible); }

void CharacterModel::ShowBlobShadow() { Show(meshBlobShadow.get(), true); }
void CharacterModel::HideBlobShadow() { Show(meshBlobShadow.get(), false); }

// ---- CharacterShadow

/// The run itself switches the shadow of its runner.
void CharacterShadow::ShowBlobShadow() {
  if (!IsRunner(*characterModel)) characterModel->ShowBlobShadow();
}
void CharacterShadow::HideBlobShadow() {
  if (!IsRunner(*characterModel)) characterModel->HideBlobShadow();
}

}  // namespace play
