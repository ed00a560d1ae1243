/*
 * Describes a sphere by center and radius for the collider base, with changes going through Set()
 * and the WorldShape() override supplying the shape.
 */
#pragma once

#include <glm/vec3.hpp>

#include "engine/physics/collider.h"

namespace play {

class SphereCollider : public Collider {
 public:
  COMPONENT(SphereCollider, center_, radius_)
  const glm::vec3& center() const { return center_; }
  void SetCenter(const glm::vec3& center) { Set(center_, center); }
  float radius() const { return radius_; }
  void SetRadius(float radius) { Set(radius_, radius); }

 protected:
  Shape WorldShape() const override;

 private:
  glm::vec3 center_{0};
  float radius_ = 0.5f;
};

}  // namespace play
