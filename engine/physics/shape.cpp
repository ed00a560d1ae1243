#include "engine/physics/shape.h"

#include <BulletCollision/CollisionShapes/btBoxShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>

#include <cmath>
#include <glm/geometric.hpp>

namespace play {

namespace {

constexpr double straight = 1e-5;  // a part of an axis below this is noise of single precision

/// Bullet's view of a core; its own margins would round the corners.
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

/// Along the world's axes two shapes are as far apart as a point from one box that has both their sizes.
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
  const Core first(one, other.center), second(other, other.center);  // far from the origin digits would be lost
  const glm::dvec3 way = one.center - other.center;
  const btVector3 guess(way.x, way.y, way.z);
  btGjkEpaSolver2::sResults found;
  if (!btGjkEpaSolver2::Distance(&first.box, first.place, &second.box, second.place, guess, found) &&
      !btGjkEpaSolver2::Penetration(&first.box, first.place, &second.box, second.place, guess, found, false))
    found.distance = 0;
  const btVector3 turned = first.place.getBasis() * found.normal;  // it is given in the axes of the first
  const glm::dvec3 normal(turned.x(), turned.y(), turned.z());
  const double length = glm::length(normal);  // next to nothing where the cores just touch
  return {found.distance - one.radius - other.radius, length > 0 ? normal / length : glm::dvec3(0, 1, 0)};
}

std::optional<Meeting> Meet(const Shape& moving, const glm::dvec3& way, const Shape& still, double distance) {
  // The distance of two convex shapes on a straight way first falls and then rises, so going on by what is left of it
  // at its present slope never passes the place that is looked for.
  const double length = glm::length(way);
  double share = 0;
  Shape shape = moving;
  for (int i = 0; i < 32; ++i) {
    const Gap gap = GapBetween(shape, still);
    const double closing = -glm::dot(gap.normal, way);
    if (closing <= 1e-9 * length) return {};
    const double left = gap.distance - distance;
    // Distances of turned shapes have small faults, which may lead a little too far: then it goes back.
    if (left <= 1e-9 && (left > -1e-6 || share == 0)) return Meeting{share, gap.normal};
    share = std::max(share + left / closing, 0.0);
    if (share > 1) return {};
    shape.center = moving.center + way * share;
  }
  return Meeting{share, GapBetween(shape, still).normal};
}

}  // namespace play
