#include "engine/physics/shape.h"

#include <BulletCollision/CollisionShapes/btBoxShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>

#include <cmath>
#include <glm/geometric.hpp>

namespace play {

namespace {

constexpr double straight = 1e-5;  // smaller parts of an axis are noise of single precision

/// A core for Bullet's solvers. It has no margin, which would round the corners.
struct Core {
  btBoxShape box;
  btTransform place;
  Core(const Shape& shape, const glm::dvec3& origin) : box(btVector3(shape.half.x, shape.half.y, shape.half.z)) {
    box.setMargin(0);
    const glm::dmat3& axes = shape.axes;
    const glm::dvec3 center = shape.center - origin;
    place.getBasis().setValue(axes[0].x, axes[1].x, axes[2].x, axes[0].y, axes[1].y, axes[2].y, axes[0].z, axes[1].z,
                              axes[2].z);
    place.setOrigin({center.x, center.y, center.z});
  }
};

/// For shapes along the world's axes: they are as far apart as a point and a box that is as large as both.
Gap StraightGap(const Shape& one, const Shape& other) {
  const glm::dvec3 way = one.center - other.center;
  const glm::dvec3 over = glm::abs(way) - one.half - other.half;
  const glm::dvec3 outside = glm::max(over, 0.0);
  const double radius = one.radius + other.radius;
  if (const double far = glm::length(outside); far > 0) return {far - radius, glm::sign(way) * outside / far};
  int nearest = 0;
  for (int axis = 1; axis < 3; ++axis)
    if (over[axis] > over[nearest]) nearest = axis;
  glm::dvec3 normal(0);
  normal[nearest] = way[nearest] < 0 ? -1 : 1;
  return {over[nearest] - radius, normal};
}

}  // namespace

Shape::Shape(const glm::mat4& object, const glm::vec3& at, const glm::vec3& size, float around) {
  center = glm::dvec3(object * glm::vec4(at, 1));
  glm::dvec3 scale;
  for (int axis = 0; axis < 3; ++axis) {
    const glm::dvec3 column(object[axis]);
    scale[axis] = glm::length(column);
    if (scale[axis] > 0) axes[axis] = column / scale[axis];
  }
  half = glm::dvec3(size) * scale;
  radius = around * std::max(scale.x, scale.z);
  empty = radius <= 0 && !(half.x > 0 && half.y > 0 && half.z > 0);

  if (half == glm::dvec3(0)) {
    axes = glm::dmat3(1);
    return;
  }
  glm::dvec3 along(0);
  for (int axis = 0; axis < 3; ++axis)
    for (int part = 0; part < 3; ++part) {
      const double share = std::abs(axes[axis][part]);
      if (half[axis] > 0 && share > straight && share < 1 - straight) turned = true;
      if (share > 0.5) along[part] += half[axis];
    }
  if (turned) return;
  half = along;
  axes = glm::dmat3(1);
}

glm::dvec3 Shape::Reach() const {
  if (!turned) return half + radius;
  return glm::abs(axes[0]) * half.x + glm::abs(axes[1]) * half.y + glm::abs(axes[2]) * half.z + radius;
}

Gap GapBetween(const Shape& one, const Shape& other) {
  if (!one.turned && !other.turned) return StraightGap(one, other);
  const Core first(one, other.center), second(other, other.center);  // relative to one of them, for better precision
  const glm::dvec3 way = one.center - other.center;
  const btVector3 guess(way.x, way.y, way.z);
  btGjkEpaSolver2::sResults found;
  if (!btGjkEpaSolver2::Distance(&first.box, first.place, &second.box, second.place, guess, found) &&
      !btGjkEpaSolver2::Penetration(&first.box, first.place, &second.box, second.place, guess, found, false))
    found.distance = 0;
  const btVector3 turned = first.place.getBasis() * found.normal;  // Bullet returns it in the first shape's axes
  const glm::dvec3 normal(turned.x(), turned.y(), turned.z());
  const double length = glm::length(normal);  // nearly 0 if the cores just touch
  return {found.distance - one.radius - other.radius, length > 0 ? normal / length : glm::dvec3(0, 1, 0)};
}

std::optional<Meeting> Meet(const Shape& moving, const glm::dvec3& way, const Shape& still, double distance) {
  // While a convex shape moves past another one in a straight line, their distance first falls and then rises. So
  // Newton's method, which follows the present slope, never overshoots.
  const double length = glm::length(way);
  double share = 0;
  Shape shape = moving;
  for (int i = 0; i < 32; ++i) {
    const Gap gap = GapBetween(shape, still);
    const double closing = -glm::dot(gap.normal, way);
    if (closing <= 1e-9 * length) return {};
    const double left = gap.distance - distance;
    // The distances of turned shapes aren't quite exact. If a step has gone a little too far because of that, the next
    // one goes back.
    if (left <= 1e-9 && (left > -1e-6 || share == 0)) return Meeting{share, gap.normal};
    share = std::max(share + left / closing, 0.0);
    if (share > 1) return {};
    shape.center = moving.center + way * share;
  }
  return Meeting{share, GapBetween(shape, still).normal};
}

}  // namespace play
