/*
 * Turns one 64-bit counter into whole numbers, fractions and points in a sphere. Next() supplies
 * the bits for every draw, and the other methods scale them to their range. A range holds a
 * reference to its generator, so drawing from it advances that generator.
 */
#include "engine/core/random.h"

#include <cmath>

#include <glm/geometric.hpp>

namespace play {

// SplitMix64: a counter whose bits are thoroughly mixed. The standard library's distributions aren't used, because they
// give different numbers on each platform.
std::uint64_t Random::Next() {
  state_ += 0x9E3779B97F4A7C15;
  std::uint64_t bits = state_;
  bits = (bits ^ (bits >> 30)) * 0xBF58476D1CE4E5B9;
  bits = (bits ^ (bits >> 27)) * 0x94D049BB133111EB;
  return bits ^ (bits >> 31);
}

int Random::Below(int end) { return From(0).Below(end); }
Random::IntRange Random::From(int start) { return {*this, start}; }
Random::FloatRange Random::From(float start) { return {*this, start}; }

float Random::Unit() {
  constexpr int steps = 1 << 24;  // just below 1, a float can't hold finer steps
  return static_cast<float>(From(0).UpTo(steps)) / steps;
}
double Random::UnitBelow() { return static_cast<double>(Next() >> 11) * 0x1p-53; }

glm::vec3 Random::InsideUnitSphere() {
  for (;;) {
    const glm::vec3 point{From(-1.0f).UpTo(1), From(-1.0f).UpTo(1), From(-1.0f).UpTo(1)};
    // Points in the cube's corners are drawn again, which keeps the density even.
    if (glm::dot(point, point) <= 1) return point;
  }
}

int Random::IntRange::Below(int end) const { return end > start_ ? UpTo(end - 1) : start_; }
int Random::IntRange::UpTo(int end) const {
  if (end <= start_) return start_;
  // Counted in 64 bits, since the full int range has 2^32 numbers.
  const auto count = static_cast<std::uint64_t>(std::int64_t{end} - start_ + 1);
  // Scales the upper 32 bits to 0 up to count - 1: for From(1).UpTo(6), count is 6, and upper bits
  // of 0x80000000 give 3, so the result is 4.
  const std::uint64_t offset = ((random_.Next() >> 32) * count) >> 32;
  return static_cast<int>(start_ + static_cast<std::int64_t>(offset));
}

float Random::FloatRange::Below(float end) const {
  const double number = start_ + (double{end} - start_) * random_.UnitBelow();
  const float rounded = static_cast<float>(number);
  // Rounding to float can reach the end: from 0 below 1, 1 - 2^-53 becomes 1, so the next float
  // towards the start is returned instead.
  return rounded == end ? std::nextafter(end, start_) : rounded;
}
float Random::FloatRange::UpTo(float end) const {
  return static_cast<float>(start_ + (double{end} - start_) * random_.Unit());
}

}  // namespace play
