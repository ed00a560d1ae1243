#pragma once

#include "engine/core/component.h"
#include "game/data/character_type.h"
#include "game/data/helm_type.h"

namespace play {

/// The places of screens where a model can stand. The others come with their screens.
enum class ModelScreen { GameOver };

/// The models on the menu's stage and on screens, and who runs next. Until the stage is built it has only the places
/// under which its models will stand.
class UIModelController : public Component {
 public:
  COMPONENT(UIModelController, CharacterAnchor, GameOverAnchor, PauseScreenAnchor, LevelUpAnchor)
  OptionalRef<Object> CharacterAnchor, GameOverAnchor, PauseScreenAnchor, LevelUpAnchor;

  static UIModelController* Instance();  // null where no scene has one

  /// The player's character, without his board yet.
  void ActivateCelebrationHelmWithStripes(HelmType helmType, ModelScreen screen);
  void ActivateGameOverPopup(bool active);  // the model beside the result of a run
  void ClearGameOverPopup();
  void ClearLevelUpPopup();

  static void SelectCharacterForPlay(CharacterType type, int themeIndex);

  void Created() override;
};

}  // namespace play
