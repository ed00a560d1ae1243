#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <vector>

namespace play {

class Object;

/// Tells what a player sees of a thing on a stretch of track: from the run's camera, past all that stands, hangs or
/// lies before it.
class Lookout {
 public:
  static constexpr float farthest = 400;  // ahead of the runner; beyond it the street bends away

  /// `coins` are the places of all that lie there, and `bend` is how far the street sinks a hundred units ahead.
  Lookout(const Object& stretch, std::vector<glm::vec3> coins, float bend);

  /// The share of the thing that is in sight, from 0 to 1, when the runner is at this place.
  float SeenOf(const Object& thing, const glm::vec3& runner) const;

 private:
  struct Screen {  // a box that hides what is behind it
    const Object* thing;
    glm::mat4 toBox;  // into its own space, where it reaches from -1 to 1
    float near, far;  // along the track
  };
  bool Hides(const Screen& screen, const glm::vec3& from, const glm::vec3& to) const;
  std::vector<Screen> screens_;
  std::vector<glm::vec3> coins_;
  float bend_;
};

}  // namespace play
