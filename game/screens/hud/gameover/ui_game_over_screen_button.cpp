#include "game/screens/hud/gameover/ui_game_over_screen_button.h"

#include "engine/core/fields.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/teamwork/team_work_data.h"
#include "game/run/game.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(UIGameOverScreenButton)

void UIGameOverScreenButton::Send() {
  if (!Game::Instance() || !*CrazyRunner::InCrazyRunnerGame) return UIButtonGame::Send();
  UIScreenController::Instance().PushPopup(TeamWorkData::InTeamWorkGame() != 0 ? "TeamWorkPreparePopup"
                                                                               : "CrazyRunnerPreparePopup");
}

}  // namespace play
