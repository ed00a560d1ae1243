/*
 * Starts clips, sets their speeds and plays particles for several small components that work
 * independently of each other. Most look up the ClipPlayer on their own object when they are
 * called, and do nothing if there is none.
 */
#include "game/reserve/animation_controls.h"

#include "engine/core/clock.h"
#include "engine/core/enum_array.h"
#include "engine/core/fields.h"
#include "engine/core/global.h"
#include "engine/draw/particles.h"
#include "engine/motion/clip_player.h"
#include "game/run/game.h"

namespace play {

DEFINE(AnimationCtrl)
DEFINE(AnimationEventDriver)
DEFINE(CharacterAnimationControl)
DEFINE(RunnerAnimation)
DEFINE(AnimationPlaySpeedController)

bool AnimationCtrl::IsInAnimation() const { return clock.gameTime < busyUntil_; }

// The state is the index into `names`, so their order has to match AniState. A clip of 2 seconds
// that doesn't loop, started at game time 10, blocks new states until 12.
void AnimationCtrl::SetState(AniState state) {
  if (!Running() || IsInAnimation()) return;
  const EnumArray<AniState, std::string> names{"", enterName, idleName, selectName, quitName};
  ClipPlayer* player = Get<ClipPlayer>();
  const ClipState* clip = player ? player->State(names[state]) : nullptr;
  if (!clip) return;
  player->CrossFade(clip->name());
  if (clip->wrap != Wrap::Loop) busyUntil_ = clock.gameTime + clip->length();
}

void AnimationEventDriver::PlayParticleSystem() { ps->Play(); }

void CharacterAnimationControl::Play(const std::string& name) {
  if (ClipPlayer* player = Get<ClipPlayer>()) player->Play(name);
}
void CharacterAnimationControl::Speed(const std::string& name, float speed) {
  ClipPlayer* player = Get<ClipPlayer>();
  if (ClipState* clip = player ? player->State(name) : nullptr) clip->SetSpeed(speed);
}

void RunnerAnimation::SetAnimationSpeedEvent(ClipState* clip) {
  static Global<bool> isSet;
  // The flag is shared by all instances, and exchange sets it while returning its old value.
  if (std::exchange(*isSet, true)) return;
  // With a factor of 0.5, a game speed of 1.4 gives a clip speed of 1.2.
  clip->SetSpeed((Game::Instance()->NormalizedGameSpeed() - 1) * AnimationSpeedUpFactor + 1);
}

void AnimationPlaySpeedController::Created() {
  if (!curAni) curAni = Get<ClipPlayer>();
  const Asset<Clip>& clip = clipsAndSpeed.animationClip;
  if (!curAni || !clip) return;
  // The clip has to be in the player before State can find it and its speed can be set.
  if (!curAni->Has(clip->name)) curAni->Add(clip);
  curAni->State(clip->name)->SetSpeed(clipsAndSpeed.aniSpeed);
  curAni->CrossFade(clip->name);
}

}  // namespace play
