/*
 * Runs a tween as a coroutine that is resumed once per frame. Both public methods differ only in
 * the clock member they pass to it.
 */
#include "engine/core/my_tween.h"

#include "engine/core/clock.h"
#include "engine/core/maths.h"

namespace play {

namespace {

Routine Tween(double Clock::* time, float duration, float from, float to, std::function<void(float)> callback) {
  // A duration of 0 or less skips the loop, so nothing is divided by 0 and only the last call is
  // made.
  for (const double start = clock.*time; clock.*time < start + duration; co_await NextFrame())
    callback(Lerp(from, to, static_cast<float>((clock.*time - start) / duration)));
  callback(to);
}

}  // namespace

Routine myTween::To(float duration, float startValue, float endValue, std::function<void(float)> callback) {
  return Tween(&Clock::gameTime, duration, startValue, endValue, std::move(callback));
}
Routine myTween::RealtimeTo(float duration, float startValue, float endValue, std::function<void(float)> callback) {
  return Tween(&Clock::realTime, duration, startValue, endValue, std::move(callback));
}

}  // namespace play
