#include "game/screens/hud/celebration/celebration_popup.h"

#include "engine/core/fields.h"
#include "game/profile/player_info.h"
#include "game/progression/rewards/reward_manager.h"

namespace play {

DEFINE(CelebrationPopup)

void CelebrationPopup::AfterShow() {
  for (const CelebrationReward& reward : std::vector(PlayerInfo::Instance().pendingRewards()))
    RewardManager::PayoutCelebrationReward(reward);
  Close();
}

}  // namespace play
