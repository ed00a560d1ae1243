#pragma once

#include <glm/vec3.hpp>

#include "game/track/pickups/i_pickup.h"

namespace play {

class Character;

class Coin : public IPickup {
 public:
  COMPONENT(Coin)

  /// How a magnet pulls the coin. Only the coin's body flies. The coin's own object stays, since the pitch of the sound
  /// depends on its height.
  struct Pull {
    float speed;                   // units a second at the start of a run; it grows with the run's speed
    glm::vec3 (*target)();         // where the body flies to, in the world; called every frame
    bool countsForMagnet = false;  // for the missions about magnets
  };
  void FlyToRunner(const Pull& pull);                      // the runner collects the coin when it arrives
  Object* PivotTransform() const { return pivot_.get(); }  // the coin's body

  void Created() override;
  void Started() override;
  void OnActivate() override;
  void OnDeactivate() override;
  void NotifyPickup(PickupParticles* particles) override;

 private:
  Routine Fly(Pull pull);
  void AddToStats(const Character& runner) const;
  Ref<Object> pivot_;
  glm::vec3 initialPivotPosition_{0}, initialGlowPosition_{0};
};

}  // namespace play
