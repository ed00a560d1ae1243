#pragma once

#include "game/run/states/character_state.h"

namespace play {

class CameraCulling;

/// The way through a portal: behind a flash the track is changed for that of the next city. The way out of the mine has
/// no flash, and the runner stays where he is.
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
  void HandOver();
  Routine GetIntoCar();
  void CancelCar() { StopRoutines(); }
};

}  // namespace play
