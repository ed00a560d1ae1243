#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec4.hpp>

namespace play {

/// The values of the uniform block `Shared`, which shader.cpp explains.
struct SharedValues {
  glm::mat4 projection{1};
  glm::vec4 bend{0}, forward{0}, right{0}, sun{0, 1, 0, 0};
  glm::vec4 crease{1}, fog{0};
  glm::vec4 sky{0}, haze{0}, shadowColor{0}, shadowDirection{0};
};

/// The texture units of the gradients. Unit 0 is for the material's texture.
namespace textureUnits {
constexpr int ramp = 1, sky = 2;
}

}  // namespace play
