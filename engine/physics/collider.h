#pragma once

#include <glm/vec3.hpp>
#include <memory>

#include "engine/core/bounds.h"
#include "engine/core/component.h"

namespace play {

struct ColliderProxy;
struct Shape;

/// A shape that things can touch: a BoxCollider, SphereCollider or CapsuleCollider. Two colliders touch if they
/// overlap, one of them finds contacts, one is a trigger, and their layers collide. All components on both objects then
/// get the callbacks ContactBegan, ContactStayed and ContactEnded, with the other collider.
class Collider : public Component {
 public:
  COMPONENT(Collider, trigger, findsContacts_)
  bool trigger = false;  // others pass through it

  bool findsContacts() const { return findsContacts_; }  // looks for colliders that it touches; only a few need to
  void SetFindsContacts(bool findsContacts);

  /// The box around it in the world. It is right even directly after a move, and while the collider is disabled.
  play::Bounds Bounds() const;

  Collider();
  ~Collider() override;
  void Enabled() override;
  void Disabled() override;

 protected:
  virtual Shape WorldShape() const = 0;  // with the object's current position, rotation and scale
  void Set(glm::vec3& field, const glm::vec3& value);
  void Set(float& field, float value);  // a value that isn't a finite number is logged and ignored

 private:
  friend class ContactWorld;
  template <class Value> void Change(Value& field, const Value& value);
  bool findsContacts_ = false;
  std::uint32_t enableCount_ = 0;         // how often it has been enabled
  std::unique_ptr<ColliderProxy> proxy_;  // created when it is enabled for the first time
};

}  // namespace play
