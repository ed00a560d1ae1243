#pragma once

#include <glm/vec3.hpp>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/core/ref_target.h"
#include "tests/rules/rules.h"

namespace play {

class CharacterState;
class Collider;
class TrackPiece;

bool IsRunMoving();              // false in its intro, in a pause, after a crash, and while the clock is stopped
std::string DescribePosition();  // the movement state, the camera's mode and the piece of track

/// Checks the rules of a run in every frame.
class RunRuleChecker : public RefTarget {
 public:
  explicit RunRuleChecker(Report report);

 private:
  void CheckFrame();
  bool IsCalm(int frames) const { return calm_ > frames; }
  void CheckCamera();
  bool MovesCameraAtOnce();
  void CheckHeight();
  void CheckObstacles();
  void CheckVanishedObstacles();
  void CheckCrash();
  void CheckStreet();

  const Report report_;
  int frame_ = 0;
  int calm_ = 0;  // frames since the last start, revive, portal, broken board or hitch
  bool wasDead_ = false;
  std::string city_;
  float frameTime_ = 0;

  struct Pose {
    glm::vec3 position{0}, forward{0};
  };
  struct Move {
    Pose speed;  // per second
    float seconds = 0;
    bool onStairs = false;
  };
  Pose camera_;                            // in the frame before; z is measured from the runner
  Move move_, moveBefore_;                 // the camera's last two moves
  const CharacterState* state_ = nullptr;  // the runner's, in the frame before
  int cameraRuns_ = 0;                     // frames since the camera was last meant to jump
  float aboveRoof_ = 0, atOddHeight_ = 0;  // for how many seconds the camera has been there
  int blankPictures_ = 0;                  // how many pictures in a row didn't show the street

  struct Sighting {
    Ref<Collider> obstacle;
    double since = 0;  // game time
    float z = 0;
    int frame = 0;  // the last frame that had the obstacle
  };
  std::unordered_map<const TrackPiece*, std::vector<Ref<Collider>>> obstacles_;
  std::unordered_map<const Collider*, Sighting> seen_;
};

}  // namespace play
