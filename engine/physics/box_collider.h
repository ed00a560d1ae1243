/*
 * Describes a box by its centre and full edge lengths in the object's own space; its setters go
 * through Set, which refuses values that aren't finite.
 */
#pragma once

#include <glm/vec3.hpp>

#include "engine/physics/collider.h"

namespace play {

class BoxCollider : public Collider {
 public:
  COMPONENT(BoxCollider, center_, size_)
  const glm::vec3& center() const { return center_; }
  void SetCenter(const glm::vec3& center) { Set(center_, center); }
  const glm::vec3& size() const { return size_; }
  void SetSize(const glm::vec3& size) { Set(size_, size); }

 protected:
  Shape WorldShape() const override;

 private:
  glm::vec3 center_{0};
  glm::vec3 size_{1};
};

}  // namespace play
