/*
 * Asks before the doubling video: showing the popup clears firstGameOverNoRemind, and accepting
 * closes it before the video is requested.
 */
#include "game/screens/hud/gameover/game_over_double_confirm_popup.h"

#include "engine/core/fields.h"
#include "game/profile/player_info.h"
#include "game/screens/hud/gameover/game_over_screen.h"
#include "game/shop/ads/ad_requests.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(GameOverDoubleConfirmPopup)

void GameOverDoubleConfirmPopup::Show() {
  UIBaseScreen::Show();
  PlayerInfo::Instance().firstGameOverNoRemind.Set(false);
}

void GameOverDoubleConfirmPopup::OnDoubleClick() {
  Close();
  // The request and its payment belong to the result screen, so without that screen no video
  // starts.
  if (auto* result = UIScreenController::Instance().GetScreen<GameOverScreen>("GameoverUI"))
    AdRequests::Watch(result->DoubleCoinsVideo());
}

}  // namespace play
