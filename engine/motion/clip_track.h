#pragma once

#include <glm/vec4.hpp>
#include <string>
#include <vector>

#include "engine/content/gltf.h"

namespace play {

/// The keys of one thing that a clip moves.
struct ClipTrack {
  std::string path;      // of the object, from below the player's own
  std::string property;  // "position", "rotation", "scale.x", "Label.alpha", …
  Gltf::Between between = Gltf::Between::Linear;
  std::vector<float> times;
  std::vector<glm::vec4> values;  // cubic keys have three: slope before, value, slope after

  bool turns() const { return property == "rotation"; }
  glm::vec4 At(float time) const;  // keeps the first and last value outside; a turn may need normalising
};

}  // namespace play
