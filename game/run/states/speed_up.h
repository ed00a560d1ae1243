#pragma once

#include "engine/core/event.h"
#include "engine/motion/key_curve.h"
#include "game/run/states/character_state.h"

namespace play {

/// The dash from a speed strip: on the level of the track and through everything, with only the lane to choose.
class SpeedUp : public CharacterState {
 public:
  COMPONENT(SpeedUp, maxSpeed, speedupAheadDuration, totalDuration, speedCurve, characterChangeTrackLength)
  float maxSpeed = 120;               // on top of the speed of the run
  float speedupAheadDuration = 0.6f;  // seconds at full speed; longer while he is on the strip
  float totalDuration = 1.2f;
  KeyCurve speedCurve{{0.5f, 1}, {1, 0}};  // the share of `maxSpeed` after that, by the share of `totalDuration`
  float characterChangeTrackLength = 30;

  static SpeedUp* Instance();
  Routine Begin() override;
  void HandleSwipe(SwipeDir swipeDir) override;

  bool isActive = false;
  Event<> OnStart, OnStop;

 private:
  void Leave() override;
  void Dash(float extraSpeed) const;  // one frame
};

}  // namespace play
