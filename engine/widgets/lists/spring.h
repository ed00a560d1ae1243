#pragma once

#include <functional>
#include <glm/vec3.hpp>

#include "engine/core/component.h"

namespace play {

/// What is left of a way after some time: it shrinks by e^(-strength × seconds), and is 0 once it is below 0.01 units.
glm::vec3 SpringRest(const glm::vec3& rest, float strength, float seconds);

/// Moves its object's local position to a target, and switches itself off there.
class Spring : public Component {
 public:
  COMPONENT(Spring, target, strength, gameTime)
  glm::vec3 target{0};
  float strength = 10;
  bool gameTime = false;

  /// Reuses the object's spring. `then` also comes when the object is there already; a new target drops it.
  static Spring& Begin(Object& object, const glm::vec3& target, float strength = 10, std::function<void()> then = {});
  void Stop();

  void LateStep() override;

 private:
  std::function<void()> then_;
};

}  // namespace play
