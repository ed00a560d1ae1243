/*
 * Fills the group picture of a bond with posed figures and clears it again. BondSystem::SetActive
 * unloads each member before it loads it, so a repeated activation replaces the figures instead of
 * stacking them. Load sets up an invisible figure and requests its skin, and Appear colours and
 * reveals it once the skin is there. A tap leaves the character in CharacterScreen::bondtype and
 * closes the enclosing screen.
 */
#include "game/screens/menu/bonds/bond_system.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/core/weak_callback.h"
#include "engine/draw/renderer.h"
#include "engine/draw/shader_values.h"
#include "engine/motion/clip_player.h"
#include "engine/widgets/widget_tween.h"
#include "game/presentation/models/character_model_sample_factory.h"
#include "game/profile/player_info.h"
#include "game/screens/menu/characters/character_screen.h"

namespace play {

DEFINE(BondAnimation)
DEFINE(BondSystem)

void BondAnimation::Load() {
  CharacterModelSampleFactory* factory = CharacterModelSampleFactory::Instance();
  if (!factory) return;
  figure_ = Copy(*factory->sample->root, place.get());
  figure_->SetLayerBelow(place->layer);
  // At zero size the bare sample stays unseen until Appear grows it.
  figure_->SetLocalScale(glm::vec3(0));
  ClipPlayer& player = *figure_->Get<ClipPlayer>();
  player.Add(animClip);
  player.clip = animClip;
  player.Play();
  factory->SelectCustom(*figure_, ToString(characterType), 0, true, WeakCallback(this, &BondAnimation::Appear));
}

void BondAnimation::Appear(Object& skin) const {
  constexpr float growSeconds = 0.15f;
  ScaleTween::Begin(*figure_, growSeconds, 1);
  // The shader value works as an amount of colour: 1 for an owned character, 0 for a grey one.
  const float color = PlayerInfo::Instance().IsCollectionComplete(characterType) ? 1 : 0;
  for (Renderer* renderer : skin.GetAllBelow<Renderer>(true))
    for (const Asset<Material>& material : renderer->OwnMaterials()) material->SetNumber(ShaderValueId("_Gray"), color);
}

void BondAnimation::Unload() { Destroy(figure_); }

void BondAnimation::ShowPress(bool down) {
  // There is no figure if Load found no factory.
  if (figure_) figure_->SetLocalScale(glm::vec3(down ? 0.92f : 1));
}

void BondAnimation::Clicked() {
  *CharacterScreen::bondtype = characterType;
  GetAbove<UIBaseScreen>()->Close();
}

void BondSystem::SetActive(bool active) {
  object().SetActive(active);
  for (BondAnimation* member : GetAllBelow<BondAnimation>(true)) {
    member->Unload();
    if (active) member->Load();
  }
}

}  // namespace play
