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

/// Plays the clips of an object in a menu: it enters, waits, is selected and leaves. While a clip that doesn't loop is
/// playing, a new state is ignored.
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

// ---- components that the events of clips and other content can call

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

/// Makes a clip faster as the run gets faster. Only the first call after the start of the program has an effect.
class RunnerAnimation : public Component {
 public:
  COMPONENT(RunnerAnimation, AnimationSpeedUpFactor)
  ACTIONS(RunnerAnimation, SetAnimationSpeedEvent)
  float AnimationSpeedUpFactor = 0.5f;  // how much of the run's gain in speed the clip follows
  void SetAnimationSpeedEvent(ClipState* clip);
};

struct ClipsAndSpeed {
  RECORD(ClipsAndSpeed, animationClip, aniSpeed)
  Asset<Clip> animationClip;
  float aniSpeed = 1;
};

/// Plays one clip as soon as the component is created, at a speed of its own.
class AnimationPlaySpeedController : public Component {
 public:
  COMPONENT(AnimationPlaySpeedController, curAni, clipsAndSpeed)
  OptionalRef<ClipPlayer> curAni;
  ClipsAndSpeed clipsAndSpeed;
  void Created() override;
};

}  // namespace play
