#pragma once

#include <string_view>

#include "engine/core/component.h"

namespace play {

class Label;
class Sprite;

/// Shows a prize whose amount varies, such as "3-5".
class UICard : public Component {
 public:
  COMPONENT(UICard, bg, icon, amount, score)
  Ref<Sprite> bg, icon;
  Ref<Label> amount;
  Ref<Label> score;  // for a score booster: what it adds to the score multiplier

  void Set(std::string_view bgSprite, std::string_view iconSprite, int min, int max, bool isScoreBooster);
};

}  // namespace play
