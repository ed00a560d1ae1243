/*
 * Puts a trigger on the runner's path ahead of an obstacle, so that touching it means the runner
 * is about `interval` seconds away. TriggerOnEnter then calls the virtual OnRunnerNear, where a
 * subclass starts its clips, sound or movement. OnActivate places the trigger for the speed at
 * that moment, and OnDeactivate returns the obstacle to rest.
 */
#include "game/track/obstacles/trigger_o.h"

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/draw/particles.h"
#include "engine/motion/clip_player.h"
#include "engine/physics/collider.h"
#include "game/run/game.h"
#include "game/run/layers.h"
#include "game/run/runner/character.h"
#include "game/run/runner/on_trigger_object.h"

namespace play {

DEFINE(TriggerO)
DEFINE(TriggerOAnimation)
DEFINE(TriggerOMoveOCrocodile)

void TriggerO::Created() {
  if (onTrigger) onTrigger->OnEnter.Add(this, &TriggerO::TriggerOnEnter);
  if (anim) anim->Reserve();
  BaseO::Created();
  OnDeactivate();
}

void TriggerO::OnActivate() {
  if (!onTrigger) return;
  const Game& game = *Game::Instance();
  // At speed 0 the trigger would lie on the obstacle itself, so the minimum speed is used until
  // the run has one. At speed 100 and interval 1.5, the trigger lies 150 units before the
  // obstacle.
  const float speed = game.currentSpeed() > 0 ? game.currentSpeed() : game.speed.min;
  Object& trigger = onTrigger->object();  // lies across the street, even if the obstacle is turned
  trigger.SetPosition(object().position() - glm::vec3(0, 0, speed * interval));
  trigger.SetRotation({1, 0, 0, 0});
  if (anim && !idleClip.empty() && anim->Has(idleClip)) {
    anim->SetEnabled(true);
    anim->Play(idleClip);
  }
  if (triggerParticle) triggerParticle->Stop();
}

void TriggerO::OnDeactivate() {
  if (onTrigger && anim) {
    anim->Stop();
    anim->SetEnabled(false);
  }
  if (triggerParticle) triggerParticle->Stop();
}

void TriggerO::TriggerOnEnter(Collider& other) {
  if (other.object().layer == Layers::Instance().Character) OnRunnerNear();
}

// ---- an obstacle that moves and makes a sound

void TriggerOAnimation::OnRunnerNear() {
  // A missing clip is logged, but the sound and the particles below don't depend on it.
  if (triggerClip.empty() || !anim || !anim->Has(triggerClip))
    LogWarning("triggerClip is null Or " + object().name + "'s animation has not triggerClip.", this);
  else anim->CrossFade(triggerClip, 0.2f);
  if (triggerAudio.Clip) {
    if (!audioSource) audioSource = Get<SoundSource>();
    if (!audioSource) audioSource = object().Add<SoundSource>();
    triggerAudio.PlayOn(*audioSource);
    Start(StopSoundDelay(triggerAudio.Clip->length()));
  }
  if (triggerParticle) triggerParticle->Play();
}

Routine TriggerOAnimation::StopSoundDelay(float seconds) {
  co_await Seconds(seconds);
  audioSource->Stop();
}

// ---- the crocodile

void TriggerOMoveOCrocodile::Created() {
  // Must come before TriggerO::Created, which calls the virtual OnDeactivate, and that already
  // moves child_ to initialZ_.
  child_ = object().children().front();
  initialZ_ = child_->localPosition().z;
  TriggerO::Created();
}

void TriggerOMoveOCrocodile::OnActivate() {
  TriggerO::OnActivate();
  child_->SetLocalPosition({0, 0, initialZ_});
}

void TriggerOMoveOCrocodile::OnDeactivate() {
  TriggerO::OnDeactivate();
  child_->SetLocalPosition({0, 0, initialZ_});
  SetEnabled(false);
}

void TriggerOMoveOCrocodile::OnRunnerNear() {
  const ClipState* transition = anim && !transitionClip.empty() ? anim->State(transitionClip) : nullptr;
  delay_ = transition ? transition->length() : 0;
  if (transition) {
    anim->CrossFade(transitionClip, 0.1f);
    anim->QueueCrossFade(triggerClip, 0.1f);
  } else if (anim) {
    anim->CrossFade(triggerClip, 0.1f);
  }
  isStarting_ = true;
  SetEnabled(true);
}

void TriggerOMoveOCrocodile::Step() {
  if (delay_ > 0) {
    delay_ -= clock.frameTime;
    return;
  }
  const float distance = object().position().z - Character::Instance()->object().position().z;
  if (std::exchange(isStarting_, false)) {
    if (distance <= 0) {
      LogError("Character has already exceeded this Object.", this);
      return SetEnabled(false);
    }
    // Set on the first frame after the delay, so the child starts from initialZ_ without a jump
    // and reaches 0 together with the runner. With initialZ_ 60 and distance 120 the rate is 0.5,
    // so at distance 40 the child is at 20.
    rate_ = initialZ_ / distance;
  }
  child_->SetLocalPosition({0, 0, distance * rate_});
}

}  // namespace play
