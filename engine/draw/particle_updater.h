#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

#include "engine/core/global.h"
#include "engine/core/ref_target.h"

namespace play {

class Particles;
class Trail;

/// Moves particles and trails in their phase of the frame, after everything else has moved.
class ParticleUpdater : public RefTarget {
 public:
  ParticleUpdater();
  void Add(Particles& particles) { particles_.push_back(&particles); }
  void Add(Trail& trail) { trails_.push_back(&trail); }
  void Remove(Particles& particles) { std::erase(particles_, &particles); }
  void Remove(Trail& trail) { std::erase(trails_, &trail); }
  std::uint64_t NextSeed() { return ++seed_; }

 private:
  void Advance();
  std::vector<Particles*> particles_;
  std::vector<Trail*> trails_;
  std::uint64_t seed_ = 0;
};

inline Global<ParticleUpdater> particleUpdater;

}  // namespace play
