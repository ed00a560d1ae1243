#pragma once

#include <memory>

#include "engine/core/enumeration.h"
#include "engine/core/listener.h"
#include "engine/core/routine.h"
#include "game/run/active_prop.h"

namespace play {

ENUMERATION(StopFlag,
  DONT_STOP = 0,                       // until its time is up
  STOP,                                // at once, and one sees it end
  STOP_NO_ENDING)  // at once

/// A power-up that rides on the runner for some time, beside his movement. There is one of each kind for the whole
/// process.
class ICharacterAttachment : public Listener {
 public:
  /// All that it does, from its beginning to its end; it looks at `Stop` in each of its steps.
  virtual Routine Begain() = 0;
  virtual void Reset() {}  // it is begun anew while it runs
  virtual void Pause() { Paused = true; }
  virtual void Resume() { Paused = false; }
  virtual bool ShouldPauseInFlypack() const = 0;  // it needs the runner's feet on the track

  StopFlag Stop = StopFlag::DONT_STOP;
  bool Paused = false;  // it isn't stepped
  Routine Current;
  std::shared_ptr<ActiveProp> Powerup;  // its timer, which GameStats counts down; a raft has none

 protected:
  void StartPickedUp(PropType type);  // counts a power-up of the street and starts its timer
  bool RanOut() const { return Powerup && Powerup->timeLeft <= 0; }
  bool Lasts() const { return !RanOut() && Stop == StopFlag::DONT_STOP; }
};

}  // namespace play
