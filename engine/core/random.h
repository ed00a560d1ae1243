#pragma once

#include <cstdint>
#include <iterator>

#include <glm/vec3.hpp>

namespace play {

/// Random numbers. The same seed gives the same numbers on every platform. `Below` never returns its argument, but
/// `UpTo` may. An empty range returns its start.
class Random {
 public:
  class IntRange;
  class FloatRange;

  constexpr explicit Random(std::uint64_t seed) : state_(seed) {}
  void Seed(std::uint64_t seed) { state_ = seed; }

  int Below(int end);            // random.Below(6): 0 to 5
  IntRange From(int start);      // random.From(1).UpTo(6)
  FloatRange From(float start);  // random.From(0.5f).UpTo(1.5f)
  float Unit();                  // 0 and 1 are both possible
  double UnitBelow();            // 0 is possible, 1 never
  glm::vec3 InsideUnitSphere();
  template <class List> const auto& OneOf(const List& list) {  // `list` mustn't be empty
    return list[static_cast<std::size_t>(Below(static_cast<int>(std::size(list))))];
  }

 private:
  std::uint64_t Next();
  std::uint64_t state_;
};

class Random::IntRange {
 public:
  int Below(int end) const;
  int UpTo(int end) const;

 private:
  friend Random;
  IntRange(Random& random, int start) : random_(random), start_(start) {}
  Random& random_;
  int start_;
};

class Random::FloatRange {
 public:
  float Below(float end) const;
  float UpTo(float end) const;

 private:
  friend Random;
  FloatRange(Random& random, float start) : random_(random), start_(start) {}
  Random& random_;
  float start_;
};

/// The generator that the whole game uses.
inline constinit Random random{1};

}  // namespace play
