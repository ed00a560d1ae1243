/*
 * Slides the board button in and out during a run and shows its stock and cool-down. The owner
 * calls Init before a run and Show within it; from then on the events of Helmet move the button: a
 * started board sends it out, a hard reset brings it back. Step decides when the hint plays, and
 * OnClick starts a board or offers more.
 */
#include "game/screens/hud/ingame/helmet_button_help.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget_tween.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/profile/player_info.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/states/mine_car.h"
#include "game/track/powerups/helmet.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/language.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(HelmetButtonHelp)

/// Adds the handlers here, not in Enabled, because the pause screen and the mine car hide the button during a run.
void HelmetButtonHelp::Created() {
  PlayerInfo::Instance().onPowerupAmountChanged.Add(this, &HelmetButtonHelp::UpdateAmount);
  Language::OnChanged->Add(this, &HelmetButtonHelp::UpdateAmount);
  GameStats::Instance().OnHelmetInCooling.Add(this, &HelmetButtonHelp::OnCooling);
  Helmet::Instance().OnStartHelmet.Add(this, &HelmetButtonHelp::SlideOut);
  Helmet::Instance().OnHardReset.Add(this, &HelmetButtonHelp::OnHardReset);
}

void HelmetButtonHelp::Init() {
  isShown_ = tapped_ = false;
  slide->Stop();
  slide->ToStart();
  target->SetActive(false);
}

void HelmetButtonHelp::Show() {
  // A refused call leaves isShown_ false, so a later one in the same run can still succeed.
  if (isShown_ || !Helmet::Instance().isAllowed || MineCar::HasRunner()) return;
  isShown_ = true;
  OnCooling(0);
  // If a board is active, the button stays away for now; as isShown_ is set, OnHardReset slides it
  // in later.
  if (!Helmet::Instance().IsActive) SlideIn();
}

void HelmetButtonHelp::UpdateAmount() {
  const int stock = PlayerInfo::Instance().GetUpgradeAmount(PropType::helmet);
  // With an empty stock, a text invites the player to get boards instead of showing 0.
  amountLbl->SetText(stock > 0 ? AmountText(stock) : Strings::Get(LanguageKey::UI_SCREEN_SHOP_FREE_GEMS_GET));
}

void HelmetButtonHelp::SlideIn() {
  UpdateAmount();
  target->SetActive(true);
  slide->PlayForward();
}

void HelmetButtonHelp::SlideOut() {
  // Switched off only when the slide has ended, or the button would vanish at once.
  slide->PlayBackward([this] { target->SetActive(false); });
}

void HelmetButtonHelp::OnCooling(float remainingFraction) { coolDown->fillAmount = remainingFraction; }

void HelmetButtonHelp::OnHardReset() {
  OnCooling(0);
  // Before Show has succeeded, a reset clears the shade but must not bring the button in.
  if (isShown_) SlideIn();
}

void HelmetButtonHelp::Step() {
  // Time counts only while the button is fully in place; any slide starts it again from 0. With a
  // delayTime of 6, the hint begins 6 seconds after the arrival.
  secondsOnScreen_ = slide->factor() < 1 ? 0 : secondsOnScreen_ + clock.frameTime;
  const bool showsHint = !tapped_ && secondsOnScreen_ >= delayTime;
  // Goes on only when the state changes. Otherwise ToStart would hold the hint at its beginning in
  // every frame.
  if (showsHint == hint->enabled()) return;
  hint->SetEnabled(showsHint);
  hint->ToStart();
}

void HelmetButtonHelp::OnClick() {
  const Game& game = *Game::Instance();
  if (!game.IsInRunningMode() || game.isDead || game.isPaused() || MineCar::HasRunner()) return;
  // Any accepted tap ends the hint for this run, even if it only opens the popup.
  tapped_ = true;
  Helmet& board = Helmet::Instance();
  if (PlayerInfo::Instance().GetUpgradeAmount(PropType::helmet) > 0) board.StartFromStock();
  else if (!board.IsActive)
    UIScreenController::Instance().PushPopup("HelmetPopup");  // but not while the runner rides the last board
}

}  // namespace play
