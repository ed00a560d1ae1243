#include "game/modes/tiers/unclaimed_rewards.h"

#include <algorithm>

#include "game/profile/preference_list.h"

namespace play {

namespace {

using Award = FreeRewardManager::Award;

constexpr PreferenceList<Award> unclaimed{"Leftovers"};

}  // namespace

void UnclaimedRewards::Add(const TierRewards& rewards) { unclaimed.Add(rewards); }

bool UnclaimedRewards::Contains(RewardType type) { return std::ranges::count(unclaimed(), type, &Award::type) > 0; }

/// The season's board and runner open popups of their own. If there are other rewards, too, the board and the runner
/// wait until the popup with those has closed.
void UnclaimedRewards::PayOut() {
  TierRewards goods, celebrated;
  for (const Award reward : Summed(unclaimed())) (IsCelebrated(reward.type) ? celebrated : goods).push_back(reward);
  if (goods.empty() && celebrated.empty()) return;
  unclaimed.Set(goods.empty() ? TierRewards() : celebrated);
  PayRewards(goods.empty() ? celebrated : goods, "leftovers");
  if (!goods.empty()) FreeRewardManager::ShowAwards(goods);
}

}  // namespace play
