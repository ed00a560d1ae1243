#pragma once

#include "engine/core/component.h"
#include "engine/core/enumeration.h"
#include "game/data/character_type.h"

namespace play {

class Label;
class Sprite;
struct City;

/// What a new level can bring. newScreen is a new city.
ENUMERATION(LevelUpAwardType, newChar = 0, newScreen, scoreMultiple, newHelmet)

/// One thing that a new level brings.
class LevelUpAwardUI : public Component {
 public:
  COMPONENT(LevelUpAwardUI, title, bottom, icon)
  Ref<Label> title, bottom;
  Ref<Sprite> icon;

  /// `character` is used only for newChar, and `city` only for newScreen.
  void InitInfo(LevelUpAwardType type, CharacterType character, const City* city);
};

}  // namespace play
