#pragma once

#include <vector>

#include "engine/core/enumeration.h"
#include "engine/core/event.h"
#include "game/run/runner/critical_hit_type.h"
#include "game/run/states/ground_state.h"

namespace play {

class ClipState;

/// What the runner is on.
ENUMERATION(RunPositions, ground = 0, station, train, movingTrain, bus, movingBus, car, movingCar, flowerBed, air)

/// Running on foot. A run begins in this state, and most other states return to it.
class Running : public GroundState {
 public:
  COMPONENT(Running, transitionTimeFlypack, transitionTimeMax, characterChangeTrackLength, speedupTransitionTime,
            speedupTransitionTimeLow)
  using RunPositions = play::RunPositions;
  float transitionTimeFlypack = 1,
        transitionTimeMax = 1.2f;         // seconds for the camera to come down after a flight or pogo jump
  float characterChangeTrackLength = 30;  // how far the runner runs during a change of lane
  // When the runner lands, the camera's way down becomes this many sixtieths of a second shorter. `…Low` is for a
  // runner who lands as soon as a pogo jump ends.
  float speedupTransitionTime = 6, speedupTransitionTimeLow = 10;

  static Running* Instance();

  Routine Begin() override;
  void HandleDoubleTap() override;  // uses a board
  void HandleSwipe(SwipeDir swipeDir) override;

  RunPositions currentRunPosition = RunPositions::ground;
  bool intro() const { return intro_; }  // the runner is on the way to the street, and can't be steered
  void IntroEnd();

  bool Pause = false;        // the run stands still
  void OnPause(bool pause);  // sets `Pause`, and freezes the runner's pose

  bool transitionFromHeight = false;     // the runner and the camera are still coming down
  bool transitionFromPogostick = false;  // set by the spring jump when it ends

  void Created() override;

 private:
  struct Descent {                    // the camera's way down
    bool springDownDue = false;       // the camera has yet to change to CameraFollowMode::SpringDown
    bool fast = false;                // the runner has landed, and the rest takes half the time
    float duration = 0, elapsed = 0;  // seconds
    float Progress() const;
  };
  void OnIntroRun();
  void Leave() override;
  void ShakeCamera(StumbleType, StumbleHorizontalHit, StumbleVerticalHit, const std::string&);
  void Enter(Descent& descent);
  void EndIntroOnTheTrack();
  float FollowedHeight();
  void UpdateCamera(Descent& descent, float height);
  void UpdateRunPosition(Object& runner);
  void OnLandedOnVehicle(Collider& vehicle);
  void UpdateRunStateMeters();

  bool intro_ = false;
  bool wasGrounded_ = false;
  std::vector<Ref<Collider>> grindedTrains_;  // the last vehicles that were counted; each counts once
  struct FrozenClip {
    Ref<ClipState> state;
    std::string clip;  // only for a queued clip
    float time = 0;
  };
  std::vector<FrozenClip> frozenClips_;
};

}  // namespace play
