/*
 * Passes the press on as a normal screen change, unless a game exists and its world is a special
 * mode.
 */
#include "game/screens/hud/gameover/ui_game_over_screen_button.h"

#include "engine/core/fields.h"
#include "game/modes/worlds/special_mode.h"
#include "game/run/game.h"

namespace play {

DEFINE(UIGameOverScreenButton)

void UIGameOverScreenButton::Send() {
  if (!Game::Instance() || !InSpecialMode()) return UIButtonGame::Send();
  SpecialMode::Of(CurrentWorld()).OpenBeforeRun();
}

}  // namespace play
