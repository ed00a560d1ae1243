/*
 * Switches the wall's collider and decides when its hint appears. A touch reaches OnTrigger, which
 * marks the hint as due. Step then shows it once if the runner can swipe, and cancels it as soon
 * as that is no longer so. The arrow is a child of the camera, so a wall only borrows it until
 * HideArrow.
 */
#include "game/track/obstacles/wall.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/object.h"
#include "engine/draw/camera.h"
#include "engine/draw/renderer.h"
#include "engine/physics/character_controller.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/presentation/effects/shaders.h"
#include "game/profile/player_info.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/run/game.h"
#include "game/run/runner/character.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/track/laying/track.h"

namespace play {

DEFINE(Wall)

void Wall::Created() {
  BaseO::Created();
  if (const Track* track = GetAbove<Track>(true)) cityName_ = track->cityName;
}

void Wall::OnActivate() {
  bCollider->SetEnabled(true);
  // Kept here, so that Bounds() still describes the wall after OnTrigger has switched the collider
  // off.
  bounds_ = bCollider->Bounds();
  willShowHint_ = hasShownHint_ = false;
  SetEnabled(true);
}
void Wall::OnDeactivate() {
  bCollider->SetEnabled(false);
  willShowHint_ = false;
  StopRoutines();
  HideArrow();
}

void Wall::OnTrigger() {
  PlayerInfo& player = PlayerInfo::Instance();
  if (player.tutorialStep() > TutorialStep::Begin) bCollider->SetEnabled(false);  // one touch is enough
  if (willShowHint_ || !player.CheckWallWalkingTutorial(cityName_)) return;
  const Character& runner = *Character::Instance();
  // With maxDistance 100, a wall at z 500 marks the hint for a runner at 580, but not for one at
  // 620.
  willShowHint_ =
      trackIndex == runner.trackIndexTarget && runner.object().position().z - object().position().z <= maxDistance;
}

// ---- the hint

/// Also asks for the running mode, because the controller still counts as grounded while the runner is on a wall.
bool Wall::CanSwipe() const {
  const Character& runner = *Character::Instance();
  return Game::Instance()->IsInRunningMode() && runner.characterController()->Grounded() &&
         trackIndex == runner.trackIndexTarget;
}

void Wall::Step() {
  if (!willShowHint_) return;
  if (CanSwipe()) {
    if (!std::exchange(hasShownHint_, true)) ShowHint();
    return;
  }
  // Also reached if the runner can't swipe on the first frame after the touch. willShowHint_ stays
  // true, so further touches can't bring the hint back until the wall is activated again.
  StopRoutines();
  HideArrow();
  SetEnabled(false);
}

void Wall::ShowHint() {
  if (const auto key = FromName<LanguageKey>(text); displayText && key)
    UISliderInController::QueueMessage(Strings::Get(*key));
  if (displayMesh) Start(ShowArrow());
  PlayerInfo::Instance().AddWallWalkingTutorial(cityName_);
}

/// Moves the arrow in front of the camera, in the direction in which it points.
Routine Wall::ShowArrow() {
  if (const Camera* camera = Camera::Main()) arrow_ = camera->object().Child("Arrow");
  if (!arrow_) co_return;
  arrow_->SetLocalRotation(Euler({0, 0, meshDir}) * Euler({0, 180, 0}));
  arrow_->SetActive(true);
  const float duration = time / Game::Instance()->NormalizedGameSpeed();
  for (float elapsed = 0; elapsed < duration; elapsed += clock.frameTime) {
    const float progress = elapsed / duration;
    // The half turn about y leaves the up axis alone, so meshDir alone sets the direction. The
    // arrow travels along it from -5 to 5, passing the centre at half the duration.
    const glm::vec3 up = arrow_->localRotation() * glm::vec3(0, 1, 0);
    arrow_->SetLocalPosition(glm::vec3(0, 0, 20) + up * (10 * progress - 5));
    if (Renderer* renderer = arrow_->Get<Renderer>())
      renderer->OwnMaterials().front()->SetTextureOffset(Shaders::Instance().MainTex, {0, -0.035f * progress});
    co_await NextFrame();
  }
  HideArrow();
  SetEnabled(false);
}

// Once arrow_ is null, a later call from OnDeactivate leaves alone an arrow that another wall is
// showing by then.
void Wall::HideArrow() {
  if (arrow_) arrow_->SetActive(false);
  arrow_ = nullptr;  // all walls share one arrow
}

}  // namespace play
