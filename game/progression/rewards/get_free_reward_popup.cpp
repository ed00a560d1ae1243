#include "game/progression/rewards/get_free_reward_popup.h"

#include "engine/core/fields.h"
#include "game/platform/orvel_app.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/progression/rewards/reward_cards.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(GetFreeRewardPopup)

namespace {

/// Missions and reports count a reward when the player takes it.
void Take(const FreeRewardPopupData& reward) {
  if (reward.payReward) FreeRewardManager::PayReward(reward.rewardType, reward.num);
  const bool isCoins = reward.rewardType == RewardType::coins;
  if (isCoins) TasksManager::Instance().PlayerDidThis(TaskTarget::EarnCoin, reward.num);
  if (!reward.event3.empty() && (isCoins || reward.rewardType == RewardType::keys))
    OrvelApp::Statistics3(isCoins ? StatisticsEventOne::coins_get : StatisticsEventOne::gems_get, reward.event3,
                          reward.num);
}

}  // namespace

void GetFreeRewardPopup::Show() {
  UIBaseScreen::Show();
  shown_ = FreeRewardManager::popupData();
  std::vector<RewardCards::Reward> cards;
  for (const FreeRewardPopupData& reward : shown_)
    cards.push_back({RewardCards::IconOf(reward.rewardType), reward.num});
  rewards->Show(cards);
}

void GetFreeRewardPopup::GetBtnOnClick() { UIScreenController::Instance().ClosePopupplus(object().name); }

void GetFreeRewardPopup::Hide() {
  UIBaseScreen::Hide();
  const std::vector<FreeRewardPopupData> taken = std::exchange(shown_, {});
  for (const FreeRewardPopupData& reward : taken) Take(reward);
  if (!taken.empty() && taken.front().getCallback) taken.front().getCallback();
}

}  // namespace play
