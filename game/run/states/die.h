#pragma once

#include "game/run/states/character_state.h"

namespace play {

/// After a crash: the runner falls, a revive is offered, and without one the run is handed to its result.
class Die : public CharacterState {
 public:
  COMPONENT(Die, waitTimeBeforeScreen, longestAdvertisement)
  float waitTimeBeforeScreen = 3;   // seconds that the crash is shown; a tap ends it
  float longestAdvertisement = 90;  // real seconds after which nobody waits for its end any more

  static Die* Instance();
  Routine Begin() override;
  bool PauseActiveModifiers() const override { return true; }
  void SkipRevive() { skipRevive_ = true; }  // the offer was declined
  /// Reports a run that has ended in a crash or was left, and shows its result after an advertisement.
  void ShowResult(bool left);

 private:
  Routine DelayGameOverScreen();
  bool OffersRevive() const;
  Routine FollowFor(float seconds);
  void Follow() const;
  void Resumed() { resumed_ = true; }  // the application: an advertisement that covered it is gone
  bool skipRevive_ = false;
  bool resumed_ = false;
};

}  // namespace play
