#pragma once

#include "game/progression/rewards/reward_type.h"

namespace play {

/// False for the tokens of a character whom the player has with all outfits; true for every other reward.
bool IsOfUse(RewardType reward);

}  // namespace play
