/*
 * Writes the player's choice into the shared answer before closing, for the screen below to act
 * on.
 */
#include "game/progression/rewards/no_network_get_popup.h"

#include "engine/core/fields.h"
#include "game/ui/screen_traits.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(NoNetworkGetPopup)

namespace {

bool IsOverResult() { return UIScreenController::Instance().GetTopScreenName() == ScreenName::result; }

}  // namespace

void NoNetworkGetPopup::Show() {
  UIBaseScreen::Show();
  if (IsOverResult()) answer->ToConnect = true;
}

void NoNetworkGetPopup::OK() {
  answer->ToConnect = true;
  Close();
}

void NoNetworkGetPopup::Cancel() {
  // Anywhere else, declining leaves the answer as it was, so no screen below is asked to close.
  if (IsOverResult() || UIScreenController::Instance().PopupContains("DailyRewardsPopup")) answer->ToConnect = false;
  Close();
}

}  // namespace play
