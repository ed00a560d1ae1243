#pragma once

#include <functional>
#include <glm/vec3.hpp>

#include "engine/core/component.h"

namespace play {

/// Returns how much of a distance is left after some time: distance × e^(-strength × seconds), or 0 once that is less
/// than 0.01 units.
glm::vec3 SpringRemainder(const glm::vec3& distance, float strength, float seconds);

/// Moves its object's local position to a target, and disables itself there. It runs in real time.
class Spring : public Component {
 public:
  COMPONENT(Spring, target, strength)
  glm::vec3 target{0};
  float strength = 10;

  /// Reuses the object's spring, if it has one. `then` is called on arrival, even if the object is already there, but
  /// not if Stop() or another Begin() comes first.
  static Spring& Begin(Object& object, const glm::vec3& target, float strength = 10, std::function<void()> then = {});
  void Stop();

  void LateStep() override;

 private:
  std::function<void()> then_;
};

}  // namespace play
