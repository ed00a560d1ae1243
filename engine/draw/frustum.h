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

  /// Whether any of the box may be in the picture, bent as it is there.
  bool Sees(const Bounds& bounds) const;
  bool SeesLayer(int layer) const { return (layers_ >> layer & 1) != 0; }
  bool Reaches(const Bounds& bounds, int layer) const;  // not farther away than this layer is seen

 private:
  glm::vec3 eye_;
  Bend bend_;
  bool bends_;
  glm::vec3 forward_;
  float far_;
  // The planes at the left, right, bottom and top, one in each column; a place relative to the eye is inside where
  // x * place.x + y * place.y + z * place.z + shift isn't negative.
  glm::vec4 x_, y_, z_, shift_;
  glm::vec4 reachX_, reachY_, reachZ_;  // the same without signs
  unsigned layers_;
  const std::array<float, 32>& distances_;
};

}  // namespace play
