/*
 * Decides whether a box can be skipped because a camera won't show it. The constructor turns the
 * camera's matrices into four side planes relative to the eye, stored so that one vector sum tests
 * them together; Sees first widens the box for the world's bend, then tests these planes and the
 * far distance.
 */
#include "engine/draw/frustum.h"

#include <glm/geometric.hpp>
#include <glm/vector_relational.hpp>

#include "engine/core/object.h"
#include "engine/draw/camera.h"

namespace play {

// layerDistances_ refers to the camera's own array, so a Frustum mustn't outlive its camera.
Frustum::Frustum(const Camera& camera)
    : eye_(camera.object().position()),
      bend_(camera.WorldBend()),
      bends_(bend_.shiftRight != 0 || bend_.shiftUp != 0),
      forward_(camera.object().forward()),
      far_(camera.far),
      layers_(camera.layers),
      layerDistances_(camera.layerDistances) {
  // Transposed, so that rows[i] is row i of the matrix. A point is inside the left plane if -w <=
  // x, that is, if (row 3 + row 0) · point >= 0.
  const glm::mat4 rows = glm::transpose(camera.Projection() * camera.ViewRotation());
  const glm::mat4 planes =
      glm::transpose(glm::mat4(rows[3] + rows[0], rows[3] - rows[0], rows[3] + rows[1], rows[3] - rows[1]));
  x_ = planes[0];
  y_ = planes[1];
  z_ = planes[2];
  shift_ = planes[3];
  absX_ = glm::abs(x_);
  absY_ = glm::abs(y_);
  absZ_ = glm::abs(z_);
}

bool Frustum::Sees(const Bounds& bounds) const {
  if (bounds.empty()) return false;
  glm::vec3 center = bounds.center - eye_, extent = bounds.extent;
  if (bends_) {
    const float middle = glm::dot(center, bend_.forward),
                reach = std::abs(extent.x * bend_.forward.x) + std::abs(extent.z * bend_.forward.z);
    if (middle + reach > bend_.start) {
      const float nearest = bend_.FactorAt(middle - reach), farthest = bend_.FactorAt(middle + reach);
      const glm::vec3 shift = bend_.right * bend_.shiftRight + glm::vec3(0, bend_.shiftUp, 0);
      // The new box covers the shifts of both its ends: factors 0.2 and 0.6 move the centre by 0.4
      // of the shift and widen the extent by 0.2 of it. This needs a factor that doesn't fall with
      // distance.
      center += shift * ((nearest + farthest) / 2);
      extent += glm::abs(shift) * ((farthest - nearest) / 2);
    }
  }
  // For each plane, this measures the corner that lies furthest inside. If even that is negative,
  // the whole box is outside.
  const glm::vec4 inside =
      x_ * center.x + y_ * center.y + z_ * center.z + shift_ + absX_ * extent.x + absY_ * extent.y + absZ_ * extent.z;
  if (inside.x < 0 || inside.y < 0 || inside.z < 0 || inside.w < 0) return false;
  return glm::dot(center, forward_) - glm::dot(extent, glm::abs(forward_)) <= far_;
}

bool Frustum::IsInLayerRange(const Bounds& bounds, int layer) const {
  const float farthest = layerDistances_[layer];
  if (farthest <= 0) return true;
  // The way to the nearest point of the box, zero on an axis where the eye is within it. A
  // distance of 0 or less above means no limit.
  const glm::vec3 away = glm::max(glm::abs(bounds.center - eye_) - bounds.extent, 0.0f);
  return glm::dot(away, away) <= farthest * farthest;
}

}  // namespace play
