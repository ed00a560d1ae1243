/*
 * Turns a button's Send() into a change of screen or the start of a run. Both classes rely on
 * UIBasicButton to decide when Send() is called.
 */
#include "game/ui/widgets/ui_button_change_screen.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "game/run/game.h"
#include "game/run/revive/save_me_manager.h"
#include "game/ui/screen_traits.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/i_foot_handler.h"

namespace play {

DEFINE(UIButtonChangeScreen)
DEFINE(UIButtonGame)

void UIButtonChangeScreen::Send() {
  ScreenChange::ReportClick(interfacestatic);
  if (!useSend) return;
  // The tip is closed before the change is applied.
  if (uifooterHandle && screenChangeType == ScreenChangeType::SwitchScreen &&
      ScreenTraits::Of(ScreenNameToOpen).closesUpgradeTip)
    uifooterHandle->CloseUpgradeTip();
  ScreenChange::Apply(*this, screenChangeType, ScreenNameToOpen);
}

void UIButtonGame::Send() {
  Game* game = Game::Instance();
  // Without a Game there is nothing to start, so the result screen opens and an error is logged.
  if (!game) {
    UIScreenController::Instance().PushScreen(ScreenName::result);
    return LogError("UIButtonGame:Send", this);
  }
  game->StartNewRun(false, false);
  UIScreenController::Instance().PushScreen(ScreenName::run);
  SaveMeManager::ResetSaveMeForNewRun();
}

}  // namespace play
