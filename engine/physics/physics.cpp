/*
 * Answers ray queries by sweeping a point without size against the colliders that the contact
 * world finds along the line. Both queries go through CastRay, which filters the colliders and
 * hands each hit to a callback. Raycast shortens the shared range after a hit, which also ends the
 * walk through the grid sooner; RaycastAll leaves it alone.
 */
#include "engine/physics/physics.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/physics/contact_world.h"

namespace play {

namespace {

/// Calls visit(hit, range) for everything that the ray hits, roughly from near to far. `visit` may shorten the range.
template <class Visit>
void CastRay(const glm::vec3& from, const glm::vec3& direction, float length, unsigned layers, bool includeTriggers,
             Visit visit) {
  const glm::dvec3 start(from);
  const double directionLength = glm::length(glm::dvec3(direction));
  // Neither term can be negative, so the sum is finite only if every component is. An infinite
  // length passes.
  if (!std::isfinite(glm::dot(start, start) + directionLength) || std::isnan(length))
    return LogError("a ray with a value that isn't a finite number was ignored");
  if (directionLength == 0 || length <= 0) return;
  const glm::dvec3 unitDirection = glm::dvec3(direction) / directionLength;
  Shape point;
  point.center = start;
  // SearchLine cuts an infinite range to the grid's bounds before it visits anything. Otherwise
  // `unitDirection * range` would be NaN along an axis where the direction is 0.
  double range = length;
  contactWorld->SearchLine(start, unitDirection, range, [&](const ColliderProxy& proxy) {
    if ((proxy.collider->trigger && !includeTriggers) || proxy.shape.empty ||
        !(layers >> proxy.collider->object().layer & 1))
      return;
    if (GapBetween(point, proxy.shape).distance < 0) return;
    if (const auto hit = SweepTest(point, unitDirection * range, proxy.shape, 0)) {
      const double distance = hit->fraction * range;
      visit(RayHit{proxy.collider, glm::vec3(start + unitDirection * distance), static_cast<float>(distance)}, range);
    }
  });
}

bool IsNearer(const RayHit& one, const RayHit& other) {
  return one.distance != other.distance ? one.distance < other.distance
                                        : one.collider->creationOrder() < other.collider->creationOrder();
}

}  // namespace

RayHit Physics::Raycast(const glm::vec3& from, const glm::vec3& direction, float length, unsigned layers) {
  RayHit nearest;
  CastRay(from, direction, length, layers, false, [&](const RayHit& hit, double& range) {
    if (!nearest || IsNearer(hit, nearest)) nearest = hit;
    // With the nearest hit at 5, the range becomes 5.01, so another collider at 5 is still swept.
    range = std::min<double>(range, nearest.distance + 0.01);  // an older one at the same distance comes first
  });
  return nearest;
}

std::vector<RayHit> Physics::RaycastAll(const glm::vec3& from, const glm::vec3& direction, float length,
                                        unsigned layers) {
  std::vector<RayHit> hits;
  CastRay(from, direction, length, layers, true, [&](const RayHit& hit, double&) { hits.push_back(hit); });
  // Hits arrive in the order of grid cells, not of distance.
  std::sort(hits.begin(), hits.end(), IsNearer);
  return hits;
}

}  // namespace play
