#include "game/screens/hud/celebration/celebration_popup.h"

#include "engine/core/fields.h"
#include "game/profile/player_info.h"
#include "game/progression/rewards/reward_manager.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(CelebrationPopup)

void CelebrationPopup::AfterShow() {
  for (const CelebrationReward& reward : std::vector(PlayerInfo::Instance().pendingRewards()))
    RewardManager::PayoutCelebrationReward(reward);
  UIScreenController::Instance().ClosePopupplus(object().name);
}

}  // namespace play
