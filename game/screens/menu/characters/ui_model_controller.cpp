/*
 * Puts the player's model under an anchor of a screen, clears such anchors, and stores who runs
 * next. Instance returns the controller whose Created ran last. The anchors are optional, and the
 * methods do nothing where theirs is missing.
 */
#include "game/screens/menu/characters/ui_model_controller.h"

#include "engine/core/fields.h"
#include "engine/core/global.h"
#include "engine/core/text.h"
#include "engine/motion/clip_player.h"
#include "game/data/characters.h"
#include "game/presentation/models/character_model.h"
#include "game/profile/player_info.h"
#include "game/run/game.h"
#include "game/run/runner/character.h"

namespace play {

DEFINE(UIModelController)

namespace {

Global<Ref<UIModelController>> models;

void Clear(const OptionalRef<Object>& anchor) {
  if (!anchor) return;
  // Walks over a copy of the list, since destroying a child may change the original.
  for (Object* model : std::vector(anchor->children().begin(), anchor->children().end())) Destroy(model);
}

}  // namespace

UIModelController* UIModelController::Instance() { return models->get(); }
void UIModelController::Created() { *models = this; }

void UIModelController::ActivateGameOverPopup(bool active) {
  if (GameOverAnchor) GameOverAnchor->SetActive(active);
}

void UIModelController::ActivateCelebrationHelmWithStripes(HelmType, ModelScreen) {
  if (!GameOverAnchor) return;
  // Clearing comes before loading, so the anchor stays empty if the template can't be loaded.
  ClearGameOverPopup();
  const PlayerInfo& player = PlayerInfo::Instance();
  const std::string& name =
      Characters::characterData().at(static_cast<CharacterType>(player.currentCharacter())).modelName;
  const int outfit = player.currentThemeIndex();
  // Outfit 0 uses the bare model name, and outfit 2 adds "_2".
  const Asset<Template> figure = Load<Template>(outfit == 0 ? name : name + "_" + Text(outfit));
  if (!figure) return;
  Object& model = Copy(*figure->root, GameOverAnchor.get());
  model.Add<ClipPlayer>([](ClipPlayer& player) {
    player.clip = Load<Clip>("models/clips/menu#idle");
    player.autoPlay = player.realTime = true;
  });
}

void UIModelController::ClearGameOverPopup() { Clear(GameOverAnchor); }
void UIModelController::ClearLevelUpPopup() { Clear(LevelUpAnchor); }

// The profile is written first, because the runner is then told to change without being given a
// type or outfit. Without a Game, only the profile and its listeners are updated.
void UIModelController::SelectCharacterForPlay(CharacterType type, int themeIndex) {
  PlayerInfo& player = PlayerInfo::Instance();
  player.currentCharacter.Set(static_cast<int>(type));
  player.SetCurrentThemeIndex(themeIndex);
  player.onLevelChanged();
  if (!Game::Instance()) return;
  CharacterModel& runner = *Character::Instance()->characterModel;
  runner.ChangeCharacterOfPlayByPlayerInfo();
  runner.StartIdleAnimations();
}

}  // namespace play
