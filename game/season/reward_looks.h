#pragma once

#include <string>

#include "game/data/helm_type.h"
#include "game/data/reward_type.h"

namespace play {

std::string BoardSprite(HelmType type);

// For rewards of the pass and of the offers. `bp_helmet` and `bp_role` mean the pass's own board and runner.
std::string PassRewardSprite(RewardType reward);
std::string PassRewardName(RewardType reward);  // empty for rewards that neither of them gives

}  // namespace play
