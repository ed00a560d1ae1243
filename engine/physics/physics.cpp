#include "engine/physics/physics.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/physics/contact_world.h"

namespace play {

namespace {

/// Calls visit(hit, way) for everything that the ray hits, roughly from near to far. `visit` may shorten the way.
template <class Visit>
void Follow(const glm::vec3& from, const glm::vec3& direction, float length, unsigned layers, bool triggersToo,
            Visit visit) {
  const glm::dvec3 start(from);
  const double measure = glm::length(glm::dvec3(direction));
  if (!std::isfinite(glm::dot(start, start) + measure) || std::isnan(length))
    return LogError("a ray with a value that isn't a finite number was ignored");
  if (measure == 0 || length <= 0) return;
  const glm::dvec3 ahead = glm::dvec3(direction) / measure;
  Shape point;
  point.center = start;
  double way = length;
  contactWorld->SearchWay(start, ahead, way, [&](const Body& body) {
    if ((body.collider->trigger && !triggersToo) || body.shape.empty || !(layers >> body.collider->object().layer & 1))
      return;
    if (GapBetween(point, body.shape).distance < 0) return;
    if (const auto meeting = Meet(point, ahead * way, body.shape, 0)) {
      const double distance = meeting->share * way;
      visit(RayHit{body.collider, glm::vec3(start + ahead * distance), static_cast<float>(distance)}, way);
    }
  });
}

bool Before(const RayHit& one, const RayHit& other) {
  return one.distance != other.distance ? one.distance < other.distance
                                        : one.collider->creation() < other.collider->creation();
}

}  // namespace

RayHit Physics::Ray(const glm::vec3& from, const glm::vec3& direction, float length, unsigned layers) {
  RayHit nearest;
  Follow(from, direction, length, layers, false, [&](const RayHit& hit, double& way) {
    if (!nearest || Before(hit, nearest)) nearest = hit;
    way = std::min<double>(way, nearest.distance + 0.01);  // an older one at the same distance comes first
  });
  return nearest;
}

std::vector<RayHit> Physics::RayAll(const glm::vec3& from, const glm::vec3& direction, float length, unsigned layers) {
  std::vector<RayHit> hits;
  Follow(from, direction, length, layers, true, [&](const RayHit& hit, double&) { hits.push_back(hit); });
  std::sort(hits.begin(), hits.end(), Before);
  return hits;
}

}  // namespace play
