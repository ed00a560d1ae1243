#pragma once

#include "game/run/states/character_state.h"

namespace play {

/// The state after a crash. The runner falls, and a revive is offered. Without a revive, the result of the run follows.
class Die : public CharacterState {
 public:
  COMPONENT(Die, waitTimeBeforeScreen, longestAdvertisement)
  float waitTimeBeforeScreen = 3;   // for how many seconds the crash is shown; a tap ends this
  float longestAdvertisement = 90;  // for how many real seconds the result waits for an advertisement to end

  static Die* Instance();
  Routine Begin() override;
  bool PauseActiveModifiers() const override { return true; }
  void SkipRevive() { skipRevive_ = true; }  // called when the player declines the offer
  /// Settles and reports a run that is over, and shows its result after an advertisement. `left`: the player has left
  /// the run in the pause.
  void ShowResult(bool left);

 private:
  Routine DelayGameOverScreen();
  bool OffersRevive() const;
  Routine UpdateCameraFor(float seconds);
  void UpdateCamera() const;
  void OnResumed() { resumed_ = true; }  // the player is back in the game, so the advertisement is over
  bool skipRevive_ = false;
  bool resumed_ = false;
};

}  // namespace play
