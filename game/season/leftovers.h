#pragma once

#include "game/modes/tiers/tier_rewards.h"

namespace play {

/// What the player had reached and not collected when it ended for good, such as the rewards of a season's special
/// modes. It lies in the preferences until the menu pays and shows it.
struct Leftovers {
  static void Keep(const TierRewards& rewards);
  static bool Include(RewardType type);
  static void HandOver();  // whenever the menu is in front: opens a popup, if there is anything
};

}  // namespace play
