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
  OptionalRef<OnTriggerObject> onTrigger;  // is put where he is then
  OptionalRef<ClipPlayer> anim;
  std::string idleClip;  // while it waits
  float interval = 0;    // seconds
  OptionalRef<Particles> triggerParticle;

  void Created() override;
  void OnActivate() override;
  void OnDeactivate() override;

 protected:
  virtual void RunnerComes() {}

 private:
  void TriggerOnEnter(Collider& other);
};

class TriggerOAnimation : public TriggerO {
 public:
  COMPONENT(TriggerOAnimation, triggerClip, triggerAudio, audioSource)
  std::string triggerClip;
  AudioClipInfo triggerAudio;
  OptionalRef<SoundSource> audioSource;

 protected:
  void RunnerComes() override;

 private:
  Routine StopSoundDelay(float seconds);
};

/// Lunges from its place to where the runner arrives.
class TriggerOMoveOCrocodile : public TriggerO {
 public:
  COMPONENT(TriggerOMoveOCrocodile, transitionClip, triggerClip)
  std::string transitionClip, triggerClip;  // first the one, if there is one, then the other

  void Created() override;
  void OnActivate() override;
  void OnDeactivate() override;
  void Step() override;

 protected:
  void RunnerComes() override;

 private:
  Ref<Object> child_;
  float home_ = 0;   // of the child
  float delay_ = 0;  // seconds until it moves
  float rate_ = 0;   // its way for each unit of the runner's
  bool begins_ = false;
};

}  // namespace play
