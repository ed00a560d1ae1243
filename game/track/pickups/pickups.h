#pragma once

#include "game/track/pickups/i_pickup.h"

namespace play {

/// A key, the player's at once.
class GemPickup : public IPickup {
 public:
  COMPONENT(GemPickup)
  void NotifyPickup(PickupParticles* particles) override;
};

/// A chest that is opened after the run. It stays where it is.
class SuperChestPickup : public IPickup {
 public:
  COMPONENT(SuperChestPickup)
  void NotifyPickup(PickupParticles* particles) override;
};

class FlypackPickup : public IPickup {
 public:
  COMPONENT(FlypackPickup)
  void NotifyPickup(PickupParticles* particles) override;
};

class SpringJumpPickup : public IPickup {
 public:
  COMPONENT(SpringJumpPickup, willShowPickup)
  bool willShowPickup = false;  // there is another pickup at the top of the jump
  void NotifyPickup(PickupParticles* particles) override;
};

/// A mine car that waits behind a rail jump: he rolls on in it.
class MineCarPickUP : public IPickup {
 public:
  COMPONENT(MineCarPickUP, IsEnter)
  bool IsEnter = false;  // else it only stands there
  void NotifyPickup(PickupParticles* particles) override;
};

/// Where the ride in a mine car ends.
class MineCarExitPickUp : public Component {
 public:
  COMPONENT(MineCarExitPickUp)
  void ContactBegan(Collider& other) override;
};

/// A portal. Where it leads is said by the piece of track on which it stands.
class TransltionPickup : public IPickup {
 public:
  COMPONENT(TransltionPickup)
  int nextTrackOrder = 0;  // number of the city
  void Started() override;
  void NotifyPickup(PickupParticles* particles) override;
};

/// A launch pad.
class BoundJumpPickup : public IPickup {
 public:
  COMPONENT(BoundJumpPickup, jumpHeight, jumpDistance, totalDistance)
  float jumpHeight = 70, jumpDistance = 400;
  float totalDistance = 400;  // until he runs again
  void NotifyPickup(PickupParticles* particles) override;
};

/// A launch pad for mine cars.
class MineBoundJumpPickUp : public IPickup {
 public:
  COMPONENT(MineBoundJumpPickUp, IsOutCtl, EndTrans, jumpHeight, jumpDistance, totalDistance, curJumpSpeed)
  bool IsOutCtl = false;         // the player can't steer
  OptionalRef<Object> EndTrans;  // where he lands
  float jumpHeight = 70, jumpDistance = 400, totalDistance = 400;
  float curJumpSpeed = 110;  // forward
  void NotifyPickup(PickupParticles* particles) override;
};

}  // namespace play
