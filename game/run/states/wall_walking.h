#pragma once

#include "engine/core/event.h"
#include "engine/motion/key_curve.h"
#include "game/run/states/character_state.h"

namespace play {

/// The run along a wall beside the track, up to its end or a swipe that leads away from it. It lays no track.
class WallWalking : public CharacterState {
 public:
  COMPONENT(WallWalking, deltaX, aheadDuration, jumpAC, characterChangeTrackLength)
  float deltaX = 7.2f;         // from the middle of the lane to the line on which he runs
  float aheadDuration = 0.2f;  // seconds of the jump onto the wall
  KeyCurve jumpAC{{0, 0, 0, 2, false}, {1, 1, 0, 0, false}};  // the share of the wall's height during that jump
  float characterChangeTrackLength = 30;

  static WallWalking* Instance();
  void SetData(SwipeDir dir, float height, float endZ);  // the wall's side, how high he runs, and where it ends
  Routine Begin() override;
  void HandleSwipe(SwipeDir swipeDir) override;

  bool IsActive = false;
  Event<SwipeDir> OnStartWall, OnJumpAheadStart, OnJumpAheadEnd, OnLeaveWall;  // with the wall's side

 private:
  void Leave() override;
  void EndWallWalking();
  void Follow() const;

  SwipeDir side_ = SwipeDir::Left;
  float height_ = 0, endZ_ = 0;
};

}  // namespace play
