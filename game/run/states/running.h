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

/// On foot: the state in which a run begins and to which the others return.
class Running : public GroundState {
 public:
  COMPONENT(Running, transitionTimeFlypack, transitionTimeMax, characterChangeTrackLength, speedupTransitionTime,
            speedupTransitionTimeLow)
  using RunPositions = play::RunPositions;
  float transitionTimeFlypack = 1,
        transitionTimeMax = 1.2f;         // seconds in which the camera follows him down from high up
  float characterChangeTrackLength = 30;  // of the way on which a change of lane is complete
  float speedupTransitionTime = 6, speedupTransitionTimeLow = 10;  // how landing shortens the camera's way down

  static Running* Instance();

  Routine Begin() override;
  void HandleDoubleTap() override;  // takes out the board
  void HandleSwipe(SwipeDir swipeDir) override;

  RunPositions currentRunPosition = RunPositions::ground;
  bool intro() const { return intro_; }  // he walks into the street; nothing can be done yet
  void IntroEnd();

  bool Pause = false;        // everything waits
  void OnPause(bool pause);  // the runner's pose too

  bool transitionFromHeight = false;     // the camera is on its way down
  bool transitionFromPogostick = false;  // set by the spring jump before it hands over

  void Created() override;

 private:
  struct Descent {  // of the camera
    bool withRoll = false, fast = false;
    float length = 0, time = 0;
    float Progress() const;
  };
  void OnIntroRun();
  void Leave() override;
  void ShakeCamera(StumbleType, StumbleHorizontalHit, StumbleVerticalHit, const std::string&);
  void Enter(Descent& descent);
  void EndIntroOnTheTrack();
  float FollowedHeight();
  void Follow(Descent& descent, float height);
  void UpdateGroundTag(Object& runner);
  void LandedOnTrain(Collider& vehicle);
  void UpdateRunStateMeters();

  bool intro_ = false;
  bool wasGrounded_ = false;
  std::vector<Ref<Collider>> grindedTrains_;  // the latest ones, each of which counts once
  struct Playing {
    Ref<ClipState> state;
    std::string clip;  // of a queued one
    float time = 0;
  };
  std::vector<Playing> paused_;
};

}  // namespace play
