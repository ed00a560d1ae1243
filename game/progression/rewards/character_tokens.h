#pragma once

#include "game/data/character_type.h"
#include "game/progression/rewards/reward_type.h"

namespace play {

CharacterType CharacterOf(RewardType tokens);  // whom they are collected for; none for every other reward
RewardType TokensOf(CharacterType character);  // notset for one who has no such reward

/// False for the tokens of a character whom the player has with all outfits; true for every other reward.
bool IsOfUse(RewardType reward);

}  // namespace play
