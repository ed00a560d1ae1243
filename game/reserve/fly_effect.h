#pragma once

#include <functional>
#include <vector>

#include "engine/core/component.h"
#include "engine/draw/particles.h"
#include "engine/draw/trail.h"

namespace play {

/// Moves particles and trails in a straight line between two points of the world, by game time.
class FlyEffect : public Component {
 public:
  COMPONENT(FlyEffect, particleSystems, trailRenderers)
  std::vector<Ref<Particles>> particleSystems;
  std::vector<Ref<Trail>> trailRenderers;

  void Flying(glm::vec2 start, glm::vec2 end, float duration, std::function<void()> action = {});
  void Fly();  // switches the effects on
  void End();

  void Created() override { End(); }

 private:
  Routine Flight(glm::vec2 start, glm::vec2 end, float duration, std::function<void()> action);
};

/// A FlyEffect for each of six kinds of rewards: `UIRewardFlyingEffects::Instance()->coin->Flying(…)`.
class UIRewardFlyingEffects : public Component {
 public:
  COMPONENT(UIRewardFlyingEffects, scorebooster, wembrastToken, coin, key, headSprint, twoPole)
  Ref<FlyEffect> scorebooster, wembrastToken, coin, key, headSprint, twoPole;

  static UIRewardFlyingEffects* Instance();  // null if no scene has one
};

}  // namespace play
