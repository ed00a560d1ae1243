/*
 * Gives a zone's lesson when the runner leaves its collider. ContactEnded shows the text, starts
 * the arrow, sets whether boards are allowed and may end the tutorial, then turns the collider off
 * until OnIntroRun turns it on again. The zones share lastShown and the one arrow under the main
 * camera; arrow_ is set only in a zone that has started to move it.
 */
#include "game/run/tutorial/tutorial.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/global.h"
#include "engine/core/maths.h"
#include "engine/draw/camera.h"
#include "engine/physics/collider.h"
#include "game/data/strings.h"
#include "game/platform/orvel_app.h"
#include "game/profile/player_info.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/run/game.h"
#include "game/run/layers.h"
#include "game/run/runner/character.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/track/laying/track_controller.h"
#include "game/track/powerups/helmet.h"

namespace play {

DEFINE(Tutorial)

namespace {

Global<Ref<Tutorial>> lastShown;

Object* Arrow() {
  const Camera* camera = Camera::Main();
  return camera ? camera->object().Child("Arrow") : nullptr;
}

}  // namespace

void Tutorial::Started() {
  Game::Instance()->OnIntroRun.Add(this, [this] { Get<Collider>()->SetEnabled(true); });
}
void Tutorial::Disabled() { HideArrow(); }

void Tutorial::Step() {
  // Once the profile is past its first step, the zone switches itself off.
  if (PlayerInfo::Instance().tutorialStep() > TutorialStep::Begin) object().SetActive(false);
}

void Tutorial::ContactEnded(Collider& other) {
  if (other.object().layer != Layers::Instance().Character || Character::Instance()->stopColliding) return;
  if (displayText) ShowText();
  if (displayMesh) Start(SlideArrow());
  // Has to read isAllowed before the next line changes it: the hint comes only when boards go from
  // forbidden to allowed. A zone without allowHelmet forbids them again.
  if (allowHelmet && !Helmet::Instance().isAllowed) UISliderInController::ShowTeachingHoverboard();
  Helmet::Instance().isAllowed = allowHelmet;
  if (endTutorial) EndTutorial();
  if (!Statistics3.empty()) OrvelApp::Statistics3(StatisticsEventOne::tutorial, "tutorial_action," + Statistics3);
  Get<Collider>()->SetEnabled(false);
}

void Tutorial::ShowText() {
  UISliderInController::QueueMessage(Strings::Get(text));
  *lastShown = *this;
}

void Tutorial::RepeatText() {
  if (*lastShown && !UISliderInController::ShowsMessage()) (*lastShown)->ShowText();
}

bool Tutorial::ShowsArrow() {
  const Object* arrow = Arrow();
  return arrow && arrow->active();
}

Routine Tutorial::SlideArrow() {
  constexpr glm::vec3 middle{0, 0, 20};  // in front of the camera
  constexpr float reach = 5;
  arrow_ = Arrow();
  if (!arrow_) co_return;
  // The half turn about y leaves the up axis alone, so the arrow's path depends on meshDir only:
  // 90 turns up into left.
  arrow_->SetLocalRotation(Euler({0, 0, meshDir}) * Euler({0, 180, 0}));
  const glm::vec3 ahead = arrow_->localRotation() * glm::vec3(0, 1, 0);
  for (float elapsed = 0; elapsed < time && Game::Instance()->IsInGame(); elapsed += clock.frameTime) {
    arrow_->SetActive(!Game::Instance()->isPaused());  // the countdown after a pause is in the same place
    // Goes from 5 units before the middle to 5 past it. With a time of 1, the arrow is in the
    // middle after half a second.
    arrow_->SetLocalPosition(middle + ahead * Lerp(-reach, reach, elapsed / time));
    co_await NextFrame();
  }
  HideArrow();
}

void Tutorial::HideArrow() {
  if (arrow_) arrow_->SetActive(false);
  arrow_ = nullptr;
}

void Tutorial::EndTutorial() const {
  TutorialController::IsNewPlayerStatus.Set(1);
  TutorialController::NewPlayerFirstSaveStatus.Set(1);
  TrackController::Instance()->IsRunningOnTutorialTrack = false;
  // The report is sent only if the profile is still at Begin. The new step also makes Step switch
  // the zones off.
  TutorialController::GoToTutorialStep(TutorialStep::Begin, TutorialStep::EndTutorial, [] {
    OrvelApp::Statistics3(StatisticsEventOne::tutorial, "tutorial_action,finishaction");
  });
}

}  // namespace play
