#pragma once

#include <functional>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/core/enumeration.h"
#include "game/data/character_type.h"
#include "game/data/helm_type.h"

namespace play {

class CharacterModel;

/// Where a figure can stand on screens and popups. Popup, DuelResultPopup, CelebrationTopRun and RolePopup have no
/// figure.
ENUMERATION(ModelScreen,
  Character = 0, GameOver, TrialRolePopup, Popup, Helms, CelebrationCharacterUnlock, CelebrationHelmUnlock,
  CelebrationHighScore, DuelResultPopup, CelebrationTopRun, DailyTipPopup, RolePopup, CelebrationCharacterHelmetUnlock,
  LevelUpPopup, LimitRolePopup, TeamWorkPos, SeasonRolePopup)

/// Shows animated 3D figures, with or without a board, on screens and popups. It also sets the runner for the next run.
///
/// Each ModelScreen has an anchor, and a pose from UIPosScalesAndAtlas. A layout can move the anchor to one of its
/// widgets with a ModelSpot. Without a spot, the figure stands in the middle of the screen, in front of the popups.
class UIModelController : public Component {
 public:
  COMPONENT(UIModelController, CharacterAnchor, GameOverAnchor, CelebrationPopupAnchor, TutorialPopupAnchor,
            PauseScreenAnchor, LevelUpAnchor, TeamWorkAnchor, ModelPrefab)
  OptionalRef<Object> CharacterAnchor, GameOverAnchor, CelebrationPopupAnchor, TutorialPopupAnchor, PauseScreenAnchor,
      LevelUpAnchor, TeamWorkAnchor;
  Asset<Template> ModelPrefab;  // a template with a CharacterModel

  static UIModelController* Instance();  // null if no scene has one

  /// Called once the figure is loaded, with the object that has its menu animations.
  using OnLoaded = std::function<void(Object&)>;
  /// Builds a figure. Returns null if this ModelScreen shows none. `isUnlock` is only for LevelUpPopup:
  /// see CharacterModel::StartUnscaleIdle.
  Object* ActivateModel(CharacterType type, int themeIndex, ModelScreen screen, OnLoaded onLoaded = {},
                        bool isUnlock = false);

  // ---- the selection screens
  /// Shows this figure, but only on "CharacterScreen". If there is a figure already, it only changes its looks.
  void ShowMenuCharacterModel(CharacterType type, int themeIndex, OnLoaded onLoaded = {});
  void ActivateHelmetModel();  // the player's character; ShowHelmetMenuModel then gives it a board
  void ShowHelmetMenuModel(HelmType board, bool updateAnimation);
  void ChangeTeamCharacterModel(CharacterType type, int themeIndex);
  CharacterType currentCharacterModelShown() const { return shownCharacter_; }
  int currentCThemeShownIndex() const { return shownTheme_; }
  HelmType currentHelmetShown() const { return shownBoard_; }

  // ---- the result and popups
  void ActivateGameOverModel();
  void ActivateTrialRoleModel(CharacterType type, int themeIndex);
  void ActivateLimitRoleModel(CharacterType type, int themeIndex);
  void SeasonRoleModel(CharacterType type, int themeIndex);
  void ActivateDailyRoleModel(CharacterType type, int themeIndex);
  void ActivateLevelUpRoleModel(CharacterType type, int themeIndex, bool isUnlock);

  // ---- celebrations; these leave the other figures in place
  void ActivateCelebrationHelmWithStripes(HelmType board, ModelScreen screen);  // the player's character on this board
  Object* ShowCharacterInCelebration(CharacterType type, int themeIndex, ModelScreen screen);
  Object* ShowCharacterAndHelmetInCelebration(CharacterType type, int themeIndex, HelmType board, ModelScreen screen);

  // ---- showing and hiding the figures on popups and the result; a hidden figure doesn't idle
  void ActivateTutorialPopup(bool active);
  void ActivateGameOverPopup(bool active);
  void ActivateTeamWorkPopup(bool active);
  void ActivateLevelupPopup(bool active);

  // ---- removing figures
  void ClearModels();  // those on the selection screens, on the result and in team work
  void ClearModelsTeamWork();
  void ClearTutorialPopup();
  void ClearLevelUpPopup();
  void ClearGameOverPopup();
  void DeactivateCelebrationPopupModels();

  // ---- who runs next
  /// Changes the runner at once, even if a special mode has lent the player one. So call this only to lend a runner, or
  /// to give the player's own one back. If the player chooses, buys or wins a runner, call Game::ChooseCharacter.
  static void SelectCharacterForPlay(CharacterType type, int themeIndex);
  void SelectThemeForCurrentCharacterModel(int themeIndex);
  static void SelectCurrentHelmShown(HelmType board);

  void Created() override;

 private:
  /// Like ActivateModel, but also remembers the character and the outfit as those that are shown.
  Object* ShowFigure(CharacterType type, int themeIndex, ModelScreen screen, OnLoaded onLoaded = {},
                     bool isUnlock = false);
  void Reskin(CharacterType type, int themeIndex, OnLoaded onLoaded);  // turns activeModel_ into this character

  Ref<CharacterModel> activeModel_;  // the figure on the selection screens and in team work
  Ref<CharacterModel> popupModel_;
  CharacterType shownCharacter_ = CharacterType::courier;
  int shownTheme_ = 0;
  HelmType shownBoard_ = HelmType::notset;
  HelmType celebratedBoard_ = HelmType::notset;
  bool nextKeepsOthers_ = false;  // the next figure doesn't replace the others
  RoutineHandle turning_;         // turns a celebrated board with its runner, to show three sides of it
};

}  // namespace play
