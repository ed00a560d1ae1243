#include "game/modes/tiers/leftovers.h"

#include <algorithm>

#include "game/profile/remembered_list.h"

namespace play {

namespace {

using Award = FreeRewardManager::Award;

constexpr RememberedList<Award> leftovers{"Leftovers"};

}  // namespace

void Leftovers::Keep(const TierRewards& rewards) { leftovers.Add(rewards); }

bool Leftovers::Include(RewardType type) { return std::ranges::count(leftovers(), type, &Award::type) > 0; }

/// The season's board and runner open popups of their own. If there are other rewards, too, the board and the runner
/// wait until the popup with those has closed.
void Leftovers::HandOver() {
  TierRewards goods, celebrated;
  for (const Award reward : Summed(leftovers())) (IsCelebrated(reward.type) ? celebrated : goods).push_back(reward);
  if (goods.empty() && celebrated.empty()) return;
  leftovers.Set(goods.empty() ? TierRewards() : celebrated);
  PayRewards(goods.empty() ? celebrated : goods, "leftovers");
  if (!goods.empty()) FreeRewardManager::ShowAwards(goods);
}

}  // namespace play
