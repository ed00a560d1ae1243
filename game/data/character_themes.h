#pragma once

#include <glm/vec4.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ordered_map.h"
#include "game/data/characters.h"

namespace play {

enum class LanguageKey : int;

/// One outfit besides a character's first.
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

  // Colours as 255,128,0,255. Fewer than four parts give no colour at all, and a part that is no byte gives 0.
  static std::string Color32ToString(glm::u8vec4 color);
  static glm::u8vec4 StringToColor32(std::string_view text);
};

/// The outfits of the characters: content/Text/CharacterThemes. Outfit 0 is how a character looks anyway, outfit 1 the
/// first of the list.
struct CharacterThemes {
  static const OrderedMap<CharacterType, std::vector<CharacterTheme>>& characterCustomThemes();
  static const std::vector<CharacterTheme>* TryGetCustomThemesForChar(CharacterType type);  // null without an entry
  static const CharacterTheme* GetThemeForCharacter(CharacterType type, int index);         // null for 0 and beyond

  /// False without a table. A faulty character is logged and has no outfits.
  static bool LoadFile();
  static bool SaveFile();  // for the table's authors
};

}  // namespace play
