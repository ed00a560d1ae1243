#pragma once

#include <string>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/core/enumeration.h"
#include "engine/motion/clip.h"

namespace play {

class ClipPlayer;
class ClipState;
class Particles;

ENUMERATION(AniState, none = 0, enter, idle, selected, quit)

/// A thing in a menu that comes, waits, is chosen and goes. Each clip that doesn't loop is played to its end first.
class AnimationCtrl : public Component {
 public:
  COMPONENT(AnimationCtrl, idleName, enterName, selectName, quitName)
  ACTIONS(AnimationCtrl, PlayEnterAni, PlayIdleAni, PlaySelectAni, PlayQuitAni)
  std::string idleName, enterName, selectName, quitName;
  void SetState(AniState state);
  void PlayEnterAni() { SetState(AniState::enter); }
  void PlayIdleAni() { SetState(AniState::idle); }
  void PlaySelectAni() { SetState(AniState::selected); }
  void PlayQuitAni() { SetState(AniState::quit); }
  bool IsInAnimation() const;

 private:
  double busyUntil_ = 0;  // game time
};

// ---- for the events of clips and for content

class AnimationEventDriver : public Component {
 public:
  COMPONENT(AnimationEventDriver, ps)
  ACTIONS(AnimationEventDriver, PlayParticleSystem)
  Ref<Particles> ps;
  void PlayParticleSystem();
};

class CharacterAnimationControl : public Component {
 public:
  COMPONENT(CharacterAnimationControl)
  ACTIONS(CharacterAnimationControl, Play)
  void Play(const std::string& name);
  void Speed(const std::string& name, float speed);
};

/// Lets the clip that asks for it keep up with the run. Only the first one in the program's life does.
class RunnerAnimation : public Component {
 public:
  COMPONENT(RunnerAnimation, AnimationSpeedUpFactor)
  ACTIONS(RunnerAnimation, SetAnimationSpeedEvent)
  float AnimationSpeedUpFactor = 0.5f;  // parts of the run's gain in speed
  void SetAnimationSpeedEvent(ClipState* clip);
};

struct ClipsAndSpeed {
  RECORD(ClipsAndSpeed, animationClip, aniSpeed)
  Asset<Clip> animationClip;
  float aniSpeed = 1;
};

/// Plays one clip from the start, at its own speed.
class AnimationPlaySpeedController : public Component {
 public:
  COMPONENT(AnimationPlaySpeedController, curAni, clipsAndSpeed)
  OptionalRef<ClipPlayer> curAni;
  ClipsAndSpeed clipsAndSpeed;
  void Created() override;
};

}  // namespace play
