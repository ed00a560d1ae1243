/*
 * Plays out the end of a run. Begin lets the runner fall with the camera following, offers a
 * revive if the limit permits, and waits until the player declines it or, without an offer, until
 * the wait is over. ShowResult then settles the run and starts a separate routine, which holds the
 * result back until an advertisement has ended. The flags skipRevive_ and resumed_ carry the
 * player's actions into the waiting routines.
 */
#include "game/run/states/die.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/core/the_one.h"
#include "engine/device/touches.h"
#include "engine/physics/capsule_collider.h"
#include "engine/physics/character_controller.h"
#include "game/platform/tavro_sdk.h"
#include "game/run/camera/character_camera.h"
#include "game/run/game.h"
#include "game/run/revive/save_me_manager.h"
#include "game/run/run_settlement.h"
#include "game/run/runner/character.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/track/laying/track_controller.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(Die)

Die* Die::Instance() { return TheOne<Die>(); }

Routine Die::Begin() {
  // The same object serves every crash, so a refusal from an earlier one would otherwise end the
  // new wait at once.
  skipRevive_ = false;
  Character& runner = *Character::Instance();
  if (Game::Instance()->HitType() != CriticalHitType::FallIntoWater) {
    // The fall stops after a second at the latest, even if the runner never reaches ground.
    for (float time = 0; !runner.characterController()->Grounded() && time < 1; time += clock.frameTime) {
      runner.MoveWithGravity();
      UpdateCamera();
      co_await NextFrame();
    }
  } else {
    co_await UpdateCameraFor(0.5f);
  }
  co_await UpdateCameraFor(0.5f);

  // Decided once, so that the popup and the wait for its answer below can't disagree.
  const bool offered = OffersRevive();
  if (offered) UIScreenController::Instance().QueuePopup("SaveMePopup");
  // With an offer on screen, a tap ends only this loop. The wait below still needs the player's
  // refusal.
  for (float time = 0; time < waitTimeBeforeScreen && !touches->released() && !skipRevive_; time += clock.frameTime)
    co_await NextFrame();
  // After a revive, another state is current, and this routine doesn't continue.
  if (offered) co_await Until([this] { return skipRevive_; });

  runner.touchWater = false;
  ShowResult(false);
}

Routine Die::UpdateCameraFor(float seconds) {
  for (float time = 0; time < seconds; time += clock.frameTime) {
    UpdateCamera();
    co_await NextFrame();
  }
}

void Die::UpdateCamera() const {
  const Character& runner = *Character::Instance();
  CharacterCamera& camera = *CharacterCamera::Instance();
  camera.UpdatePosition(runner.object().position(), {1, 0, 0, 0}, clock.frameTime, true, false);
  TrackController::Instance()->ClearView(camera.object().position(), runner.characterCollider->Bounds().center);
}

/// The remote settings can limit a run to two revives for keys.
bool Die::OffersRevive() const {
  // Only the value 2 sets a limit. Then four used keys still bring an offer, and five don't.
  const bool limited = TavroSdk::Instance().GetRemoteConfigInt("Show_revive_time_one_run_config") == 2;
  return !limited || SaveMeManager::numberOfUsedKeysInCurrentRun() < 5;
}

void Die::ShowResult(bool left) {
  RunSettlement::Settle();
  const Game& game = *Game::Instance();
  if (TutorialController::IsNewPlayerStatus() == 1) {
    game.NewPlayerRunDuration();
    // With the status at 2, the next run skips this branch, so the first run is reported once.
    TutorialController::IsNewPlayerStatus.Set(2);  // the first run is over
  }
  game.NormalPlayerRunDuration(left);
  // The routine runs on its own, so ShowResult returns before the result is visible.
  Start(DelayGameOverScreen());
}

/// The result waits until an advertisement ends, but not forever, because the message about its end can get lost.
Routine Die::DelayGameOverScreen() {
  if (TutorialController::newplayercanshowAD() != 0) AdStrategy::ShowGameOverFullAd();
  else AdStrategy::ShowGameOverFullAdInTeaching();
  Game& game = *Game::Instance();
  const auto log = [&game](std::string_view when) {
    LogInfo(Format("DelayGameOverScreen{0}:{1}, Time:{2}", {when, game.closePopupOnAdEvent, clock.frameCount}));
  };
  log("Before");
  resumed_ = false;
  UIScreenController::OnApplicationResumed->Once(this, &Die::OnResumed);
  const double limit = clock.realTime + longestAdvertisement;
  // The references stay valid during the wait, because the locals live in the suspended routine.
  co_await Until([&] { return !game.closePopupOnAdEvent || resumed_ || clock.realTime > limit; });
  // The flag may still be set if the return to the game or the time limit has ended the wait.
  game.closePopupOnAdEvent = false;
  log("After");
  UIScreenController::Instance().GameOverTriggered();
  co_await NextFrame();
  game.StartTopMenu();
}

}  // namespace play
