#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/core/enumeration.h"
#include "engine/core/event.h"
#include "game/run/camera/character_camera.h"
#include "game/run/runner/critical_hit_type.h"
#include "game/run/states/character_state.h"

namespace play {

class Character;
class ClipState;
class Game;

/// What the runner is on.
ENUMERATION(RunPositions, ground = 0, station, train, movingTrain, bus, movingBus, car, movingCar, flowerBed, air)

/// On foot: the state in which a run begins and to which the others return.
class Running : public CharacterState {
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
  void HandleCriticalHit(bool isShake) override;
  void HandleDoubleTap() override;  // takes out the board
  void HandleSwipe(SwipeDir swipeDir) override;

  RunPositions currentRunPosition = RunPositions::ground;
  bool intro() const { return intro_; }  // he walks into the street; nothing can be done yet
  void IntroEnd();

  bool Pause = false;        // everything waits
  void OnPause(bool pause);  // the runner's pose too

  // ---- tunnels, and stairs into the underground; told by their triggers
  void StartTunnel(float tunnelLength);
  void StartUpstair(float stairLength, float slopeOfTunnel);
  void StartDownstair(float stairLength, float slopeOfTunnel);
  void EndUpstair();
  void EndDownstair();
  bool inStair = false;
  float GetStairYAtZ(float z) const;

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
  void StartStair(float length, float slope, CameraFollowMode mode);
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
  glm::vec3 tunnelStart_{0};
  float slope_ = 1, tunnelLength_ = 300;
  std::vector<Ref<Collider>> grindedTrains_;  // the latest ones, each of which counts once
  struct Playing {
    Ref<ClipState> state;
    std::string clip;  // of a queued one
    float time = 0;
  };
  std::vector<Playing> paused_;

  Ref<Game> game_;
  Ref<Character> character_;
  Ref<CharacterCamera> camera_;
};

}  // namespace play
