/*
 * Offers the ways to pay for a spin that are open right now and starts the spin once one of them
 * is used. Reload picks the buttons, each Spin method settles its own payment, and all of them
 * meet in BeginSpin.
 */
#include "game/progression/wheel/lottery_button_help.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/run/game_stats.h"
#include "game/shop/purchases/price_tag.h"
#include "game/shop/purchases/purchase_handler.h"
#include "game/shop/videos/check_reward_video.h"

namespace play {

DEFINE(LotteryButtonHelp)

namespace {

constexpr int videoId = 7;

PlayerInfo& Player() { return PlayerInfo::Instance(); }

}  // namespace

void LotteryButtonHelp::Reload(bool atResult) {
  using enum LanguageKey;
  atResult_ = atResult;
  const int spins = GameStats::Instance().gameOverPlayLotteryCount();
  freeVideoLabel->SetKey(
      ToString(atResult && spins > 0 ? UI_POPUP_LOTTERY_BUTTON_SPIN_FREE_AGAIN : UI_POPUP_LOTTERY_BUTTON_SPIN_NORMAL));
  // After the second spin at a result no button is left.
  if (atResult) ShowButtons(false, spins < spinsAtResult, false);
  else if (Player().CheckIfLotteryCanFree()) ShowButtons(true, false, false);
  else ShowButtons(false, Player().CheckIfLotteryCanWatchFreeView(), true);
}

void LotteryButtonHelp::ShowButtons(bool forFree, bool forVideo, bool forCoins) {
  free->SetActive(forFree);
  watchVideo->object().SetActive(forVideo);
  if (forVideo) watchVideo->RefreshvideoBtn();
  usePay->object().SetActive(forCoins);
  usePay->object().SetLocalPosition({0, forVideo ? -payBelowVideo : 0, 0});
  usePay->Show(Currency::Coins, amount);
  nextFreeTimeGo->SetActive(forCoins);
  if (forCoins) timeLbl->SetText(Player().LotteryFreeTimeSpan());
}

void LotteryButtonHelp::Step() {
  // The countdown is shown only together with the coin button, so its state tells whether a free
  // spin is still being waited for.
  if (!nextFreeTimeGo->active()) return;
  if (Player().CheckIfLotteryCanFree()) Reload(atResult_);
  else timeLbl->SetText(Player().LotteryFreeTimeSpan());
}

void LotteryButtonHelp::SpinFree() {
  Player().UseLotteryFree();
  BeginSpin();
}

void LotteryButtonHelp::SpinForVideo() {
  watchVideo->Watch({.owner = this, .rewardId = videoId, .allowInterstitial = true, .onWatched = [this] {
                       // Only videos in the menu are entered with the player; at a result, the
                       // number of spins sets the limit.
                       if (!atResult_) Player().UseLotteryWatchView();
                       BeginSpin();
                     }});
}

void LotteryButtonHelp::SpinForCoins() {
  if (Player().Spend(Currency::Coins, amount)) BeginSpin();
  else PurchaseHandler::PurchaseCoinsIfNeeded(amount);
}

void LotteryButtonHelp::BeginSpin() {
  // Hides the buttons before the spin starts, so it can't be paid for twice. This hides the
  // countdown too, which keeps Step from bringing the buttons back meanwhile.
  ShowButtons(false, false, false);
  OnButtonClick();
  SaveTogether();
}

}  // namespace play
