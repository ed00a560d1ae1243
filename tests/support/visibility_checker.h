#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <vector>

namespace play {

class Object;

/// Works out how much of a thing on the track a player can see, from the run's camera and past everything in front of
/// the thing.
class VisibilityChecker {
 public:
  static constexpr float maxDistance = 400;  // ahead of the runner; beyond that, the street bends out of sight

  /// `coins` are the positions of all coins on the stretch. `bend` says how far down the street bends within a hundred
  /// units.
  VisibilityChecker(const Object& stretch, std::vector<glm::vec3> coins, float bend);

  /// The share of the thing that is in sight, from 0 to 1, when the runner is at this position.
  float VisibleShare(const Object& thing, const glm::vec3& runner) const;

 private:
  struct Occluder {  // a box that hides what is behind it
    const Object* thing;
    glm::mat4 toBox;  // into the space of the box, in which it reaches from -1 to 1
    float near, far;  // along the track
  };
  bool Hides(const Occluder& occluder, const glm::vec3& from, const glm::vec3& to) const;
  std::vector<Occluder> occluders_;
  std::vector<glm::vec3> coins_;
  float bend_;
};

}  // namespace play
