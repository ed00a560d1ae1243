#pragma once

#include <array>
#include <cmath>
#include <cstddef>

namespace play {

/// The last stretch of the runner's way, for whoever follows on it.
class Footprints {
 public:
  struct Place {
    float x = 0, y = 0, z = INFINITY;
    float room = 0;  // on either side; 0 where nobody can follow
  };
  void Add(const Place& now);  // each frame
  Place At(float z) const;     // or the last one before it where somebody can follow

 private:
  static constexpr std::size_t count = 64;
  const Place& Ago(std::size_t steps) const { return places_[(newest_ + count - steps) % count]; }
  std::array<Place, count> places_;
  std::size_t newest_ = 0;
};

}  // namespace play
