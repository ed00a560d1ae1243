#pragma once

#include <string>

#include "engine/content/assets.h"
#include "game/track/obstacles/moving_o.h"

namespace play {

class ClipPlayer;
class SoundClip;

/// An animal that waits until the runner is near, then runs towards the runner.
class MovingAnimal : public MovingO {
 public:
  COMPONENT(MovingAnimal, anim, runClip)
  OptionalRef<ClipPlayer> anim;
  std::string runClip;

  void Created() override;
  void OnActivate() override;
  void OnDeactivate() override;
  void Step() override;

 protected:
  float Distance() const override { return DistanceToRunner(); }
  float Speed() const override { return speed; }

 private:
  void ResetChild() const;
  float initialZ_ = 0;  // the child's z while it waits
  bool isWaiting_ = false;
};

/// A crocodile that runs all the time and snaps at the runner.
class MovingOCrocodile : public MovingO {
 public:
  COMPONENT(MovingOCrocodile, trigger, anim, runClip, attackClip, neck, audioClip)
  float trigger = 0;  // distance at which it snaps
  Ref<ClipPlayer> anim;
  std::string runClip, attackClip;
  OptionalRef<Object> neck;  // only this part of the crocodile moves while it snaps
  Asset<SoundClip> audioClip;

  void Created() override;
  void OnActivate() override;
  void OnDeactivate() override;
  void Step() override;

 protected:
  float Distance() const override { return DistanceToRunner(); }
  float Speed() const override { return speed; }

 private:
  bool willAttack_ = false;
};

}  // namespace play
