/*
 * Sends a tap to the preparation popup of a crazy runner or team work game, and leaves it to the
 * base button outside such a game.
 */
#include "game/screens/hud/uigameoverscreenbutton.h"

#include "engine/core/fields.h"
#include "game/modes/crazyrunner.h"
#include "game/modes/teamworkdata.h"
#include "game/run/game.h"
#include "game/ui/uiscreencontroller.h"

namespace play {

DEFINE(UIGameOverScreenButton)

void UIGameOverScreenButton::Send() {
  if (!Game::Instance() || !*CrazyRunner::InCrazyRunnerGame) return UIButtonGame::Send();
  UIScreenController::Instance().PushPopup(TeamWorkData::InTeamWorkGame() != 0 ? "TeamWorkPreparePopup" : "CrazyRunnerPreparePopup");
}

}  // namespace play
