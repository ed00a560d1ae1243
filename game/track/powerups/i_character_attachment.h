#pragma once

#include <memory>

#include "engine/core/enumeration.h"
#include "engine/core/ref_target.h"
#include "engine/core/routine.h"
#include "game/run/active_prop.h"

namespace play {

ENUMERATION(StopFlag,
  DONT_STOP = 0,                       // runs until its time is up
  STOP,                                // ends at once, with visible effects
  STOP_NO_ENDING)  // ends at once, without any effects

/// A power-up that works for some time, in addition to the runner's movement state. There is only one object of each
/// kind, which is used again and again.
class ICharacterAttachment : public RefTarget {
 public:
  /// Everything that the power-up does, from start to end. It has to check `Stop` in every frame.
  virtual Routine Begain() = 0;
  virtual void Reset() {}  // called when a running power-up is started again or removed
  virtual void Pause() { Paused = true; }
  virtual void Resume() { Paused = false; }
  virtual bool ShouldPauseInFlypack() const = 0;  // whether it needs the runner's feet on the track

  StopFlag Stop = StopFlag::DONT_STOP;
  bool Paused = false;  // `Current` isn't stepped while this is true
  Routine Current;
  std::shared_ptr<ActiveProp> Powerup;  // its timer, which GameStats counts down; a raft has none

 protected:
  void StartTimer(PropType type);  // counts a power-up that was picked up, and starts its timer
  bool RanOut() const { return Powerup && Powerup->timeLeft <= 0; }
  bool Lasts() const { return !RanOut() && Stop == StopFlag::DONT_STOP; }
};

}  // namespace play
