/*
 * AfterShow pays the pending rewards and then closes the popup itself.
 */
#include "game/screens/hud/celebrationpopup.h"

#include "engine/core/fields.h"
#include "game/profile/playerinfo.h"
#include "game/progression/rewardmanager.h"
#include "game/ui/uiscreencontroller.h"

namespace play {

DEFINE(CelebrationPopup)

void CelebrationPopup::AfterShow() {
  // Iterates over a copy, because a payout may change the pending list.
  for (const CelebrationReward& reward : std::vector(PlayerInfo::Instance().pendingRewards())) RewardManager::PayoutCelebrationReward(reward);
  UIScreenController::Instance().ClosePopupplus(object().name);
}

}  // namespace play
