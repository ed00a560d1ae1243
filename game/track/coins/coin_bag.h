#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/motion/key_curve.h"
#include "game/track/pickups/i_pickup.h"

namespace play {

class Particles;
class TrackObject;

/// A bag that pays many coins at once, some of which burst out and fly to the runner.
class CoinBag : public IPickup {
 public:
  COMPONENT(CoinBag, bagCoinValue, coinsNum, openCoinTimeSpeed, OpenCoinCurve, closeCoinTimeSpeed, CloseCoinCurve,
            offsetCoinBagParent, particleSystem)
  int bagCoinValue = 10;
  int coinsNum = 10;                                    // that are seen
  float openCoinTimeSpeed = 2, closeCoinTimeSpeed = 4;  // how often their way out, and to him, fits into a second
  KeyCurve OpenCoinCurve{{0, 0}, {1, 1}}, CloseCoinCurve{{0, 0}, {1, 1}};
  glm::vec3 offsetCoinBagParent{0};
  OptionalRef<Particles> particleSystem;  // its sparkle

  void Created() override;
  void OnActivate() override;
  void OnDeactivate() override;
  void NotifyPickup(PickupParticles* particles) override;

 private:
  struct Flying {
    Ref<TrackObject> coin;
    glm::vec3 axis{0};  // around which it turns
    glm::vec3 open{0};  // where it flies first
  };
  Routine Burst();
  void Begin();
  void Turn(const Flying& flying) const;
  void Return();  // all to the pool, as they were
  std::vector<Flying> flying_;
};

}  // namespace play
