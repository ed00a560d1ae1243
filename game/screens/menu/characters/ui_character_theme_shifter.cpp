/*
 * Spreads the outfits of one character over a fixed set of buttons. Show sorts them, fills the
 * buttons from the top, hides those left over and fits the background and marker to the result. A
 * tap goes from the button to its column's onThemeButtonPressed, carrying the index that the last
 * Show stored.
 */
#include "game/screens/menu/characters/ui_character_theme_shifter.h"

#include <algorithm>
#include <numeric>

#include "engine/core/fields.h"
#include "engine/widgets/sprite.h"
#include "game/data/character_themes.h"
#include "game/profile/player_info.h"

namespace play {

DEFINE(CharacterThemeButton)
DEFINE(UICharacterThemeShifter)

namespace {

constexpr int heightOfButton = 125;

/// A character's own entry names a "stamp_…" picture, which leaves room for a name. Here the portrait is needed.
std::string AsPortrait(const std::string& sprite) {
  // "stamp_x" becomes "portrait_x", and a name without that prefix is returned as it is.
  constexpr std::string_view stamp = "stamp_";
  return sprite.starts_with(stamp) ? "portrait_" + sprite.substr(stamp.size()) : sprite;
}

/// The outfits' numbers in the order of their buttons, 0 first.
std::vector<int> SortThemes(const std::vector<CharacterTheme>& themes) {
  // The table has no entry for outfit 0, so outfit n is at n - 1. Priorities 3, 1, 2 give the
  // order 0, 2, 3, 1, and equal priorities keep the table's order.
  std::vector<int> outfits(themes.size() + 1);
  std::iota(outfits.begin(), outfits.end(), 0);
  std::ranges::stable_sort(outfits.begin() + 1, outfits.end(), {},
                           [&](int outfit) { return themes[static_cast<std::size_t>(outfit - 1)].uiPriority; });
  return outfits;
}

}  // namespace

void CharacterThemeButton::Show(DressedCharacter dressed, const std::string& backgroundSprite,
                                const std::string& iconSprite) {
  index = dressed.outfit;
  background->SetSprite(AsPortrait(backgroundSprite));
  icon->SetSprite(iconSprite);
  locked->SetActive(!dressed.IsOwned());
  selected->SetActive(dressed == DressedCharacter::Current());
}

void CharacterThemeButton::Clicked() { column->onThemeButtonPressed(int{index}); }

void UICharacterThemeShifter::Show(DressedCharacter shown) {
  const std::vector<CharacterTheme>* themes = CharacterThemes::TryGetCustomThemesForChar(shown.type);
  object().SetActive(themes && !themes->empty());
  // The lines below dereference themes, which may be null up to here.
  if (!object().active()) return;

  const Characters::Model& row = Characters::characterData().at(shown.type);
  const std::vector<int> outfits = SortThemes(*themes);
  // With more outfits than buttons, the last in the sorted order get none.
  const std::size_t count = std::min(outfits.size(), CharThemeBtn.size());
  bg->SetHeight(heightOfButton * static_cast<int>(count));
  for (std::size_t i = 0; i < CharThemeBtn.size(); ++i) {
    CharacterThemeButton& button = *CharThemeBtn[i];
    button.object().SetActive(i < count);
    if (i >= count) continue;
    // Three outfits stand at 250, 125 and 0, so the last is at 0 for every count.
    button.object().SetLocalPosition({0, heightOfButton * static_cast<int>(count - 1 - i), 0});
    const DressedCharacter dressed{shown.type, outfits[i]};
    if (const CharacterTheme* theme = CharacterThemes::GetThemeForCharacter(dressed.type, dressed.outfit))
      button.Show(dressed, theme->buttonBgSpriteName, theme->buttonIconSpriteName);
    else button.Show(dressed, row.buttonBgSpriteName, row.buttonIconSpriteName);
    if (dressed == shown) selectedMarker->SetLocalPosition(button.object().localPosition());
  }

  PlayerInfo& player = PlayerInfo::Instance();
  // Showing an outfit marks it as seen. Outfit 0 is left out.
  if (shown.outfit != 0 && !player.IsThemeSeenForCharacter(shown.type, shown.outfit))
    player.ThemeSeen(shown.type, shown.outfit);
}

// Needs at least two entries in CharThemeBtn. The index is set by hand so that a tap on the copy
// reports the same outfit.
Object& UICharacterThemeShifter::Instantiate() {
  const CharacterThemeButton& original = *CharThemeBtn[1];
  CharacterThemeButton& copy = Copy(original, &object());
  copy.object().name = "CharThemeBtn";
  copy.index = original.index;
  return copy.object();
}

}  // namespace play
