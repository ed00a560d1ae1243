/*
 * Plays a scene when the player touches the collider. Two routines run side by side, one for the
 * character and one for the blast, and both step through their clips with PlayAll. The blast ends
 * by swapping the exploded object for `boomCopy`; the character's part ends by switching the
 * camera off and, if there is a cat, sending it away. OnActivate undoes this, so that the scene
 * can play again.
 */
#include "game/track/obstacles/mine_black_cat_controller.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/object.h"
#include "engine/core/the_one.h"
#include "engine/draw/camera.h"
#include "engine/draw/particles.h"
#include "engine/motion/clip_player.h"
#include "engine/physics/box_collider.h"
#include "engine/sound/sound_clip.h"
#include "game/presentation/audio/audio_player.h"
#include "game/run/game.h"
#include "game/run/runner/character.h"
#include "game/run/states/mine_car.h"

namespace play {

DEFINE(MineBlackCatController)

MineBlackCatController* MineBlackCatController::Instance() { return TheOne<MineBlackCatController>(); }

void MineBlackCatController::Started() {
  if (!boxCollider) boxCollider = Get<BoxCollider>();
  // Saved before MoveCatAway shifts the cat; ResetCat returns it to this place.
  if (Cat()) initialCatPosition_ = Cat()->localPosition();
}

/// Stops the scene, since the player may leave the run in the middle of it.
void MineBlackCatController::OnDeactivate() {
  StopRoutines();
  if (charAni.curAnimation) charAni.curAnimation->Stop();
  if (cameraBC) cameraBC->SetEnabled(false);
}

void MineBlackCatController::OnActivate() {
  // Ends a scene that is still running, so that its routines can't change what is reset below.
  OnDeactivate();
  MineCar::Instance()->IntoNewCar = false;
  Rewind(boomAni);
  if (Cat()) {
    ResetCat();
    if (boomCopy) boomCopy->SetActive(false);
    if (boomCopyEffect) boomCopyEffect->Stop();
  }
  if (!hide || !boxCollider) return;
  const glm::vec3 center = boxCollider->center();
  const float ahead = Game::Instance()->currentLevelSpeed * interval;
  // At speed 100 and an interval of 1.5, the centre lies 150 nearer to the runner: at z = -150, or
  // at 150 if the object is turned round. The value is set, not added, so repeated activations
  // don't push it further out.
  boxCollider->SetCenter({center.x, center.y, hasTurnZ_180 ? ahead : -ahead});
}

/// Shows the first pose of the scene again. This brings back an object that was hidden after the explosion.
void MineBlackCatController::Rewind(const AnimationAndClips& scene) {
  if (!scene.curAnimation || scene.clips.empty()) return;
  scene.curAnimation->object().SetActive(true);
  scene.curAnimation->Stop();
  scene.curAnimation->Play(scene.clips.front());
  // Applies the pose at once, before Stop keeps the clip from running on.
  scene.curAnimation->Sample();
  scene.curAnimation->Stop();
}

// Needs a cat: both callers make sure that Cat() isn't null.
void MineBlackCatController::ResetCat() const {
  Cat()->SetLocalPosition(initialCatPosition_);
  Cat()->SetLocalRotation(Euler({0, 180, 0}));
  Rewind(charAni);
}

void MineBlackCatController::HideMineCar() const {
  const int lane = Character::Instance()->trackIndex;
  // If the lane has no entry in the list, all the cars are hidden.
  for (std::size_t i = 0; i < mineCarObj.size(); ++i) mineCarObj[i]->SetActive(static_cast<int>(i) == lane);
}

// ---- the scene

void MineBlackCatController::ContactBegan(Collider& other) {
  if (other.object().tag != "Player") return;
  MineCar::Instance()->IntoNewCar = true;
  if (cameraBC) cameraBC->SetEnabled(true);
  Start(PlayCharacter());
  Start(PlayBlast());
  for (const Ref<Particles>& each : particleSystems) each->Play();
  if (clipInfo.Clip) AudioPlayer::Instance().PlaySound(clipInfo.Clip->name, true);
}

// Plays the clips in order, each for its full length and one frame more. A name without a clip is
// skipped without waiting, and without an animation the routine ends after its first frame.
Routine MineBlackCatController::PlayAll(const AnimationAndClips* scene) const {
  co_await NextFrame();
  for (const std::string& name : scene->clips) {
    const ClipState* clip = scene->curAnimation ? scene->curAnimation->State(name) : nullptr;
    if (!clip) continue;
    const float length = clip->length();
    scene->curAnimation->CrossFade(name);
    co_await Seconds(length);
    co_await NextFrame();
  }
}

Routine MineBlackCatController::PlayCharacter() {
  co_await PlayAll(&charAni);
  if (cameraBC) cameraBC->SetEnabled(false);
  if (boxCollider) boxCollider->SetEnabled(true);
  if (Cat()) Start(MoveCatAway());
}

Routine MineBlackCatController::PlayBlast() {
  co_await PlayAll(&boomAni);
  // The remains appear in the same frame in which the original is hidden, so there is no gap.
  // Rewind shows the original again.
  if (boomCopy) boomCopy->SetActive(true);
  if (boomCopyEffect) boomCopyEffect->Play();
  if (boomAni.curAnimation) boomAni.curAnimation->object().SetActive(false);
}

Routine MineBlackCatController::MoveCatAway() {
  Cat()->SetLocalPosition(initialCatPosition_);
  Cat()->SetLocalRotation({1, 0, 0, 0});
  // Reads the speed anew in each frame, so the cat keeps pace with a run that speeds up. At a
  // steady 100 it covers about 400 in 4 seconds, and then ResetCat puts it back.
  for (float time = 0; time < hideBlackCatTime; time += clock.frameTime) {
    Cat()->SetLocalPosition(Cat()->localPosition() +
                            glm::vec3(0, 0, Game::Instance()->currentLevelSpeed * clock.frameTime));
    co_await NextFrame();
  }
  ResetCat();
}

}  // namespace play
