#pragma once

#include <functional>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/core/enumeration.h"
#include "game/data/character_type.h"
#include "game/data/helm_type.h"

namespace play {

class CharacterModel;

/// The placements of a figure on screens. Popup, DuelResultPopup, CelebrationTopRun and RolePopup show none.
ENUMERATION(ModelScreen,
  Character = 0, GameOver, TrialRolePopup, Popup, Helms, CelebrationCharacterUnlock, CelebrationHelmUnlock,
  CelebrationHighScore, DuelResultPopup, CelebrationTopRun, DailyTipPopup, RolePopup, CelebrationCharacterHelmetUnlock,
  LevelUpPopup, LimitRolePopup, TeamWorkPos, SeasonRolePopup)

/// Puts a live figure, with or without a board, on screens and popups, and makes a character the one who runs next.
/// A placement names an anchor and a pose of UIPosScalesAndAtlas. A layout calls an anchor to one of its widgets with a
/// ModelSpot; without one the figure stands in the middle, in front of the popups.
class UIModelController : public Component {
 public:
  COMPONENT(UIModelController, CharacterAnchor, GameOverAnchor, CelebrationPopupAnchor, TutorialPopupAnchor,
            PauseScreenAnchor, LevelUpAnchor, TeamWorkAnchor, ModelPrefab)
  OptionalRef<Object> CharacterAnchor, GameOverAnchor, CelebrationPopupAnchor, TutorialPopupAnchor, PauseScreenAnchor,
      LevelUpAnchor, TeamWorkAnchor;
  Asset<Template> ModelPrefab;  // has a CharacterModel

  static UIModelController* Instance();  // null where no scene has one

  using Action = std::function<void(Object&)>;  // gets the object with the figure's menu animations
  /// Builds a figure. Null for a placement that shows none.
  Object* ActivateModel(CharacterType type, int themeIndex, ModelScreen screen, Action action = {},
                        bool isUnlock = false);

  // ---- the selection screens
  /// Only on "CharacterScreen". A figure that stands there already changes its looks.
  void ShowMenuCharacterModel(CharacterType type, int themeIndex, Action action = {});
  void ActivateHelmetModel();  // the player's character, unseen until ShowHelmetMenuModel has given him a board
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

  // ---- celebrations; the figures that are on show stay
  void ActivateCelebrationHelmWithStripes(HelmType board, ModelScreen screen);  // the player's character
  Object* ShowCharacterInCelebration(CharacterType type, int themeIndex, ModelScreen screen);
  Object* ShowCharacterAndHelmetInCelebration(CharacterType type, int themeIndex, HelmType board, ModelScreen screen);

  // ---- showing and hiding; a hidden figure doesn't idle
  void ActivateTutorialPopup(bool active);
  void ActivateGameOverPopup(bool active);
  void ActivateTeamWorkPopup(bool active);
  void ActivateLevelupPopup(bool active);

  // ---- taking figures away
  void ClearModels();  // of the selection screens, the result and team work
  void ClearModelsTeamWork();
  void ClearTutorialPopup();
  void ClearLevelUpPopup();
  void ClearGameOverPopup();
  void DeactivateCelebrationPopupModels();

  // ---- who runs next
  /// At once, also in place of the one that a special mode has lent. So only who lends one or gives the player's own
  /// back calls this; what he chooses, buys or is given goes through Game::ChooseCharacter.
  static void SelectCharacterForPlay(CharacterType type, int themeIndex);
  void SelectThemeForCurrentCharacterModel(int themeIndex);
  static void SelectCurrentHelmShown(HelmType board);

  void Created() override;

 private:
  Object* ShowPair(CharacterType type, int themeIndex, ModelScreen screen, Action action = {}, bool isUnlock = false);
  void Reskin(CharacterType type, int themeIndex, Action action);

  Ref<CharacterModel> activeModel_;  // of the selection screens and team work
  Ref<CharacterModel> popupModel_;
  CharacterType shownCharacter_ = CharacterType::courier;
  int shownTheme_ = 0;
  HelmType shownBoard_ = HelmType::notset;
  HelmType celebratedBoard_ = HelmType::notset;
  bool isShownInCelebrate_ = false;  // the next figure replaces none
  RoutineHandle unlockPoses_;
};

}  // namespace play
