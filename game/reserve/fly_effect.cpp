/*
 * Flies an effect from one point to another in a routine: it is placed at the start, switched on,
 * moved and switched off, and then the caller's action runs.
 */
#include "game/reserve/fly_effect.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/the_one.h"

namespace play {

DEFINE(FlyEffect)
DEFINE(UIRewardFlyingEffects)

void FlyEffect::Flying(glm::vec2 start, glm::vec2 end, float duration, std::function<void()> action) {
  Start(Flight(start, end, duration, std::move(action)));
}

Routine FlyEffect::Flight(glm::vec2 start, glm::vec2 end, float duration, std::function<void()> action) {
  // Placed before Fly enables the trails, so that they begin at the start point.
  object().SetPosition({start, 0});
  Fly();
  // Lets the particles build up first, for 0.3 of the first effect's longest lifetime: 0.6 seconds
  // for a lifetime of 2.
  co_await Seconds(particleSystems.empty() ? 0 : 0.3f * particleSystems.front()->lifetime.high);
  for (float progress = 0; progress < 1;) {
    co_await NextFrame();
    // With a duration of 0.5 seconds, a frame of 0.02 seconds adds 0.04.
    progress += clock.frameTime / duration;
    object().SetPosition({Lerp(start, end, progress), 0});
  }
  End();
  if (action) action();
}

void FlyEffect::Fly() {
  for (const Ref<Particles>& effect : particleSystems) effect->Play();
  for (const Ref<Trail>& trail : trailRenderers) trail->SetEnabled(true);
}

void FlyEffect::End() {
  for (const Ref<Particles>& effect : particleSystems) effect->Stop();
  for (const Ref<Trail>& trail : trailRenderers) trail->SetEnabled(false);
}

UIRewardFlyingEffects* UIRewardFlyingEffects::Instance() { return TheOne<UIRewardFlyingEffects>(); }

}  // namespace play
