/*
 * Eases objects towards a target by an exponential decay, which doesn't depend on the frame rate.
 * Begin sets up or restarts the object's Spring, and LateStep then moves the object until nothing
 * of the distance is left.
 */
#include "engine/widgets/lists/spring.h"

#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/fields.h"

namespace play {

glm::vec3 SpringRemainder(const glm::vec3& distance, float strength, float seconds) {
  // With strength 10, 100 units shrink to 100 × e^-1, about 37, after 0.1 s.
  const glm::vec3 remaining = distance * std::exp(-strength * seconds);
  return glm::length(remaining) < 0.01f ? glm::vec3(0) : remaining;
}

Spring& Spring::Begin(Object& object, const glm::vec3& target, float strength, std::function<void()> then) {
  Spring* spring = object.Get<Spring>();
  if (!spring) spring = &object.Add<Spring>();
  spring->target = target;
  spring->strength = strength;
  spring->then_ = std::move(then);
  spring->SetEnabled(true);
  return *spring;
}

void Spring::Stop() {
  then_ = {};
  SetEnabled(false);
}

void Spring::LateStep() {
  const glm::vec3 remaining = SpringRemainder(target - object().localPosition(), strength, clock.realFrameTime);
  object().SetLocalPosition(target - remaining);
  if (remaining != glm::vec3(0)) return;
  // Emptied before the call, so that a Begin inside `then` keeps its own callback.
  const std::function<void()> then = std::exchange(then_, {});
  SetEnabled(false);  // must come first, because `then` may start it again
  if (then) then();
}

DEFINE(Spring)

}  // namespace play
