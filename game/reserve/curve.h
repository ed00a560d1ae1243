#pragma once

#include <array>
#include <cmath>
#include <glm/vec3.hpp>

#include "engine/motion/key_curve.h"

namespace play {

/// A smooth path in space, given by keys. Before the first key and after the last one, the path stands still.
class Curve {
 public:
  void AddKey(float time, const glm::vec3& value);
  void AddKey(float time, const glm::vec3& value, const glm::vec3& inTangent, const glm::vec3& outTangent);
  void MoveKey(int index, float time, const glm::vec3& value);
  void MoveKey(int index, float time, const glm::vec3& value, const glm::vec3& inTangent, const glm::vec3& outTangent);
  void SmoothTangents(int index, float weight);
  glm::vec3 Evaluate(float time) const { return {axes_[0](time), axes_[1](time), axes_[2](time)}; }

  float min = INFINITY, max = -INFINITY;  // the range of the times at which keys were added

 private:
  void ExtendRange(float time);
  std::array<KeyCurve, 3> axes_;
};

}  // namespace play
