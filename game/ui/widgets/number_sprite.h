#pragma once

#include "engine/core/component.h"

namespace play {

class Sprite;

/// A multiplier in golden digits after a times sign (template kit/NumberSprite). It begins at its object and extends to
/// the right.
class NumberSprite : public Component {
 public:
  COMPONENT(NumberSprite, x, num1, num2)
  Ref<Sprite> x;           // the times sign
  Ref<Sprite> num1, num2;  // units and tens

  void SetLevelNumber(int number);  // the multiplier; only its last two digits are shown
};

}  // namespace play
