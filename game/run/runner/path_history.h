#pragma once

#include <array>
#include <cmath>
#include <cstddef>

namespace play {

/// The latest part of the runner's path, which the chaser follows.
class PathHistory {
 public:
  struct Sample {
    float x = 0, y = 0, z = INFINITY;
    float clearance = 0;  // for the chaser, to the left and right; 0 where it can't follow
  };
  void Add(const Sample& now);    // call it every frame
  void Lower(const Sample& now);  // moves the part on a roof, which the runner has left, down into the runner's lane
  Sample At(float z) const;       // the sample at `z`, or the last one before it where the chaser can follow

 private:
  static constexpr std::size_t count = 64;
  const Sample& Ago(std::size_t steps) const { return samples_[(newest_ + count - steps) % count]; }
  std::array<Sample, count> samples_;
  std::size_t newest_ = 0;
};

}  // namespace play
