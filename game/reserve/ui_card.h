#pragma once

#include <string_view>

#include "engine/core/component.h"

namespace play {

class Label;
class Sprite;

/// A prize of which there may be more or less.
class UICard : public Component {
 public:
  COMPONENT(UICard, bg, icon, amount, score)
  Ref<Sprite> bg, icon;
  Ref<Label> amount;
  Ref<Label> score;  // of a score booster: what it adds

  void Set(std::string_view bgSprite, std::string_view iconSprite, int min, int max, bool isScoreBooster);
};

}  // namespace play
