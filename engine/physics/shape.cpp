#include "engine/physics/shape.h"

#include <BulletCollision/CollisionShapes/btBoxShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>

#include <cmath>
#include <glm/geometric.hpp>

namespace play {

namespace {

constexpr double axisTolerance = 1e-5;  // smaller components of an axis are rounding errors of single precision

/// A core for Bullet's solvers. It has no margin, which would round the corners.
struct Core {
  btBoxShape box;
  btTransform transform;
  Core(const Shape& shape, const glm::dvec3& origin)
      : box(btVector3(shape.halfExtents.x, shape.halfExtents.y, shape.halfExtents.z)) {
    box.setMargin(0);
    const glm::dmat3& axes = shape.axes;
    const glm::dvec3 center = shape.center - origin;
    transform.getBasis().setValue(axes[0].x, axes[1].x, axes[2].x, axes[0].y, axes[1].y, axes[2].y, axes[0].z,
                                  axes[1].z, axes[2].z);
    transform.setOrigin({center.x, center.y, center.z});
  }
};

/// For shapes along the world's axes: they are as far apart as a point and a box that is as large as both.
Gap AxisAlignedGap(const Shape& one, const Shape& other) {
  const glm::dvec3 offset = one.center - other.center;
  const glm::dvec3 separation = glm::abs(offset) - one.halfExtents - other.halfExtents;
  const glm::dvec3 outside = glm::max(separation, 0.0);
  const double radius = one.radius + other.radius;
  if (const double distance = glm::length(outside); distance > 0)
    return {distance - radius, glm::sign(offset) * outside / distance};
  int nearest = 0;
  for (int axis = 1; axis < 3; ++axis)
    if (separation[axis] > separation[nearest]) nearest = axis;
  glm::dvec3 normal(0);
  normal[nearest] = offset[nearest] < 0 ? -1 : 1;
  return {separation[nearest] - radius, normal};
}

}  // namespace

Shape::Shape(const glm::mat4& object, const glm::vec3& localCenter, const glm::vec3& localHalfExtents,
             float localRadius) {
  center = glm::dvec3(object * glm::vec4(localCenter, 1));
  glm::dvec3 scale;
  for (int axis = 0; axis < 3; ++axis) {
    const glm::dvec3 column(object[axis]);
    scale[axis] = glm::length(column);
    if (scale[axis] > 0) axes[axis] = column / scale[axis];
  }
  halfExtents = glm::dvec3(localHalfExtents) * scale;
  radius = localRadius * std::max(scale.x, scale.z);
  empty = radius <= 0 && !(halfExtents.x > 0 && halfExtents.y > 0 && halfExtents.z > 0);

  if (halfExtents == glm::dvec3(0)) {
    axes = glm::dmat3(1);
    return;
  }
  glm::dvec3 worldHalfExtents(0);
  for (int axis = 0; axis < 3; ++axis)
    for (int worldAxis = 0; worldAxis < 3; ++worldAxis) {
      const double cosine = std::abs(axes[axis][worldAxis]);
      if (halfExtents[axis] > 0 && cosine > axisTolerance && cosine < 1 - axisTolerance) rotated = true;
      if (cosine > 0.5) worldHalfExtents[worldAxis] += halfExtents[axis];
    }
  if (rotated) return;
  halfExtents = worldHalfExtents;
  axes = glm::dmat3(1);
}

glm::dvec3 Shape::Extent() const {
  if (!rotated) return halfExtents + radius;
  return glm::abs(axes[0]) * halfExtents.x + glm::abs(axes[1]) * halfExtents.y + glm::abs(axes[2]) * halfExtents.z +
         radius;
}

Gap GapBetween(const Shape& one, const Shape& other) {
  if (!one.rotated && !other.rotated) return AxisAlignedGap(one, other);
  const Core first(one, other.center), second(other, other.center);  // relative to one of them, for better precision
  const glm::dvec3 offset = one.center - other.center;
  const btVector3 guess(offset.x, offset.y, offset.z);
  btGjkEpaSolver2::sResults found;
  if (!btGjkEpaSolver2::Distance(&first.box, first.transform, &second.box, second.transform, guess, found) &&
      !btGjkEpaSolver2::Penetration(&first.box, first.transform, &second.box, second.transform, guess, found, false))
    found.distance = 0;
  const btVector3 worldNormal =
      first.transform.getBasis() * found.normal;  // Bullet returns it in the first shape's axes
  const glm::dvec3 normal(worldNormal.x(), worldNormal.y(), worldNormal.z());
  const double length = glm::length(normal);  // nearly 0 if the cores just touch
  return {found.distance - one.radius - other.radius, length > 0 ? normal / length : glm::dvec3(0, 1, 0)};
}

std::optional<SweepHit> SweepTest(const Shape& moving, const glm::dvec3& motion, const Shape& still, double distance) {
  // While a convex shape moves past another one in a straight line, their distance first falls and then rises. So
  // Newton's method, which follows the current slope, never overshoots.
  const double length = glm::length(motion);
  double fraction = 0;
  Shape shape = moving;
  for (int i = 0; i < 32; ++i) {
    const Gap gap = GapBetween(shape, still);
    const double closing = -glm::dot(gap.normal, motion);
    if (closing <= 1e-9 * length) return {};
    const double remaining = gap.distance - distance;
    // The distances of rotated shapes aren't quite exact. If a step has gone a little too far because of that, the next
    // one goes back.
    if (remaining <= 1e-9 && (remaining > -1e-6 || fraction == 0)) return SweepHit{fraction, gap.normal};
    fraction = std::max(fraction + remaining / closing, 0.0);
    if (fraction > 1) return {};
    shape.center = moving.center + motion * fraction;
  }
  return SweepHit{fraction, GapBetween(shape, still).normal};
}

}  // namespace play
