#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/core/component.h"
#include "game/modes/tiers/tier_rewards.h"
#include "game/platform/orvel_app.h"
#include "game/profile/preference_with_min.h"

namespace play {

/// Where a challenge stores which tiers are claimed, and its names in the reports.
struct TierClaims {
  PreferenceWithMin bits;  // bit i: tier i is claimed
  StatisticsEventOne category;
  std::string_view source;  // its name in reports of payments and videos: "dailyscore"
  int videoRewardId;
  bool reportsEveryClick = false;  // reports taps on the video tier even if there is no video

  bool IsClaimed(int bit) const { return (bits() >> bit & 1) != 0; }
};

/// A goal that pays its rewards once: a score tier, a coin box, or a step of Rush hour.
struct Tier {
  static constexpr int videoTier = 1;  // the second tier of each table is claimed with a video

  const TierClaims* claims = nullptr;
  int bit = 0;
  int furtherBits = 0;  // a mask of bits that the claim sets, too
  bool isVideo = false;
  std::string name;  // in the reports, after "claim,level"
  TierRewards rewards;
  std::function<bool()> isReached;  // checked again by Claim(), perhaps after a video

  bool IsClaimed() const { return claims->IsClaimed(bit); }
  bool IsReady() const { return isReached() && !IsClaimed(); }

  /// Marks the tier as claimed, pays its rewards and saves. Does nothing and returns false unless the tier is ready.
  bool Claim() const;
  /// Shows a video, and then claims the tier. Nothing is paid if `owner` is switched off meanwhile. If there is no
  /// video, the player is told so.
  void ClaimForVideo(Component& owner, std::function<void()> onPaid) const;
};

/// The rewards of all tiers that are ready, without the video tier.
TierRewards ReadyRewardsIn(const std::vector<Tier>& tiers);
bool AnyIsReady(const std::vector<Tier>& tiers, bool withVideoTier);

}  // namespace play
