#pragma once

#include <initializer_list>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/motion/clip.h"
#include "game/presentation/runner/runner_animations.h"

namespace play {

class ClipPlayer;

/// A clip of the runner on a board or raft, and the clip that the board or raft plays meanwhile. Both need the same
/// name. Otherwise the board or raft plays its default clip.
struct AnimationPair {
  RECORD(AnimationPair, characterAnimationClip, helmetAnimationClip)
  Asset<Clip> characterAnimationClip, helmetAnimationClip;
};
using AnimationPairs = std::vector<AnimationPair>;

/// The clips that belong to a board or raft.
class RidingRendering : public Component {
 public:
  COMPONENT(RidingRendering, runAnimations, superRunAnimations, landAnimations, jumpAnimations, hangtimeAnimations,
            rollAnimations, dodgeLeftAnimations, dodgeRightAnimations, grindAnimations, grindLandAnimations)
  AnimationPairs runAnimations, superRunAnimations, landAnimations, jumpAnimations, hangtimeAnimations, rollAnimations,
      dodgeLeftAnimations, dodgeRightAnimations, grindAnimations, grindLandAnimations;

 protected:
  struct Row {
    RunnerAction action;
    const AnimationPairs* pairs;
  };
  virtual const char* LengthMismatchMessage() const = 0;
  void AddClips(const AnimationPairs& pairs, ClipPlayer& avatar, ClipPlayer* model) const;
  /// Sets the runner's clips in RunnerAnimations, and adds the clips to both clip players.
  void SetAllClips(const AnimationPairs& getOn, const Asset<Clip>& defaultClip, ClipPlayer& avatar, ClipPlayer* model);
  void SetClips(std::initializer_list<Row> rows, ClipPlayer& avatar, ClipPlayer* model);  // for some actions only
};

class HelmetRendering : public RidingRendering {
 public:
  COMPONENT(HelmetRendering, defaultHelmetAnimation, getOnHelmAnimations, lowAnimations)
  Asset<Clip> defaultHelmetAnimation;
  AnimationPairs getOnHelmAnimations;
  AnimationPairs lowAnimations;  // replace all upright clips, on a board so low that it passes under gates
  /// Called before the run: adds all clips to both clip players, so that Initialize allocates no memory.
  void Prepare(ClipPlayer& avatarAnimation, ClipPlayer* helmetAnimation);
  /// `defaultGetOn`: for a board that has no clips for getting on.
  void Initialize(ClipPlayer& avatarAnimation, ClipPlayer* helmetAnimation, const AnimationPairs& defaultGetOn);

 protected:
  const char* LengthMismatchMessage() const override {
    return "Lists of helmet jumps and helmet hangtime animations does not have the same length";
  }
};

class RaftRendering : public RidingRendering {
 public:
  COMPONENT(RaftRendering, defaultAnimation, getOnRaftAnimations)
  Asset<Clip> defaultAnimation;
  AnimationPairs getOnRaftAnimations;
  void Initialize(ClipPlayer& avatarAnimation, ClipPlayer* raftAnimation);

 protected:
  const char* LengthMismatchMessage() const override {
    return "Lists of raft jump and hangtime animations does not have the same length";
  }
};

}  // namespace play
