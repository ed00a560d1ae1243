#pragma once

#include "engine/core/component.h"
#include "engine/core/event.h"

namespace play {

/// Raises events for everything that its object's collider touches.
class OnTriggerObject : public Component {
 public:
  COMPONENT(OnTriggerObject)
  Event<Collider&> OnEnter, OnStay, OnExit;

  void ContactBegan(Collider& other) override { OnEnter(other); }
  void ContactStayed(Collider& other) override { OnStay(other); }
  void ContactEnded(Collider& other) override { OnExit(other); }
};

}  // namespace play
