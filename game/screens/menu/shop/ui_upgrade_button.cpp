/*
 * Shows one supply with its stock, its price and the reward for a video, and handles taps on the
 * video button. Init fills in what stays fixed, and the Refresh methods update the rest. A watched
 * video leads from OnFreeViewClick through the callback to OnFreeReward, which hands the reward to
 * FreeRewardManager. `type` must have an entry in `videoRewards`.
 */
#include "game/screens/menu/shop/ui_upgrade_button.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/fields.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget_tween.h"
#include "game/data/strings.h"
#include "game/data/upgrades.h"
#include "game/platform/orvel_app.h"
#include "game/profile/player_info.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/shop/purchases/price_tag.h"
#include "game/shop/videos/check_reward_video.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/language.h"

namespace play {

DEFINE(UIUpgradeButton)

namespace {

struct VideoReward {
  PropType type;
  std::string_view label;  // for the analytics
  int rewardId;
  RewardType reward;
  int amount;
};
constexpr VideoReward videoRewards[] = {
    {PropType::helmet, "helmet", 24, RewardType::helmet, 3},
    {PropType::headstart2000, "headstart", 22, RewardType::headstart2000, 1},
    {PropType::scorebooster, "scorebooster", 23, RewardType::scorebooster, 1},
};

const VideoReward& VideoRewardOf(PropType type) {
  const VideoReward* found = std::ranges::find(videoRewards, type, &VideoReward::type);
  // Init already comes through here, so a button set up with another type fails then and not at
  // the first tap.
  if (found == std::end(videoRewards)) throw std::invalid_argument(ToString(type) + " isn't a supply that can be sold");
  return *found;
}

}  // namespace

void UIUpgradeButton::Enabled() {
  // Keeps stock and price current while the button is enabled, whatever changed the amount.
  PlayerInfo::Instance().onPowerupAmountChanged.Add(this, &UIUpgradeButton::RefreshUpgrade);
}
void UIUpgradeButton::Disabled() { PlayerInfo::Instance().onPowerupAmountChanged.Remove(this); }

void UIUpgradeButton::Init() {
  powerupIcon->SetSprite(Upgrades::upgrades().at(type).iconName);
  freeLbl->SetText("+" + ToString(VideoRewardOf(type).amount));
}

void UIUpgradeButton::RefreshUpgrade() {
  // A negative amount is shown as 0.
  haveLbl->SetText(AmountText(std::max(PlayerInfo::Instance().GetUpgradeAmount(type), 0)));
  // Supplies have no tiers, so their price is the entry at 0.
  buy->Show(Currency::Coins, Upgrades::upgrades().at(type).getPrice(0));
}

void UIUpgradeButton::RefreshTitle() {
  // The bonus is read from the score booster whatever this button sells, but `scoreLbl` stays
  // empty for other types. A fraction is dropped: 5.7 would show as +5.
  const int bonus = Truncate(PlayerInfo::Instance().GetPowerupDuration(PropType::scorebooster));
  titleLbl->SetText(Language::Capitals(Format(Strings::Get(Upgrades::upgrades().at(type).name), bonus)));
  scoreLbl->SetText(type == PropType::scorebooster ? "+" + ToString(bonus) : "");
}

void UIUpgradeButton::RefreshVideo() { free->RefreshvideoBtn(); }

void UIUpgradeButton::PurchaseSuccessful() {
  constexpr float swollen = 1.3f, seconds = 0.25f;
  // The icon jumps to 1.3 times its size and shrinks back to 1 within a quarter of a second.
  powerupIcon->object().SetLocalScale(swollen);
  ScaleTween::Begin(powerupIcon->object(), seconds, 1);
}

void UIUpgradeButton::OnFreeViewClick() {
  const VideoReward& video = VideoRewardOf(type);
  OrvelApp::Statistics3(StatisticsEventOne::data_video, "click," + std::string(video.label));
  free->Watch(
      {.owner = this, .rewardId = video.rewardId, .allowInterstitial = true, .onWatched = [this] { OnFreeReward(); }});
}

void UIUpgradeButton::OnFreeReward() {
  const VideoReward& video = VideoRewardOf(type);
  // For helmets this passes 3, the same amount that Init wrote on the button as "+3".
  FreeRewardManager::SetRewardType(video.reward, "shopbuy", "", video.amount);
  RefreshVideo();
}

}  // namespace play
