/*
 * Offers to double the coins. It only starts the advertisement; GameOverScreen::RewardAdSuc hears
 * how that ended and pays. The flag GameOverDoubleShowAD tells it that a closed advertisement
 * stands in for the video, so it is set before that one starts.
 */
#include "game/screens/hud/gameoverdoubleconfirmpopup.h"

#include "engine/core/fields.h"
#include "game/platform/tavrosdk.h"
#include "game/profile/playerinfo.h"
#include "game/run/game.h"
#include "game/screens/hud/gameoverscreen.h"
#include "game/shop/checkrewardvideo.h"

namespace play {

DEFINE(GameOverDoubleConfirmPopup)

void GameOverDoubleConfirmPopup::Show() {
  UIBaseScreen::Show();
  PlayerInfo::Instance().firstGameOverNoRemind.Set(false);
}

/// Without a video another advertisement stands in for it.
void GameOverDoubleConfirmPopup::OnDoubleClick() {
  if (TavroSdk::Instance().HasRewardAd())
    return CheckRewardVideo::ShowVideoByloading(GameOverScreen::doubleCoins, "doublecoin", "gameoverdoubleconfirmpopup");
  *Game::GameOverDoubleShowAD = true;
  CheckRewardVideo::ShowADbyNOVideo();
}

}  // namespace play
