/*
 * Two obstacles whose place follows from the runner's distance, as MovingO computes it.
 * MovingAnimal holds its child still until the runner is near enough, while the crocodile runs
 * from its activation on and snaps once.
 */
#include "game/track/obstacles/moving_animal.h"

#include "engine/core/fields.h"
#include "engine/core/object.h"
#include "engine/motion/clip_player.h"
#include "engine/sound/sound_clip.h"
#include "game/presentation/audio/audio_player.h"

namespace play {

DEFINE(MovingAnimal)
DEFINE(MovingOCrocodile)

// ---- the animal that waits

void MovingAnimal::Created() {
  MovingO::Created();
  if (child()) initialZ_ = child()->localPosition().z;
}

void MovingAnimal::ResetChild() const {
  if (child()) child()->SetLocalPosition({0, 0, initialZ_});
}

void MovingAnimal::OnActivate() {
  MovingO::OnActivate();
  // Has to follow MovingO::OnActivate, which has already moved the child according to the
  // distance.
  ResetChild();
  isWaiting_ = true;
}

void MovingAnimal::OnDeactivate() {
  MovingO::OnDeactivate();
  if (anim) anim->Stop();
  ResetChild();
}

void MovingAnimal::Step() {
  // With `initialZ_` 30 and speed 0.5, the animal waits until the runner is 60 away. There the
  // formula gives 30 too, so it sets off without a jump.
  if (isWaiting_ && Distance() * Speed() > initialZ_) return;
  if (std::exchange(isWaiting_, false) && anim) anim->Play(runClip);
  MovingO::Step();
}

// ---- the crocodile

void MovingOCrocodile::Created() {
  MovingO::Created();
  ClipState* attack = anim->State(attackClip);
  if (!attack) return;
  // On a layer of its own, the snap can play over the run clip.
  attack->layer = 2;
  if (neck) attack->RestrictTo(*neck);
}

void MovingOCrocodile::OnActivate() {
  MovingO::OnActivate();
  anim->Play(runClip);
  if (ClipState* attack = anim->State(attackClip)) attack->SetEnabled(false);
  willAttack_ = true;
}

void MovingOCrocodile::OnDeactivate() {
  MovingO::OnDeactivate();
  anim->Stop();
}

void MovingOCrocodile::Step() {
  MovingO::Step();
  const bool isPassed = Distance() < 0;  // the runner has left it behind by taking a portal
  // With a trigger of 20, a distance of 19 sets it off, but 20 or -1 doesn't.
  if (!willAttack_ || isPassed || Distance() >= trigger) return;
  willAttack_ = false;
  anim->Play(attackClip);
  if (audioClip) AudioPlayer::Instance().PlaySound(audioClip->name, true);
}

}  // namespace play
