#pragma once

#include "game/run/states/character_state.h"

namespace play {

class CameraCulling;

/// The way through a portal. Behind a flash, the track of the next city replaces the old one. On the way out of the
/// mine, there is no flash, and the runner isn't moved.
class TraversingCity : public CharacterState {
 public:
  COMPONENT(TraversingCity, cameraCulling)
  Ref<CameraCulling> cameraCulling;

  static TraversingCity* Instance();
  Routine Begin() override;

  void Created() override;

 private:
  Routine ChangeBehindFlash();
  void ChangeInSight();
  void Arrive();
  void ChangeToNextState();
  Routine GetIntoCar();
  void CancelCar() { StopRoutines(); }
};

}  // namespace play
