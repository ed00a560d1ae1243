#pragma once

#include "game/run/states/launch_jump.h"

namespace play {

/// The jump from a launch pad in the street. It keeps the speed of the run, and the runner can change lanes in the air.
class BoundJump : public LaunchJump {
 public:
  COMPONENT(BoundJump, characterChangeTrackLength)
  float characterChangeTrackLength = 60;

  static BoundJump* Instance();
  Routine Begin() override;
  void HandleSwipe(SwipeDir swipeDir) override { Steer(swipeDir, characterChangeTrackLength); }

  Event<> OnStart, OnStop;
};

}  // namespace play
