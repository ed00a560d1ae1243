#pragma once

#include "game/track/pickups/i_pickup.h"

namespace play {

/// A pickup that starts a timed power-up. Derived classes only say which one.
class PowerupPickup : public IPickup {
 public:
  COMPONENT(PowerupPickup)
  void NotifyPickup(PickupParticles* particles) override;

 protected:
  virtual void StartPowerup() = 0;
};

class HelmetPickup : public PowerupPickup {
 public:
  COMPONENT(HelmetPickup)
  void StartPowerup() override;
};

class SuperShoesPickup : public PowerupPickup {
 public:
  COMPONENT(SuperShoesPickup)
  void StartPowerup() override;
};

class CoinMagnetPickup : public PowerupPickup {
 public:
  COMPONENT(CoinMagnetPickup)
  void StartPowerup() override;
};

class DoubleScoreMultiplierPickup : public PowerupPickup {
 public:
  COMPONENT(DoubleScoreMultiplierPickup)
  void StartPowerup() override;
};

/// A raft that waits for the runner. Getting on it has no sound and no flash.
class RaftPickup : public IPickup {
 public:
  COMPONENT(RaftPickup)
  void Started() override;
  void SetVisible(bool visible) override;
  void NotifyPickup(PickupParticles* particles) override;
};

}  // namespace play
