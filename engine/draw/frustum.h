#pragma once

#include <array>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include "engine/core/bounds.h"
#include "engine/draw/bend.h"

namespace play {

class Camera;

/// What a camera can see.
class Frustum {
 public:
  explicit Frustum(const Camera& camera);

  /// Whether any part of the box may be in the picture, after the world's bend has moved it.
  bool Sees(const Bounds& bounds) const;
  bool SeesLayer(int layer) const { return (layers_ >> layer & 1) != 0; }
  bool IsInLayerRange(const Bounds& bounds, int layer) const;  // near enough for this layer, see Camera::layerDistances

 private:
  glm::vec3 eye_;
  Bend bend_;
  bool bends_;
  glm::vec3 forward_;
  float far_;
  // The planes on the left, right, bottom and top: each has one component of these four vectors. A point relative to
  // the eye is inside if x_ * point.x + y_ * point.y + z_ * point.z + shift_ has no negative component.
  glm::vec4 x_, y_, z_, shift_;
  glm::vec4 absX_, absY_, absZ_;  // absolute values of x_, y_ and z_
  unsigned layers_;
  const std::array<float, 32>& layerDistances_;
};

}  // namespace play
