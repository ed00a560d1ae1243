#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/motion/key_curve.h"
#include "game/track/pickups/i_pickup.h"

namespace play {

class Particles;
class TrackObject;

/// A bag that pays all its coins at once. Then coins burst out and fly to the runner, only for show.
class CoinBag : public IPickup {
 public:
  COMPONENT(CoinBag, bagCoinValue, coinsNum, openCoinTimeSpeed, OpenCoinCurve, closeCoinTimeSpeed, CloseCoinCurve,
            offsetCoinBagParent, particleSystem)
  int bagCoinValue = 10;
  int coinsNum = 10;                                    // how many coins fly to the runner
  float openCoinTimeSpeed = 2, closeCoinTimeSpeed = 4;  // 1 / seconds, for bursting out and for flying to the runner
  KeyCurve OpenCoinCurve{{0, 0}, {1, 1}}, CloseCoinCurve{{0, 0}, {1, 1}};
  glm::vec3 offsetCoinBagParent{0};
  OptionalRef<Particles> particleSystem;  // its sparkle

  void Created() override;
  void OnActivate() override;
  void OnDeactivate() override;
  void NotifyPickup(PickupParticles* particles) override;

 private:
  struct FlyingCoin {
    Ref<TrackObject> coin;
    glm::vec3 axis{0};            // the coin rotates around this
    glm::vec3 spreadPosition{0};  // where the coin flies first
  };
  Routine Burst();
  void SpawnCoins();
  void Rotate(const FlyingCoin& flying) const;
  void ReturnCoins();  // puts the flying coins back into the pool, with their usual size and rotation
  std::vector<FlyingCoin> flying_;
};

}  // namespace play
