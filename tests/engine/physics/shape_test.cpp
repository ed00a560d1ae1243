/*
 * Sweeps random shapes towards each other and checks each result against GapBetween, which
 * measures the distance at points along the way. The sweep must end where the gap equals the
 * wanted distance and not come closer before. Misses are collected rather than failing at once,
 * because a few are allowed.
 */
#include "engine/physics/shape.h"

#include <gtest/gtest.h>

#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>

#include "engine/core/maths.h"
#include "engine/core/random.h"
#include "engine/core/text.h"

namespace play {
namespace {

/// A random box, sphere or capsule at this position, either rotated or parallel to the axes.
Shape RandomShape(Random& random, const glm::vec3& position) {
  const auto size = [&] { return random.From(0.5f).UpTo(6.0f); };
  // Half of the shapes stay parallel to the axes, so that exactly parallel faces and edges occur
  // as well.
  glm::mat4 object =
      glm::mat4_cast(random.Below(2) ? Euler(random.InsideUnitSphere() * 180.0f) : glm::quat(1, 0, 0, 0));
  object[3] = glm::vec4(position, 1);
  switch (random.Below(3)) {
    case 0: return {object, glm::vec3(0), {size(), size(), size()}, 0};
    case 1: return {object, glm::vec3(0), glm::vec3(0), size()};
    default: return {object, glm::vec3(0), {0, size(), 0}, size()};
  }
}

TEST(Shape, HitsAnotherExactlyWhereTheyTouch) {
  // Bullet gets the distance wrong in 2 of 10,000 sweeps. Which sweeps these are depends on the kind of processor.
  constexpr std::size_t maxMisses = 2;
  Random random(7);
  int hits = 0;
  std::vector<std::string> misses;
  for (int i = 0; i < 2000; ++i) {
    const float z = i % 2 ? 110000.0f : 0.0f;
    const Shape still = RandomShape(random, {0, 0, z}),
                moving = RandomShape(random, random.InsideUnitSphere() * 25.0f + glm::vec3(0, 0, z));
    // Aims twice as far as the other's center, with some scatter, so that most sweeps hit and some
    // pass by.
    const glm::dvec3 motion = (still.center - moving.center) * 2.0 + glm::dvec3(random.InsideUnitSphere() * 20.0f);
    // Cycles through -0.001, 0 and 0.001, so a sweep may also end with a slight overlap.
    const double distance = i % 3 * 0.001 - 0.001;
    const auto gapAt = [&](double fraction) {
      return GapBetween(moving.MovedTo(moving.center + motion * fraction), still).distance - distance;
    };
    if (gapAt(0) <= 0) continue;

    const std::optional<SweepHit> hit = SweepTest(moving, motion, still, distance);
    const double end = hit ? hit->fraction : 1;
    double minGap = gapAt(0);
    for (int step = 1; step < 40; ++step) minGap = std::min(minGap, gapAt(end * step / 40));
    // Without a hit, only the samples along the whole motion count.
    const double last = hit ? gapAt(end) : 0;
    if (minGap <= -1e-4 || std::abs(last) > 1e-4)
      misses.push_back(Format("{0}: the gap is {1} during the sweep and {2} at its end", i, minGap, last));
    if (!hit) continue;
    ++hits;
    ASSERT_NEAR(glm::length(hit->normal), 1, 1e-6) << i;
    ASSERT_LT(glm::dot(hit->normal, motion), 0) << i;
  }
  EXPECT_GT(hits, 1000);
  EXPECT_LE(misses.size(), maxMisses) << Join(misses, "\n");
}

}  // namespace
}  // namespace play
