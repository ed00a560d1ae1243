#pragma once

#include "game/track/laying/track_object.h"

namespace play {

/// Turns a pickup. The phase depends on its place, so that a wave runs through each line. One that the runner has
/// passed dissolves before the camera.
class PickupRotate : public BaseO {
 public:
  COMPONENT(PickupRotate, target, speed, rotatePhase, sway)
  OptionalRef<Object> target;  // the part that turns
  float speed = 180;           // degrees a second
  float rotatePhase = 0.9f;    // degrees for each unit along the track
  float sway = 0;              // above 0 it turns only so many degrees to each side, and never shows its back

  float Z() const { return z_; }  // where it was placed
  void PhasedRotate();            // each frame, by the pool

  void Created() override;
  void OnActivate() override;
  void OnDeactivate() override;

 private:
  float z_ = 0;
};

}  // namespace play
