#include "game/screens/hud/gameover/game_over_double_confirm_popup.h"

#include "engine/core/fields.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/player_info.h"
#include "game/run/game.h"
#include "game/screens/hud/gameover/game_over_screen.h"
#include "game/shop/videos/check_reward_video.h"

namespace play {

DEFINE(GameOverDoubleConfirmPopup)

void GameOverDoubleConfirmPopup::Show() {
  UIBaseScreen::Show();
  PlayerInfo::Instance().firstGameOverNoRemind.Set(false);
}

/// Without a video another advertisement stands in for it.
void GameOverDoubleConfirmPopup::OnDoubleClick() {
  if (TavroSdk::Instance().HasRewardAd())
    return CheckRewardVideo::ShowVideoByloading(GameOverScreen::doubleCoins, "doublecoin",
                                                "gameoverdoubleconfirmpopup");
  *Game::GameOverDoubleShowAD = true;
  CheckRewardVideo::ShowADbyNOVideo();
}

}  // namespace play
