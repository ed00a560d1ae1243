#pragma once

#include <initializer_list>
#include <string_view>
#include <vector>

#include "engine/core/component.h"
#include "game/progression/rewards/free_reward_manager.h"

// What a tier of any challenge gives. Once the season is over its event tokens are shown, paid and flown as coins; the
// tables never change.

namespace play {

class ScoringReward;

using TierRewards = std::vector<FreeRewardManager::Award>;
using RewardSlots = std::vector<Ref<ScoringReward>>;

TierRewards FilledSlots(std::initializer_list<FreeRewardManager::Award> slots);  // of a table's row, without `notset`
/// One entry for each kind that is paid. Points of the pass are worth nothing once the season is over.
TierRewards Summed(const TierRewards& rewards);
bool IsCelebrated(RewardType type);  // the season's board and runner: paying them opens a popup of their own

void PayRewards(const TierRewards& rewards, std::string_view place);
void ShowRewards(const TierRewards& rewards, const RewardSlots& slots);  // the slots that are left over are hidden

// Into the purse of the screen that shows them. They only show: pay first.
void FlyRewards(const TierRewards& rewards, const RewardSlots& slots);  // all at once, each from its slot
void FlyRewardsInTurn(TierRewards rewards, Object& from);

}  // namespace play
