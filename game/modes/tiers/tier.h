#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/core/component.h"
#include "game/modes/tiers/tier_rewards.h"
#include "game/platform/orvel_app.h"
#include "game/profile/remembered_from.h"

namespace play {

/// Where a challenge keeps its claims, and the names under which it reports them.
struct TierClaims {
  RememberedFrom bits;  // bit i: tier i is taken
  StatisticsEventOne category;
  std::string_view place;  // of its payments and videos in the reports: "dailyscore"
  int videoRewardId;
  bool reportsEveryClick = false;  // on the video tier, also while there is no video

  bool IsTaken(int bit) const { return (bits() >> bit & 1) != 0; }
};

/// Something to reach that pays once: a score tier, a coin box, a step of a special mode.
struct Tier {
  static constexpr int videoTier = 1;  // the second of each table is had for a video

  const TierClaims* claims = nullptr;
  int bit = 0;
  int furtherBits = 0;  // a mask; the claim sets these bits, too
  bool isVideo = false;
  std::string name;  // in the reports, after "claim,level"
  TierRewards rewards;
  std::function<bool()> isReached;  // asked again by the claim, which may come a video later

  bool IsTaken() const { return claims->IsTaken(bit); }
  bool IsReady() const { return isReached() && !IsTaken(); }

  /// Takes, pays and saves it. False, and nothing happens, unless it is ready.
  bool Claim() const;
  /// Claims it after a video, which ends unpaid when `owner` is switched off. Without one the player is told.
  void ClaimForVideo(Component& owner, std::function<void()> paid) const;
};

/// The rewards of all that are ready, but for the video tier.
TierRewards RewardsLeftIn(const std::vector<Tier>& tiers);
bool AnyIsReady(const std::vector<Tier>& tiers, bool videoTierToo);

}  // namespace play
