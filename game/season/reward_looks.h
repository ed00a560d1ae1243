#pragma once

#include <string>

#include "game/data/helm_type.h"
#include "game/data/reward_type.h"

namespace play {

std::string BoardSprite(HelmType type);

// Of a reward of the pass or of an offer; `bp_helmet` and `bp_role` are the pass's own board and runner.
std::string PassRewardSprite(RewardType reward);
std::string PassRewardName(RewardType reward);  // empty for kinds that neither of them pays

}  // namespace play
