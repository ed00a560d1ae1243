/*
 * Lays out the prizes of an opened chest as cards, and pays them again after a video. Show stores
 * the prizes and the coin box, because leavesRoomForChest, the button's callback and DoublePrizes
 * use them later. OnDoubleClick only starts the video; the payment happens in DoublePrizes.
 */
#include "game/progression/chests/ui_finish_panel.h"

#include "engine/core/fields.h"
#include "game/platform/orvel_app.h"
#include "game/presentation/audio/audio_player.h"
#include "game/progression/chests/ui_chest_reward.h"
#include "game/shop/purchases/shop_manager.h"
#include "game/shop/videos/check_reward_video.h"
#include "game/ui/kit/prize_card.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/coin_box_sizer.h"

namespace play {

DEFINE(UIFinishPanel)

void UIFinishPanel::Show(ChestPrizes prizes, CoinBoxSizer& coinBox) {
  prizes_ = std::move(prizes);
  coinBox_ = coinBox;
  object().SetActive(true);
  AudioPlayer::Instance().PlaySound("show_reward", true);

  // Entries beyond the number of cards get none, and cards beyond the number of entries are
  // hidden.
  const int count = static_cast<int>(std::min(prizes_.entries.size(), prize.size()));
  for (int i = 0; i < std::ssize(prize); ++i) {
    UIChestReward& shown = *prize[static_cast<std::size_t>(i)];
    shown.object().SetActive(i < count);
    if (i >= count) continue;
    const PrizeEntry& entry = prizes_.entries[static_cast<std::size_t>(i)];
    shown.object().SetLocalPosition(
        {(leavesRoomForChest() ? oneRow : twoRows) + PrizeCard::PositionOf(i, count, pitch), 0});
    shown.Show(entry.itemType, entry.min);
    shown.InitProgress(false, 0);
    // The cards follow one another: the first has no delay, the third 0.16 seconds.
    shown.card->Appear(0.08f * static_cast<float>(i));
  }

  doubleBtn->object().SetActive(prizes_.CanBeDoubled());
  if (prizes_.CanBeDoubled()) doubleBtn->RefreshvideoBtn();
}

void UIFinishPanel::OnDoubleClick() {
  constexpr int rewardId = 9;
  // The click is reported only if a video is available, but Watch is called either way.
  if (GetVideoState() == RewardVideoState::Hasvideo)
    OrvelApp::Statistics3(StatisticsEventOne::data_video,
                          prizes_.chestType == ChestType::Normal ? "click,shopnormaldouble" : "click,gameboxdouble");
  doubleBtn->Watch(
      {.owner = this, .rewardId = rewardId, .allowInterstitial = true, .onWatched = [this] { DoublePrizes(); }});
}

void UIFinishPanel::DoublePrizes() {
  // The button goes first, so that the same prizes cannot be doubled twice.
  doubleBtn->object().SetActive(false);
  // Opening the chest has paid these prizes once, so one more payment doubles them. The cards
  // therefore show twice the entry: 100 for an entry of 50.
  prizes_.Pay();
  for (std::size_t i = 0; i < std::min(prizes_.entries.size(), prize.size()); ++i)
    prize[i]->Double(prizes_.entries[i].itemType, 2 * prizes_.entries[i].min);
  // Checked after the payment, so that a level-up popup queued by then is noticed.
  if (UIScreenController::Instance().IsPopupAlreadyQueued("LevelUpPopup")) ShopManager::Instance().haveLevelup = true;
  coinBox_->Refresh();
}

}  // namespace play
