#pragma once

#include "game/modes/tiers/tier_rewards.h"

namespace play {

/// Rewards that belong to the player but couldn't be paid in their own place: uncollected rewards of the last season's
/// special modes, goods of a mail that was closed before they arrived, and coins for the tokens of an ended collection.
/// They are kept in the preferences until the menu pays and shows them.
struct UnclaimedRewards {
  static void Add(const TierRewards& rewards);
  static bool Contains(RewardType type);
  static void PayOut();  // called whenever the menu is in front: pays the rewards and opens a popup with them
};

}  // namespace play
