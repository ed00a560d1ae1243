#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/core/enum_array.h"
#include "engine/motion/clip.h"

namespace play {

using Clips = std::vector<Asset<Clip>>;

/// The actions of the runner that have clips.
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

/// The names of the clips that show each action now. When the runner's way of moving changes, the table gets the names
/// of the new clips.
class RunnerAnimations {
 public:
  RunnerAnimations();  // with the usual names of the clips
  void Set(RunnerAction action, std::vector<std::string> names);
  void Set(RunnerAction action, const Clips& clips);
  void Clear(RunnerAction action) { names_[action].clear(); }  // keeps the memory
  void Add(RunnerAction action, const std::string& name) { names_[action].push_back(name); }
  const std::vector<std::string>& Names(RunnerAction action) const { return names_[action]; }
  const std::string& Pick(RunnerAction action) const;  // one of the names, at random
  /// A random jump, and the hangtime with the same index in the other list.
  static std::array<std::string, 2> GetRandomHoverJumps(const std::vector<std::string>& helmetJump,
                                                        const std::vector<std::string>& helmetHangtime);

  /// The clip that the ridden board or raft plays if it has none with the name of the runner's clip.
  std::string defaultAnimation;

 private:
  EnumArray<RunnerAction, std::vector<std::string>> names_;
};

}  // namespace play
