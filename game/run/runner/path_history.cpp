#include "game/run/runner/path_history.h"

#include <algorithm>

#include "engine/core/maths.h"

namespace play {

/// The newest sample moves with the runner until it is far enough from the one before.
void PathHistory::Add(const Sample& now) {
  constexpr float spacing = 2, leap = 100, sidestep = 15;
  constexpr float push = 10;  // an obstacle may push the runner back by this much
  const float distance = now.z - Ago(0).z;
  // A new run begins with a straight trail. Without one, the chaser would begin at the runner's side.
  if (distance < -push) samples_.fill({now.x, now.y, now.z - leap, now.clearance});
  // A portal puts the runner far ahead. A board that breaks at a dead end puts the runner into the middle lane. Without
  // a trail behind the runner, the chaser would catch up at once, or run across the picture.
  if (distance > leap || std::abs(now.x - Ago(0).x) > sidestep)
    for (Sample& sample : samples_) sample = {now.x, now.y, sample.z + distance, sample.clearance};
  if (Ago(0).z >= Ago(1).z + spacing) newest_ = (newest_ + 1) % count;
  samples_[newest_] = now;
}

void PathHistory::Lower(const Sample& now) {
  constexpr float roof = 5;
  for (Sample& sample : samples_)
    if (sample.y > now.y + roof) sample = {now.x, now.y, sample.z, now.clearance};
}

PathHistory::Sample PathHistory::At(float z) const {
  std::size_t steps = 0;
  while (steps + 1 < count && (Ago(steps).z > z || Ago(steps).clearance == 0)) ++steps;
  const Sample& before = Ago(steps);
  if (steps == 0 || before.z >= z) return before;
  const Sample& after = Ago(steps - 1);
  const float factor = after.clearance == 0 ? 0 : (z - before.z) / (after.z - before.z);
  return {Lerp(before.x, after.x, factor), Lerp(before.y, after.y, factor), Lerp(before.z, after.z, factor),
          before.clearance};
}

}  // namespace play
