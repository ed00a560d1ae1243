#pragma once

#include <initializer_list>
#include <string_view>
#include <vector>

#include "engine/core/component.h"
#include "game/progression/rewards/free_reward_manager.h"

// The rewards of a tier, in any challenge. Once the season is over, event tokens are shown and paid as coins. The
// tables still name event tokens then.

namespace play {

class ScoringReward;

using TierRewards = std::vector<FreeRewardManager::Award>;
using RewardSlots = std::vector<Ref<ScoringReward>>;

TierRewards FilledSlots(std::initializer_list<FreeRewardManager::Award> slots);  // leaves out slots with `notset`
/// Adds up the rewards, with one entry for each kind that is paid. Leaves out points of the season's pass once the
/// season is over, because they are worth nothing then.
TierRewards Summed(const TierRewards& rewards);
bool IsCelebrated(RewardType type);  // the season's board or runner: paying it opens a popup of its own

void PayRewards(const TierRewards& rewards, std::string_view source);
void ShowRewards(const TierRewards& rewards, const RewardSlots& slots);  // hides the slots that aren't needed

// Rewards fly into the purse of the screen. This is only an animation: call PayRewards first.
void FlyRewards(const TierRewards& rewards, const RewardSlots& slots);  // all at once, each from its slot
void FlyRewardsInTurn(TierRewards rewards, Object& from);

}  // namespace play
