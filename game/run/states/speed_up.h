#pragma once

#include "engine/core/event.h"
#include "engine/motion/key_curve.h"
#include "game/run/states/character_state.h"

namespace play {

/// The dash from a speed strip. The runner stays on the street and passes through all obstacles. The player can only
/// change lanes.
class SpeedUp : public CharacterState {
 public:
  COMPONENT(SpeedUp, maxSpeed, speedupAheadDuration, totalDuration, speedCurve, characterChangeTrackLength)
  float maxSpeed = 120;               // is added to the speed of the run
  float speedupAheadDuration = 0.6f;  // seconds at full speed; more while the runner is on the strip
  float totalDuration = 1.2f;
  KeyCurve speedCurve{{0.5f, 1}, {1, 0}};  // after that: the fraction of `maxSpeed` at each fraction of `totalDuration`
  float characterChangeTrackLength = 30;

  static SpeedUp* Instance();
  Routine Begin() override;
  void HandleSwipe(SwipeDir swipeDir) override;

  bool isActive = false;
  Event<> OnStart, OnStop;

 private:
  void Leave() override;
};

}  // namespace play
