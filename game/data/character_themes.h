#pragma once

#include <glm/vec4.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ordered_map.h"
#include "game/data/characters.h"

namespace play {

enum class LanguageKey : int;

/// An outfit of a character, other than the first.
struct CharacterTheme {
  int price = 0;
  Characters::UnlockType unlockType = Characters::UnlockType::free;
  std::string buttonBgSpriteName, buttonIconSpriteName;
  LanguageKey unlockDescription{};
  LanguageKey title{};
  std::string description;
  int uiPriority = 0;

  static CharacterTheme Parse(std::string_view json);
  static std::string ToJson(const CharacterTheme& theme);

  // Colours are written as 255,128,0,255. A part that isn't from 0 to 255 reads as 0, and so do all parts if there are
  // fewer than four.
  static std::string Color32ToString(glm::u8vec4 color);
  static glm::u8vec4 StringToColor32(std::string_view text);
};

/// The characters' outfits, from content/Text/CharacterThemes. Outfit 0 is a character's original look, which isn't in
/// the list; outfit 1 is the first in the list.
struct CharacterThemes {
  static const OrderedMap<CharacterType, std::vector<CharacterTheme>>& characterCustomThemes();
  static const std::vector<CharacterTheme>* TryGetCustomThemesForChar(CharacterType type);  // null if it has no entry
  static const CharacterTheme* GetThemeForCharacter(CharacterType type, int index);  // null for 0 and past the end

  /// Returns false if there is no table. If a character's entry is faulty, that is logged, and the character gets no
  /// outfits.
  static bool LoadFile();
  static bool SaveFile();  // for the table's authors
};

}  // namespace play
