#pragma once

#include <string>

#include "game/presentation/audio/audio_clip_info.h"
#include "game/track/laying/track_object.h"

namespace play {

class ClipPlayer;
class Collider;
class OnTriggerObject;
class Particles;

/// An obstacle that does something when the runner is a certain time away.
class TriggerO : public BaseO {
 public:
  COMPONENT(TriggerO, onTrigger, anim, idleClip, interval, triggerParticle)
  OptionalRef<OnTriggerObject> onTrigger;  // the trigger, placed where the runner is at that moment
  OptionalRef<ClipPlayer> anim;
  std::string idleClip;  // played while the obstacle waits
  float interval = 0;    // how many seconds away the runner is then
  OptionalRef<Particles> triggerParticle;

  void Created() override;
  void OnActivate() override;
  void OnDeactivate() override;

 protected:
  virtual void OnRunnerNear() {}

 private:
  void TriggerOnEnter(Collider& other);
};

/// Plays a clip and a sound when the runner is `interval` seconds away.
class TriggerOAnimation : public TriggerO {
 public:
  COMPONENT(TriggerOAnimation, triggerClip, triggerAudio, audioSource)
  std::string triggerClip;
  AudioClipInfo triggerAudio;
  OptionalRef<SoundSource> audioSource;

 protected:
  void OnRunnerNear() override;

 private:
  Routine StopSoundDelay(float seconds);
};

/// A crocodile that lunges at the runner. It reaches this object's position when the runner does.
class TriggerOMoveOCrocodile : public TriggerO {
 public:
  COMPONENT(TriggerOMoveOCrocodile, transitionClip, triggerClip)
  std::string transitionClip, triggerClip;  // played one after the other; the first one may be missing

  void Created() override;
  void OnActivate() override;
  void OnDeactivate() override;
  void Step() override;

 protected:
  void OnRunnerNear() override;

 private:
  Ref<Object> child_;
  float initialZ_ = 0;  // the child's z while it waits
  float delay_ = 0;     // seconds until it moves
  float rate_ = 0;      // how far the child moves per unit that the runner moves
  bool isStarting_ = false;
};

}  // namespace play
