#include "game/run/tutorial/tutorial.h"

#include "engine/core/fields.h"
#include "engine/physics/collider.h"
#include "game/platform/orvel_app.h"
#include "game/profile/player_info.h"
#include "game/run/layers.h"
#include "game/run/runner/character.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/track/laying/track_controller.h"
#include "game/track/powerups/helmet.h"

namespace play {

DEFINE(Tutorial)

void Tutorial::Enabled() { Get<Collider>()->SetEnabled(true); }

void Tutorial::Step() {
  if (PlayerInfo::Instance().tutorialStep() > 0) object().SetActive(false);
}

void Tutorial::ContactEnded(Collider& other) {
  if (other.object().layer != Layers::Instance().Character || Character::Instance()->stopColliding) return;
  Helmet::Instance().isAllowed = allowHelmet;
  if (endTutorial) EndTutorial();
  if (!Statistics3.empty()) OrvelApp::Statistics3(StatisticsEventOne::tutorial, "tutorial_action," + Statistics3);
  Get<Collider>()->SetEnabled(false);
}

void Tutorial::EndTutorial() const {
  TutorialController::IsNewPlayerStatus.Set(1);
  TutorialController::NewPlayerFirstSaveStatus.Set(1);
  TrackController::Instance()->IsRunningOnTutorialTrack = false;
  TutorialController::GoToTutorialStep(
      0, 1, [] { OrvelApp::Statistics3(StatisticsEventOne::tutorial, "tutorial_action,finishaction"); });
}

}  // namespace play
