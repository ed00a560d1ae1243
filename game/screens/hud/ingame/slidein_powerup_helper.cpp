/*
 * Decides which boosts a run offers, times the offer and carries out a tap. ShowPowerups slides
 * the buttons in and starts the countdown that Step runs down; a button that has arrived calls
 * PointAt, which may bring up the finger. A tap comes back through SlideinPowerupClicked and
 * either opens a purchase popup or spends one item and starts the boost. The lists powerupButtons
 * and types run in parallel, so an index means the same boost in both.
 */
#include "game/screens/hud/ingame/slidein_powerup_helper.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "game/profile/player_info.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/revive/save_me_manager.h"
#include "game/screens/hud/ingame/slidein_powerup_button.h"
#include "game/track/laying/track_controller.h"
#include "game/ui/figures/ui_pos_scales_and_atlas.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(SlideinPowerupHelper)

namespace {

int Stock(PropType type) { return PlayerInfo::Instance().GetUpgradeAmount(type); }

ProfileValue<bool>& TutorialDone(PropType type) {
  PlayerInfo& player = PlayerInfo::Instance();
  return type == PropType::scorebooster ? player.hasScoreboosterTutorial : player.hasHeadStartTutorial;
}

bool IsAllowedNow(PropType type) {
  const Game& game = *Game::Instance();
  if (type == PropType::scorebooster) return game.canshowScoreBooster;
  const PropType gift = *SaveMeManager::propType;  // the power-up that came with a revive
  // A head start is not offered on top of a revive gift that is itself a head start or a flypack.
  return game.canshowHead2000 && gift != PropType::headstart2000 && gift != PropType::flypack;
}

void BoostScore() {
  GameStats& stats = GameStats::Instance();
  stats.SetScoreBooster5Activated(true);
  ++stats.scoreboosterUseInGame;
  TasksManager::Instance().PlayerDidThis(TaskTarget::ScoreBooster, 1);
  SlideinPowerupHelper::OnScoreBoostActivated()();
}

void StartAhead() {
  Game::Instance()->Megaheadstart();
  ++GameStats::Instance().headstartUseInGame;
  TasksManager::Instance().PlayerDidThis(TaskTarget::Headstart, 1);
}

}  // namespace

void SlideinPowerupHelper::Created() {
  for (std::size_t i = 0; i < types.size(); ++i) powerupButtons[i]->InitSlideinButton(*this, i, types[i]);
  if (Game* game = Game::Instance()) game->OnGameEnded.Add(this, &SlideinPowerupHelper::OnGameEnded);
  UIScreenController::Instance().OnPopupShown.Add(this, &SlideinPowerupHelper::OnPopupShown);
}

// ---- coming and going

void SlideinPowerupHelper::ShowPowerups() {
  for (std::size_t i = 0; i < types.size(); ++i)
    if (IsAllowedNow(types[i]) && (Stock(types[i]) > 0 || TutorialDone(types[i])()))
      powerupButtons[i]->Show([this, i] { PointAt(i); });
  // Set after the loop, so it has no effect on the buttons just chosen: a head start that this
  // flag held back can appear at the next call.
  Game::Instance()->canshowHead2000 = true;
  timeLeft_ = showDuration;
}

void SlideinPowerupHelper::PointAt(std::size_t index) {
  if (TutorialDone(types[index])()) return;
  typeInTutorial_ = types[index];
  const UIPosScalesAndAtlas& poses = UIPosScalesAndAtlas::Instance();
  const FingerPose& pose =
      typeInTutorial_ == PropType::scorebooster ? poses.ingameUIScoreboostFinger : poses.ingameUIHeadStartFinger;
  finger->SetActive(true);
  finger->SetPosition(powerupButtons[index]->object().position() + pose.OffsetOn(object()));
  finger->SetLocalAngles({0, 0, pose.angle});
}

bool SlideinPowerupHelper::IsTeaching() const {
  bool isTeaching = finger->active();
  for (std::size_t i = 0; i < types.size(); ++i) {
    // HidePowerups sets timeLeft_ to 0, so the buttons it sends away do not count as sliding in.
    const bool isSlidingIn = timeLeft_ > 0 && powerupButtons[i]->object().active() && !powerupButtons[i]->IsOnScreen();
    isTeaching = isTeaching || (isSlidingIn && !TutorialDone(types[i])());
  }
  return isTeaching;
}

void SlideinPowerupHelper::Step() {
  // Zero means that no offer is running. HidePowerups resets the time to exactly 0, so the end of
  // an offer is handled once.
  if (timeLeft_ <= 0) return;
  timeLeft_ -= clock.frameTime;
  if (timeLeft_ <= 0) HidePowerups(false);
  else if (!TrackController::Instance()->AllowHeadStart()) Withdraw(PropType::headstart2000);
}

void SlideinPowerupHelper::Withdraw(PropType type) {
  // A button that is still sliding in is passed over. Step repeats the call in each frame while a
  // head start is not allowed, so the button goes once it has arrived.
  for (std::size_t i = 0; i < types.size(); ++i)
    if (types[i] == type && powerupButtons[i]->IsOnScreen()) {
      powerupButtons[i]->Hide(false);
      // The finger may be pointing at the other boost, and then it has to stay.
      if (typeInTutorial_ == type) finger->SetActive(false);
    }
}

void SlideinPowerupHelper::OnPopupShown(const std::string& popupName) {
  if (popupName == "SaveMePopup") HidePowerups(false);
}

void SlideinPowerupHelper::HidePowerups(bool instant) {
  timeLeft_ = 0;
  finger->SetActive(false);
  for (const Ref<SlideinPowerupButton>& button : powerupButtons) button->Hide(instant);
}

// ---- a tap

void SlideinPowerupHelper::SlideinPowerupClicked(std::size_t index) {
  Game& game = *Game::Instance();
  // A moving button takes no taps. Since Withdraw sets the button in motion, a quick second tap
  // does not spend a second item.
  if (game.isPaused() || !powerupButtons[index]->IsOnScreen()) return;
  const PropType type = types[index];
  const bool isBooster = type == PropType::scorebooster;
  // Cleared before the stock is checked, so a tap that merely opens the purchase popup also keeps
  // the booster out of later offers while the flag stays false.
  if (isBooster) game.canshowScoreBooster = false;
  if (Stock(type) <= 0)
    return UIScreenController::Instance().PushPopup(isBooster ? "ScoreBoosterPopup" : "HeadStartPopup");

  Withdraw(type);
  TutorialDone(type).Set(true);
  PlayerInfo::Instance().UseUpgrade(type);
  if (isBooster) BoostScore();
  else StartAhead();
}

}  // namespace play
