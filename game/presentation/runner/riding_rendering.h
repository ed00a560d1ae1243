#pragma once

#include <initializer_list>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/motion/clip.h"
#include "game/presentation/runner/runner_animations.h"

namespace play {

class ClipPlayer;

/// What the runner does while he rides, and what the thing that he rides does meanwhile. It is found by the runner's
/// clip: both have one name, or the thing plays its default.
struct AnimationPair {
  RECORD(AnimationPair, characterAnimationClip, helmetAnimationClip)
  Asset<Clip> characterAnimationClip, helmetAnimationClip;
};
using AnimationPairs = std::vector<AnimationPair>;

/// The clips that come with something to ride.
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
  virtual const char* lengthsDiffer() const = 0;  // as the log says it
  void AddClips(const AnimationPairs& pairs, ClipPlayer& avatar, ClipPlayer* model) const;
  /// Writes the runner's clips into the table of his actions and gives both players theirs.
  void HandOver(const AnimationPairs& getOn, const Asset<Clip>& defaultClip, ClipPlayer& avatar, ClipPlayer* model);
  void Write(std::initializer_list<Row> rows, ClipPlayer& avatar, ClipPlayer* model);  // the clips of single actions
};

class HelmetRendering : public RidingRendering {
 public:
  COMPONENT(HelmetRendering, defaultHelmetAnimation, getOnHelmAnimations, lowAnimations)
  Asset<Clip> defaultHelmetAnimation;
  AnimationPairs getOnHelmAnimations;
  AnimationPairs lowAnimations;  // in place of all upright ones, on a board that passes under gates
  /// Before the run: gives both players all clips, so that Initialize asks for no memory.
  void Prepare(ClipPlayer& avatarAnimation, ClipPlayer* helmetAnimation);
  /// `defaultGetOn` are for a board that has none.
  void Initialize(ClipPlayer& avatarAnimation, ClipPlayer* helmetAnimation, const AnimationPairs& defaultGetOn);

 protected:
  const char* lengthsDiffer() const override {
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
  const char* lengthsDiffer() const override {
    return "Lists of raft jump and hangtime animations does not have the same length";
  }
};

}  // namespace play
