#pragma once

#include <glm/vec4.hpp>
#include <string>
#include <vector>

#include "engine/content/gltf.h"

namespace play {

/// The keys of one property that a clip animates.
struct ClipTrack {
  std::string path;      // of the animated object, below the ClipPlayer's object
  std::string property;  // "position", "rotation", "scale.x", "Label.alpha", …
  Gltf::Interpolation interpolation = Gltf::Interpolation::Linear;
  std::vector<float> times;
  std::vector<glm::vec4> values;  // cubic keys have three: in-tangent, value, out-tangent

  bool isRotation() const { return property == "rotation"; }
  glm::vec4 At(float time) const;  // outside of the keys, the first or last value; a rotation may need normalising
};

}  // namespace play
