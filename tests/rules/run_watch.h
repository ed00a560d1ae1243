#pragma once

#include <glm/vec3.hpp>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/core/listener.h"
#include "tests/rules/rules.h"

namespace play {

class CharacterState;
class Collider;
class TrackPiece;

bool IsRunMoving();        // neither its intro nor a pause, a crash or a stopped clock
std::string PlaceInRun();  // the movement state, the camera's mode and the piece of track

/// The rules of a run, from one frame to the next.
class RunWatch : public Listener {
 public:
  explicit RunWatch(Report report);

 private:
  void Look();
  bool IsCalm(int frames) const { return calm_ > frames; }
  void FollowCamera();
  bool MovesCameraAtOnce();
  void JudgeHeight();
  void LookAhead();
  void ForgetThings();
  void JudgeCrash();
  void LookAtStreet();

  const Report report_;
  int frame_ = 0;
  int calm_ = 0;  // frames since the last start, revive, portal, broken board or hitch
  bool wasDead_ = false;
  std::string city_;
  float frameTime_ = 0;

  struct Pose {
    glm::vec3 place{0}, look{0};
  };
  struct Move {
    Pose speed;  // a second
    float seconds = 0;
    bool onStairs = false;
  };
  Pose camera_;                            // in the frame before, along the street from the runner
  Move move_, moveBefore_;                 // its last ones
  const CharacterState* state_ = nullptr;  // in the frame before
  int cameraRuns_ = 0;                     // frames since it was meant to move at once
  float aboveRoof_ = 0, atOddHeight_ = 0;  // seconds
  int blind_ = 0;                          // looks

  struct Sighting {
    Ref<Collider> thing;
    double since = 0;  // game time
    float z = 0;
    int frame = 0;  // the last one
  };
  std::unordered_map<const TrackPiece*, std::vector<Ref<Collider>>> obstacles_;
  std::unordered_map<const Collider*, Sighting> seen_;
};

}  // namespace play
