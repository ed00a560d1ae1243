/*
 * Plays the celebration as a single routine: a glow, the star's flight under the banner, then the
 * callback and the effects at the target. Starting anew and being disabled both go through Stop,
 * which ends the routine and puts the parts back to rest. underWay_ covers the glow and the
 * flight, but not the effects after the arrival.
 */
#include "game/progression/levels/levelup_ingame.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/draw/particles.h"
#include "engine/motion/clip_player.h"
#include "game/presentation/audio/audio_player.h"
#include "game/ui/widgets/order_ani_controller.h"

namespace play {

DEFINE(LevelupIngame)

void LevelupIngame::MoveTowards(const glm::vec3& from, const glm::vec3& target, std::function<void()> onArrived) {
  // Has to come before underWay_ is set, because Stop clears it.
  Stop();
  underWay_ = true;
  startParticleSys->object().SetPosition(from);
  endParticleSys->object().SetPosition(target);
  trailRenderer->SetPosition(from);
  Start(Fly(from, target, std::move(onArrived)));
}

Routine LevelupIngame::Fly(glm::vec3 from, glm::vec3 target, std::function<void()> onArrived) {
  startParticleSys->Play();
  co_await Seconds(startParticleSys->duration + 1);  // the runner glows meanwhile

  trailRenderer->SetActive(true);
  AudioPlayer::Instance().PlaySound("UI_exp_fly", true);
  levelUpAnim->object().SetActive(true);
  OrderAniController::PlayFromStart(*levelUpAnim, "ingame_level_up");
  // Halfway through a flight of 0.7 seconds, at 0.35, the star is at curve(0.5). A duration of
  // zero skips the loop, and with it the division.
  for (float elapsed = 0; elapsed < duration; elapsed += clock.frameTime) {
    trailRenderer->SetPosition(Lerp(from, target, curve(elapsed / duration)));
    co_await NextFrame();
  }
  trailRenderer->SetActive(false);
  // Cleared before the callback, which thus already sees the flight as over.
  underWay_ = false;
  onArrived();

  OrderAniController::PlayFromStart(*anim, "ScoreMultiple");
  endParticleSys->Play();
  // The banner started together with the flight, so only the rest is waited for: a clip of 2
  // seconds leaves 1.3 after a flight of 0.7.
  co_await Seconds(levelUpAnim->State("ingame_level_up")->length() - duration);
  levelUpAnim->object().SetActive(false);
}

void LevelupIngame::Stop() {
  StopRoutines();
  underWay_ = false;
  if (!anim || !trailRenderer || !levelUpAnim) return;  // the screen is being destroyed
  trailRenderer->SetActive(false);
  levelUpAnim->object().SetActive(false);
  for (Particles* stars : {startParticleSys.get(), endParticleSys.get()}) {
    if (!stars) continue;
    stars->Stop();
    stars->Clear();
  }
  anim->Stop();
  // The clip may be stopped while the multiplier is swollen, so its size is put back.
  anim->object().SetLocalScale(1);
}

}  // namespace play
