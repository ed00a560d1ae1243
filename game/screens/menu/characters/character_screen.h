#pragma once

#include <optional>

#include "engine/core/global.h"
#include "game/screens/menu/selection/selection_screen.h"
#include "game/shop/purchases/character_screen_manager.h"

namespace play {

class CharacterScreenSelectButton;
class UICharacterThemeShifter;
class UnlockBondSystemButton;

/// "CharacterScreen": the player looks through the characters, tries on their outfits, buys them and chooses one.
class CharacterScreen : public SelectionScreen {
 public:
  COMPONENT(CharacterScreen, saveMeSkillGo, skillContentLbl, scoreSkillGo, skill2ContentLbl, characterThemeShifter,
            characterSelectButton, bondButton)
  Ref<Object> saveMeSkillGo;  // free revives
  Ref<Label> skillContentLbl;
  Ref<Object> scoreSkillGo;
  Ref<Label> skill2ContentLbl;
  Ref<UICharacterThemeShifter> characterThemeShifter;
  Ref<CharacterScreenSelectButton> characterSelectButton;
  Ref<UnlockBondSystemButton> bondButton;

  // Other screens set these, and each works once. Without them, this screen opens on the player's current character.
  static inline Global<bool> forceCenterOnCurrentlyActivityCharacter;  // opens on the character of the day
  static inline Global<std::optional<CharacterType>> bondtype;         // opens on this character, or moves there
  static inline Global<bool> forceRefreshOnCharacterScreen;            // a new season, or a character from a parcel

  void Init() override;
  void Show() override;
  void AfterShow() override;
  void OnLooseFocus() override;
  void OnGainFocus() override;
  void PrepareHide() override;
  void Hide() override;
  void Step() override;

 protected:
  void ShowCentered(int index) override;
  void OnCenteredTapped() override;
  void Refresh() override;
  void RefreshMarks() override;

 private:
  void BuildRow();
  Routine Dress(int index, Ref<Object> figure);
  void CenterScrollOn(DressedCharacter dressed);
  void ChangeCurrentCharacterShow(DressedCharacter dressed);
  void ThemeButtonClicked(int outfit);
  void UpdateSelectedCharacter();
  void OnCharacterUnlocked(CharacterType type, int outfit);
  void StopListening();
  void PointAtNextStep();

  bool teaches_ = false;  // the introduction's finger is shown by this screen
};

}  // namespace play
