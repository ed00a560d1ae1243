/*
 * Queues and runs the popup for a new level, steered by flags in PlayerInfo that are read and
 * cleared in one step. hadLevelup lets QueueIfDue queue the popup, hadLevelupChest tells Show that
 * it came that way and not after a run, and isGameOverToUpLevel makes closing lead on to the
 * result. Because reading a flag uses it up, each one takes effect once.
 */
#include "game/progression/levels/level_up_task_popup.h"

#include "engine/core/fields.h"
#include "engine/widgets/sprite.h"
#include "game/data/characters.h"
#include "game/profile/player_info.h"
#include "game/progression/levels/level_head.h"
#include "game/progression/levels/level_runner.h"
#include "game/progression/levels/map.h"
#include "game/progression/missions/task_list.h"
#include "game/run/game.h"
#include "game/ui/kit/badge.h"
#include "game/ui/screen_traits.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(LevelUp_TaskPopup)

namespace {

void SetInLevelUp(bool isOpen) {
  if (Game* game = Game::Instance()) game->InLevelUpPop = isOpen;
}

}  // namespace

bool LevelUp_TaskPopup::QueueIfDue() {
  PlayerInfo& player = PlayerInfo::Instance();
  if (!std::exchange(player.hadLevelup, false)) return false;
  UIScreenController& screens = UIScreenController::Instance();
  if (screens.IsPopupAlreadyQueued(ScreenName::levelUp)) return true;
  // Set only when the popup is queued here. One that was already in the queue keeps the form it
  // was meant to have.
  player.hadLevelupChest = true;
  player.ResetLevelUpTask();
  screens.QueuePopup(ScreenName::levelUp);
  return true;
}

void LevelUp_TaskPopup::Show() {
  SetInLevelUp(true);
  UIBaseScreen::Show();
  PlayerInfo& player = PlayerInfo::Instance();
  const bool afterRun = !std::exchange(player.hadLevelupChest, false);
  BGPic->SetActive(afterRun);

  const LevelRunner shown = LevelRunner::Of(player.amountOfLevel());
  runner->SetSprite(Characters::characterData().at(shown.type).buttonIconSpriteName);
  // The runner for this level may belong to a different level, and then it isn't news.
  runnerNews->Show(shown.level == player.amountOfLevel());

  taskList->Show(false);
  taskList->head->UpLevelSlider();
  // Puts the padlock back on a city that opens at this level. Animate removes it, after a run only
  // once the missions have been replayed.
  Mapobj->KeepNewCityLocked();
  Start(Animate(afterRun));
}

Routine LevelUp_TaskPopup::Animate(bool afterRun) {
  if (afterRun) co_await taskList->Replay(PlayerInfo::Instance().levelUpTask);
  co_await Mapobj->UnlockNewCity();
}

/// Opens the result before this popup fades out. Otherwise the menu's street would show through.
void LevelUp_TaskPopup::PrepareHide() { GoOnToResult(); }

void LevelUp_TaskPopup::Hide() {
  SetInLevelUp(false);
  UIBaseScreen::Hide();
  GoOnToResult();  // in case PrepareHide wasn't called: the result must always follow
}

// Both PrepareHide and Hide come here. The first call clears the flag, so the result is pushed
// once.
void LevelUp_TaskPopup::GoOnToResult() {
  if (std::exchange(PlayerInfo::Instance().isGameOverToUpLevel, false))
    UIScreenController::Instance().PushScreen("GameoverUI");
}

}  // namespace play
