#pragma once

#include "engine/core/event.h"
#include "game/run/states/character_state.h"

namespace play {

/// Runs along a wall beside the track. Until that is built, nothing starts it.
class WallWalking : public CharacterState {
 public:
  COMPONENT(WallWalking)
  static WallWalking* Instance();
  void SetData(SwipeDir /*dir*/, float /*height*/, float /*endZ*/) {}
  Event<SwipeDir> OnJumpAheadStart, OnJumpAheadEnd, OnLeaveWall;
};

}  // namespace play
