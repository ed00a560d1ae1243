/*
 * Handles taps on two kinds of button. One reports the click and, if `useSend` is set, passes its
 * configured change to ScreenChange. The other starts a run and pushes "IngameUI".
 */
#include "game/ui/uibuttonchangescreen.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "game/run/game.h"
#include "game/run/savememanager.h"
#include "game/ui/uifooterhandler.h"
#include "game/ui/uiscreencontroller.h"

namespace play {

DEFINE(UIButtonChangeScreen)
DEFINE(UIButtonGame)

void UIButtonChangeScreen::Send() {
  // Comes before the check of `useSend`, so a button that opens nothing still has its clicks
  // reported.
  ScreenChange::ReportClick(interfacestatic);
  if (!useSend) return;
  if (uifooterHandle && screenChangeType == ScreenChangeType::SwitchScreen && ScreenNameToOpen == "UpgradesUI_shop") uifooterHandle->CloseUpgradeTip();
  ScreenChange::Send(*this, screenChangeType, ScreenNameToOpen);
}

void UIButtonGame::Send() {
  Game* game = Game::Instance();
  if (!game) {
    UIScreenController::Instance().PushScreen("GameoverUI");
    return LogError("UIButtonGame:Send", this);
  }
  game->StartNewRun(false, false);
  UIScreenController::Instance().PushScreen("IngameUI");
  SaveMeManager::ResetSaveMeForNewRun();
}

}  // namespace play
