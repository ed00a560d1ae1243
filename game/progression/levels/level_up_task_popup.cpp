#include "game/progression/levels/level_up_task_popup.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/profile/player_info.h"
#include "game/run/game.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(LevelUp_TaskPopup)

namespace {

void TellTheRun(bool isUp) {
  if (Game* game = Game::Instance()) game->InLevelUpPop = isUp;
}

}  // namespace

void LevelUp_TaskPopup::Show() {
  TellTheRun(true);
  UIBaseScreen::Show();
  const PlayerInfo& player = PlayerInfo::Instance();
  level->SetText(Text(player.amountOfLevel()));
  multiplier->SetText("× " + Text(player.multiplier()));
}

/// However it is closed, nobody stays behind between a run and its result.
void LevelUp_TaskPopup::Hide() {
  TellTheRun(false);
  UIBaseScreen::Hide();
  PlayerInfo& player = PlayerInfo::Instance();
  player.hadLevelupChest = false;
  if (std::exchange(player.isGameOverToUpLevel, false)) UIScreenController::Instance().PushScreen("GameoverUI");
}

}  // namespace play
