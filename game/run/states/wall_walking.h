#pragma once

#include "engine/core/event.h"
#include "engine/motion/key_curve.h"
#include "game/run/states/character_state.h"

namespace play {

/// The run along a wall next to the track. It ends with the wall, or when a swipe leads away from it. Meanwhile, no new
/// track is laid.
class WallWalking : public CharacterState {
 public:
  COMPONENT(WallWalking, deltaX, aheadDuration, jumpAC, characterChangeTrackLength)
  float deltaX = 7.2f;                                        // how far the runner is from the middle of the lane
  float aheadDuration = 0.2f;                                 // seconds of the jump onto the wall
  KeyCurve jumpAC{{0, 0, 0, 2, false}, {1, 1, 0, 0, false}};  // the height during that jump; 1 is the wall's height
  float characterChangeTrackLength = 30;

  static WallWalking* Instance();
  void SetData(SwipeDir dir, float height, float endZ);  // the wall's side, how high the runner runs, and where it ends
  Routine Begin() override;
  void HandleSwipe(SwipeDir swipeDir) override;

  bool IsActive = false;
  Event<SwipeDir> OnStartWall, OnJumpAheadStart, OnJumpAheadEnd, OnLeaveWall;  // with the wall's side

 private:
  void Leave() override;
  void EndWallWalking();
  void UpdateCameraAndMeters() const;

  SwipeDir side_ = SwipeDir::Left;
  float height_ = 0, endZ_ = 0;
};

}  // namespace play
