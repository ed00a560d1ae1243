#pragma once

#include <array>
#include <cmath>
#include <cstddef>

namespace play {

/// The runner's trail: the last stretch of the runner's way, on which the chaser follows.
class Footprints {
 public:
  struct Place {
    float x = 0, y = 0, z = INFINITY;
    float room = 0;  // for the chaser, to the left and right; 0 where it can't follow
  };
  void Add(const Place& now);  // call it every frame
  Place At(float z) const;     // the place at `z`, or the last one before it where the chaser can follow

 private:
  static constexpr std::size_t count = 64;
  const Place& Ago(std::size_t steps) const { return places_[(newest_ + count - steps) % count]; }
  std::array<Place, count> places_;
  std::size_t newest_ = 0;
};

}  // namespace play
