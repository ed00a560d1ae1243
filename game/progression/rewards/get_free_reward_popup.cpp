#include "game/progression/rewards/get_free_reward_popup.h"

#include "engine/core/fields.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/progression/rewards/reward_cards.h"
#include "game/ui/kit/claim_button.h"
#include "game/ui/kit/reward_icon.h"

namespace play {

DEFINE(GetFreeRewardPopup)

void GetFreeRewardPopup::Show() {
  UIBaseScreen::Show();
  std::vector<RewardCards::Reward> cards;
  for (const FreeRewardPopupData& reward : Arguments<Grant>())
    cards.push_back({RewardIcon::SpriteOf(reward.rewardType), reward.num});
  rewards->Show(cards);
  getBtn->Show(ClaimState::Ready);
}

}  // namespace play
