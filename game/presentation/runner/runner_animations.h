#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/core/per_member.h"
#include "engine/motion/clip.h"

namespace play {

using Clips = std::vector<Asset<Clip>>;

/// What the runner can be seen doing.
ENUMERATION(RunnerAction,
  Run, SuperRun,
  StartWallRunLeft, WallRunLeft, EndWallRunLeft, StartWallRunRight, WallRunRight, EndWallRunRight,
  Land, Jump, Hangtime, Roll, DodgeLeft, DodgeRight,
  HitMid, HitUpper, HitLower, HitMoving, FallWater, PickChest,
  Stumble, StumbleMix, StumbleLeftSide, StumbleRightSide, StumbleLeftCorner, StumbleRightCorner, StumbleDeath,
  SpeedUpEndless, MineFalling, IntoMineCar, LeaveMineCar,
  Grind, GetOn)

// ---- the clips for each way of moving, as content lists them

struct AnimationClipLists {
  RECORD(AnimationClipLists, run, superRun, startWallRunLeft, wallRunLeft, endWallRunLeft, startWallRunRight,
         wallRunRight, endWallRunRight, jump, hangtime, landing, dodgeLeft, dodgeRight, roll, hitMid, hitUpper,
         hitLower, hitMoving, fallWater, pickChest, stumble, stumbleMix, stumbleDeath, stumbleLeftSide,
         stumbleRightSide, stumbleLeftCorner, stumbleRightCorner)
  Clips run, superRun, startWallRunLeft, wallRunLeft, endWallRunLeft, startWallRunRight, wallRunRight, endWallRunRight,
      jump, hangtime, landing, dodgeLeft, dodgeRight, roll, hitMid, hitUpper, hitLower, hitMoving, fallWater, pickChest,
      stumble, stumbleMix, stumbleDeath, stumbleLeftSide, stumbleRightSide, stumbleLeftCorner, stumbleRightCorner;
};

struct JetpackClips {
  RECORD(JetpackClips, run, dodgeLeft, dodgeRight)
  Clips run, dodgeLeft, dodgeRight;
};

struct PogostickClips {
  RECORD(PogostickClips, run, hangtime, dodgeLeft, dodgeRight)
  Clips run, hangtime, dodgeLeft, dodgeRight;
};

struct MineCarRunClips {
  RECORD(MineCarRunClips, run, jump, hangtime, roll, landing, dodgeLeft, dodgeRight, stumble, stumbleLeftSide,
         stumbleRightSide, stumbleLeftCorner, stumbleRightCorner, stumbleDeath, hitMid, hitUpper, hitLower, hitMoving,
         speedUpEndLess, mineFallWater, intoMineCar, leaveMineCar)
  Clips run, jump, hangtime, roll, landing, dodgeLeft, dodgeRight, stumble, stumbleLeftSide, stumbleRightSide,
      stumbleLeftCorner, stumbleRightCorner, stumbleDeath, hitMid, hitUpper, hitLower, hitMoving, speedUpEndLess,
      mineFallWater, intoMineCar, leaveMineCar;
};

// ---- the table

/// The names of the clips that show each action at present. Ways of moving write their own into it.
class RunnerAnimations {
 public:
  RunnerAnimations();  // as figures name them anyway
  void Set(RunnerAction action, std::vector<std::string> names);
  void Set(RunnerAction action, const Clips& clips);
  void Clear(RunnerAction action) { names_[action].clear(); }  // keeps the memory
  void Add(RunnerAction action, const std::string& name) { names_[action].push_back(name); }
  const std::vector<std::string>& Names(RunnerAction action) const { return names_[action]; }
  const std::string& Pick(RunnerAction action) const;  // one of them at random
  /// A jump by chance, and the hangtime that stands at its place in the other list.
  static std::array<std::string, 2> GetRandomHoverJumps(const std::vector<std::string>& helmetJump,
                                                        const std::vector<std::string>& helmetHangtime);

  /// What the last board or raft does when it has no clip for the runner's.
  std::string defaultAnimation;

 private:
  PerMember<RunnerAction, std::vector<std::string>> names_;
};

}  // namespace play
