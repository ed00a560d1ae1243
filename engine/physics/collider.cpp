/*
 * Connects colliders to the contact world, which they join when enabled and leave when disabled,
 * and turns boxes, spheres and capsules into one kind of shape: half extents with a radius around
 * them. While a collider runs, its setters also report how far its centre has moved.
 */
#include "engine/physics/collider.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/physics/box_collider.h"
#include "engine/physics/capsule_collider.h"
#include "engine/physics/contact_world.h"
#include "engine/physics/sphere_collider.h"

namespace play {

DEFINE(Collider)
DEFINE(BoxCollider)
DEFINE(SphereCollider)
DEFINE(CapsuleCollider)

Collider::Collider() = default;
Collider::~Collider() = default;

void Collider::Enabled() { contactWorld->Add(*this); }
void Collider::Disabled() { contactWorld->Remove(*this); }

void Collider::SetFindsContacts(bool findsContacts) {
  findsContacts_ = findsContacts;
  // Nothing has moved, so the reported motion is 0.
  if (Running()) contactWorld->OnChanged(*this, glm::dvec3(0));
}

template <class Value> void Collider::Change(Value& field, const Value& value) {
  // Has to be read before the field changes. A new size alone reports no motion.
  const glm::dvec3 before = WorldShape().center;
  field = value;
  if (Running()) contactWorld->OnChanged(*this, WorldShape().center - before);
}
void Collider::Set(glm::vec3& field, const glm::vec3& value) {
  // One infinite or NaN part is enough to make the sum not finite.
  if (!std::isfinite(value.x + value.y + value.z))
    return LogError("a size or position that isn't a finite number was ignored", this);
  Change(field, value);
}
void Collider::Set(float& field, float value) {
  if (!std::isfinite(value)) return LogError("a size or position that isn't a finite number was ignored", this);
  Change(field, value);
}

Bounds Collider::Bounds() const {
  const Shape shape = WorldShape();
  return {glm::vec3(shape.center), glm::vec3(shape.Extent())};
}

// A negative size gives the same box as a positive one.
Shape BoxCollider::WorldShape() const { return {object().Matrix(), center_, glm::abs(size_) * 0.5f, 0}; }
Shape SphereCollider::WorldShape() const { return {object().Matrix(), center_, glm::vec3(0), radius_}; }
Shape CapsuleCollider::WorldShape() const {
  // Height 2 and radius 0.5 leave a half extent of 0.5 between the caps; height 0.6 cuts the
  // radius to 0.3 and leaves 0, a sphere.
  const float radius = std::min(radius_, height_ * 0.5f);
  return {object().Matrix(), center_, {0, height_ * 0.5f - radius, 0}, radius};
}

}  // namespace play
