#pragma once

#include "engine/core/component.h"

namespace play {

class Sprite;

/// A multiplier in golden digits behind a times sign: kit/NumberSprite. It grows to the right of its object.
class NumberSprite : public Component {
 public:
  COMPONENT(NumberSprite, x, num1, num2)
  Ref<Sprite> x;           // the sign
  Ref<Sprite> num1, num2;  // units and tens

  void SetLevelNumber(int number);  // from 100 on, its last two digits
};

}  // namespace play
