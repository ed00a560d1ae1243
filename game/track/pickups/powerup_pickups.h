#pragma once

#include "game/track/pickups/i_pickup.h"

namespace play {

/// A pickup that starts a timed power-up. Each kind says which, and nothing else.
class PowerupPickup : public IPickup {
 public:
  COMPONENT(PowerupPickup)
  void NotifyPickup(PickupParticles* particles) override;

 protected:
  virtual void Give() = 0;
};

class HelmetPickup : public PowerupPickup {
 public:
  COMPONENT(HelmetPickup)
  void Give() override;
};

class SuperShoesPickup : public PowerupPickup {
 public:
  COMPONENT(SuperShoesPickup)
  void Give() override;
};

class CoinMagnetPickup : public PowerupPickup {
 public:
  COMPONENT(CoinMagnetPickup)
  void Give() override;
};

class DoubleScoreMultiplierPickup : public PowerupPickup {
 public:
  COMPONENT(DoubleScoreMultiplierPickup)
  void Give() override;
};

/// A raft that waits for him. It makes no fuss: he is on it, and it is gone from its place.
class RaftPickup : public IPickup {
 public:
  COMPONENT(RaftPickup)
  void Started() override;
  void SetVisible(bool visible) override;
  void NotifyPickup(PickupParticles* particles) override;
};

}  // namespace play
