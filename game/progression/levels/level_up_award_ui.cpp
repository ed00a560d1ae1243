/*
 * Fills the cell with two captions and an icon, chosen by the kind of award. Captions are set as
 * language keys, not as finished text.
 */
#include "game/progression/levels/level_up_award_ui.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/characters.h"
#include "game/data/language_key.h"
#include "game/track/laying/city.h"

namespace play {

DEFINE(LevelUpAwardUI)

void LevelUpAwardUI::InitInfo(LevelUpAwardType type, CharacterType character, const City* city) {
  using Key = LanguageKey;
  const auto show = [this](Key above, Key below, std::string_view sprite) {
    title->SetKey(ToString(above));
    bottom->SetKey(ToString(below));
    // An empty name leaves the icon that the cell already has.
    if (!sprite.empty()) icon->SetSprite(sprite);
  };
  switch (type) {
    case LevelUpAwardType::newChar:
      // The character must be in the table, as at() fails for an unknown one.
      return show(Key::UI_POPUP_LEVEL_UP_NEW, Key::UI_POPUP_LEVEL_UP_ROLE,
                  Characters::characterData().at(character).buttonIconSpriteName);
    case LevelUpAwardType::newScreen:
      // Without a city, the cell keeps its captions and icon.
      if (city) show(Key::UI_POPUP_LEVEL_UP_SCREEN, city->CityName(), city->levelCityIcon);
      return;
    case LevelUpAwardType::scoreMultiple:
      return show(Key::UI_POPUP_LEVEL_UP_MULTIPLE, Key::UI_POPUP_LEVEL_UP_SCORE, "star");
    case LevelUpAwardType::newHelmet: return show(Key::UI_POPUP_LEVEL_UP_NEW, Key::UI_POPUP_LEVEL_UP_HELMET, "board");
  }
}

}  // namespace play
