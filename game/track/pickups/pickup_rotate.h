#pragma once

#include "game/track/laying/track_object.h"

namespace play {

/// Rotates a pickup. The angle also depends on its position, so that a wave runs through each line of coins. The pickup
/// gets a material that dissolves in front of the camera, for when the runner has passed it.
class PickupRotate : public BaseO {
 public:
  COMPONENT(PickupRotate, target, speed, rotatePhase, sway)
  OptionalRef<Object> target;  // the part that rotates
  float speed = 180;           // degrees a second
  float rotatePhase = 0.9f;    // degrees for each unit along the track
  float sway = 0;              // above 0: swings only this many degrees to each side, and never shows its back

  float Z() const { return z_; }  // the pickup's position along the track
  void PhasedRotate();            // called every frame by CoinPool

  void Created() override;
  void OnActivate() override;
  void OnDeactivate() override;

 private:
  float z_ = 0;
};

}  // namespace play
