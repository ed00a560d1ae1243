/*
 * Claims tiers and finds those that are ready. A video tier goes through ClaimForVideo(), whose
 * callback ends in the same Claim() as the other tiers, so both ways share one check, one payment
 * and one save.
 */
#include "game/modes/tiers/tier.h"

#include <algorithm>

#include "engine/core/text.h"
#include "game/profile/save_together.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/shop/ads/ad_requests.h"
#include "game/shop/videos/check_reward_video.h"

namespace play {

bool Tier::Claim() const {
  if (!IsReady()) return false;
  // Set before the payment, so a second Claim() pays nothing. With stored bits 1, bit 2 and no
  // further bits, this stores 1 | 4 = 5.
  claims->bits.Set(claims->bits() | 1 << bit | furtherBits);
  OrvelApp::Statistics3(claims->category, "claim,level" + name);
  PayRewards(rewards, claims->source);
  SaveTogether();
  return true;
}

void Tier::ClaimForVideo(Component& owner, std::function<void()> onPaid) const {
  const bool hasVideo = GetVideoState() == RewardVideoState::Hasvideo;
  if (hasVideo || claims->reportsEveryClick)
    OrvelApp::Statistics3(StatisticsEventOne::data_video, Format("click,{0}", claims->source));
  if (!hasVideo) return UISliderInController::OnNoFreeViewPickedUp();
  // Holds a copy of the tier, because the video may end after this call has returned. The copy
  // still points to the same TierClaims, which has to live that long.
  const auto watched = [tier = *this, onPaid = std::move(onPaid)] {
    OrvelApp::Statistics3(StatisticsEventOne::data_video, Format("success,{0}", tier.claims->source));
    if (tier.Claim()) onPaid();
  };
  AdRequests::Watch({.owner = &owner, .rewardId = claims->videoRewardId, .onWatched = watched});
}

TierRewards ReadyRewardsIn(const std::vector<Tier>& tiers) {
  TierRewards ready;
  for (const Tier& tier : tiers)
    if (!tier.isVideo && tier.IsReady()) ready.insert(ready.end(), tier.rewards.begin(), tier.rewards.end());
  return ready;
}

bool AnyIsReady(const std::vector<Tier>& tiers, bool withVideoTier) {
  return std::ranges::any_of(tiers,
                             [=](const Tier& tier) { return (withVideoTier || !tier.isVideo) && tier.IsReady(); });
}

}  // namespace play
