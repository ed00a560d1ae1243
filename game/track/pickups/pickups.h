#pragma once

#include "game/track/pickups/i_pickup.h"

namespace play {

/// A key. It belongs to the player at once, not only after the run.
class GemPickup : public IPickup {
 public:
  COMPONENT(GemPickup)
  void NotifyPickup(PickupParticles* particles) override;
};

/// A chest that is opened after the run. It stays visible when the runner collects it.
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
  COMPONENT(SpringJumpPickup, willShowPickup, beam)
  bool willShowPickup = false;  // there is another pickup at the top of the jump
  OptionalRef<Glow> beam;       // a column of light, which can be seen from afar
  void SetVisible(bool visible) override;
  void NotifyPickup(PickupParticles* particles) override;
};

/// A mine car on the far side of a jump in the mine. The runner lands in it and continues the ride.
class MineCarPickUP : public IPickup {
 public:
  COMPONENT(MineCarPickUP, IsEnter)
  bool IsEnter = false;  // false: it is only for show
  void NotifyPickup(PickupParticles* particles) override;
};

/// Where the ride in a mine car ends.
class MineCarExitPickUp : public Component {
 public:
  COMPONENT(MineCarExitPickUp)
  void ContactBegan(Collider& other) override;
};

/// A portal. `nextCityOrder` of its piece of track says where it leads.
class TransltionPickup : public IPickup {
 public:
  COMPONENT(TransltionPickup)
  int nextTrackOrder = 0;  // the number of the city to which it leads
  void Started() override;
  void OnActivate() override;
  void NotifyPickup(PickupParticles* particles) override;

 private:
  void SetDoorSize(float size);  // 0 to 1
};

/// A launch pad.
class BoundJumpPickup : public IPickup {
 public:
  COMPONENT(BoundJumpPickup, jumpHeight, jumpDistance, totalDistance)
  float jumpHeight = 70, jumpDistance = 400;
  float totalDistance = 400;  // where the flight ends and the runner falls
  void NotifyPickup(PickupParticles* particles) override;
};

/// A launch pad for mine cars.
class MineBoundJumpPickUp : public IPickup {
 public:
  COMPONENT(MineBoundJumpPickUp, IsOutCtl, EndTrans, jumpHeight, jumpDistance, totalDistance, curJumpSpeed)
  bool IsOutCtl = false;         // the player can't steer
  OptionalRef<Object> EndTrans;  // where the runner lands
  float jumpHeight = 70, jumpDistance = 400, totalDistance = 400;
  float curJumpSpeed = 110;  // speed forward
  void NotifyPickup(PickupParticles* particles) override;
};

}  // namespace play
