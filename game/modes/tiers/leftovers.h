#pragma once

#include "game/modes/tiers/tier_rewards.h"

namespace play {

/// What the player has coming without having seen it: the uncollected rewards of a season's special modes, which have
/// ended for good, or the goods of a letter that he closed too soon. It lies in the preferences until the menu pays and
/// shows it.
struct Leftovers {
  static void Keep(const TierRewards& rewards);
  static bool Include(RewardType type);
  static void HandOver();  // whenever the menu is in front: opens a popup, if there is anything
};

}  // namespace play
