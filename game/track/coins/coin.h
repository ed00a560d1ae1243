#pragma once

#include <glm/vec3.hpp>

#include "game/track/pickups/i_pickup.h"

namespace play {

class Character;

class Coin : public IPickup {
 public:
  COMPONENT(Coin)
  Object* PivotTransform() const { return pivot_.get(); }  // the part that a magnet pulls

  void Created() override;
  void Started() override;
  void OnActivate() override;
  void NotifyPickup(PickupParticles* particles) override;

 private:
  void Count(Character& runner) const;
  Ref<Object> pivot_;
  glm::vec3 initialPivotPosition_{0}, initialGlowPosition_{0};
};

}  // namespace play
