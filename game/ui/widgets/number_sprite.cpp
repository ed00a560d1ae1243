/*
 * Places the digits from left to right behind the times sign, each overlapping the sprite before
 * it.
 */
#include "game/ui/widgets/number_sprite.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"

namespace play {

DEFINE(NumberSprite)

void NumberSprite::SetLevelNumber(int number) {
  constexpr int overlap = 8;  // neighbouring digits share their outlines
  int left = x->width() - overlap;
  const auto put = [&left](Sprite& sprite, int digit) {
    sprite.SetSprite("A_sz" + ToString(digit));
    sprite.object().SetLocalPosition({left, 0, 0});
    left += sprite.width() - overlap;
  };
  num2->object().SetActive(number >= 10);
  // The tens go first, because put() advances `left`. 7 shows one digit, and 105 shows 05.
  if (number >= 10) put(*num2, number / 10 % 10);
  put(*num1, number % 10);
}

}  // namespace play
