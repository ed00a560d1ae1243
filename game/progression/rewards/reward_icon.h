#pragma once

#include <string_view>

#include "engine/core/component.h"
#include "game/data/reward_type.h"

namespace play {

class Label;
class Sprite;

/// A reward's picture with its amount (kit/RewardIcon).
class RewardIcon : public Component {
 public:
  COMPONENT(RewardIcon, icon, amount)
  Ref<Sprite> icon;
  Ref<Label> amount;

  void Show(RewardType type, int count);          // the season's board and character have no amount
  void Show(std::string_view sprite, int count);  // for rewards whose table names a picture

  static std::string_view SpriteOf(RewardType type);  // empty for `notset`
};

}  // namespace play
