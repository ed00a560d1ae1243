#pragma once

#include <glm/vec3.hpp>

#include "engine/physics/collider.h"

namespace play {

/// An upright capsule. If its height is less than twice its radius, it gets thinner, so that its feet stay where they
/// are.
class CapsuleCollider : public Collider {
 public:
  COMPONENT(CapsuleCollider, center_, radius_, height_)
  const glm::vec3& center() const { return center_; }
  void SetCenter(const glm::vec3& center) { Set(center_, center); }
  float radius() const { return radius_; }
  void SetRadius(float radius) { Set(radius_, radius); }
  float height() const { return height_; }  // with both caps
  void SetHeight(float height) { Set(height_, height); }

 protected:
  Shape WorldShape() const override;

 private:
  glm::vec3 center_{0};
  float radius_ = 0.5f;
  float height_ = 2;
};

}  // namespace play
