#pragma once

#include <glm/vec3.hpp>

#include "game/track/pickups/i_pickup.h"

namespace play {

class Character;

class Coin : public IPickup {
 public:
  COMPONENT(Coin)

  /// How a magnet pulls. Only the coin's body flies, so that its row still sounds as it was laid.
  struct Pull {
    float speed;                   // units a second, at the speed with which a run begins
    glm::vec3 (*target)();         // in the world; it moves with the runner
    bool countsForMagnet = false;  // in the missions
  };
  void Follow(const Pull& pull);  // flies to the runner and is collected there, unless it is handed back before
  Object* PivotTransform() const { return pivot_.get(); }  // its body

  void Created() override;
  void Started() override;
  void OnActivate() override;
  void OnDeactivate() override;
  void NotifyPickup(PickupParticles* particles) override;

 private:
  Routine Fly(Pull pull);
  void Count(Character& runner) const;
  Ref<Object> pivot_;
  glm::vec3 initialPivotPosition_{0}, initialGlowPosition_{0};
};

}  // namespace play
