/*
 * Counts a displayed number up to its amount along a smooth curve, one step per frame.
 */
#include "game/ui/kit/count_up.h"

#include "engine/core/clock.h"
#include "engine/core/maths.h"
#include "engine/core/numbers.h"

namespace play {

int CountedAt(int amount, float progress) {
  // Returns the int itself at the end, because a float can't hold every large int exactly.
  return progress >= 1 ? amount : RoundHalfEven(SmoothStep(0, static_cast<float>(amount), progress));
}

Routine CountTo(int amount, float seconds, std::function<void(int)> show) {
  // If `seconds` is no longer than one frame, only the final amount is shown.
  for (float elapsed = clock.realFrameTime; elapsed < seconds; elapsed += clock.realFrameTime) {
    show(CountedAt(amount, elapsed / seconds));
    co_await NextFrame();
  }
  show(amount);
}

}  // namespace play
