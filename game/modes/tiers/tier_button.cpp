/*
 * Draws a tier as a claim button with marks, and turns a tap into a claim. Show() derives the face
 * and the marks from the tier's state, and hands the button a callback to OnTap(). The two flags
 * it keeps tell whether a video is needed and whether one was on offer at the last call.
 */
#include "game/modes/tiers/tier_button.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "game/shop/videos/check_reward_video.h"
#include "game/ui/kit/claim_button.h"
#include "game/ui/ui_base_screen.h"

namespace play {

DEFINE(TierButton)

void TierButton::Show(const Tier& tier, bool shownAsReached, std::function<void()> onPaid) {
  const ClaimState state = ClaimButton::StateOf(shownAsReached, tier.IsClaimed());
  claim->Show(state, [this, tier, onPaid = std::move(onPaid)] { OnTap(tier, onPaid); });
  redtip->SetActive(state == ClaimState::Ready && !tier.isVideo);
  if (videoFace) videoFace->SetActive(state == ClaimState::Ready && tier.isVideo);

  needsVideo_ = tier.isVideo && state != ClaimState::Taken;
  const bool hasVideo = needsVideo_ && GetVideoState() == RewardVideoState::Hasvideo;
  videotip->SetActive(hasVideo);
  nolinetip->SetActive(needsVideo_ && !hasVideo);
  // Reports an offer when it appears, not at each refresh: the next Show() with a video still
  // there finds offersVideo_ set. Once the offer has gone, a new one is reported again.
  if (hasVideo && !offersVideo_)
    OrvelApp::Statistics3(StatisticsEventOne::data_video, Format("show,{0}", tier.claims->source));
  offersVideo_ = hasVideo;
}

void TierButton::setAct(bool act) {
  videotip->SetActive(act && needsVideo_);
  redtip->SetActive(act);
}

/// The screen owns the request for the video, not this button, because the row of a list may be switched off meanwhile.
void TierButton::OnTap(const Tier& tier, const std::function<void()>& onPaid) {
  if (tier.isVideo) {
    Show(tier, true, onPaid);
    tier.ClaimForVideo(*GetAbove<UIBaseScreen>(), onPaid);
  } else if (tier.Claim()) {
    onPaid();
  } else {
    // The claim failed, so the tier is taken or no longer reached. Asking isReached() again brings
    // the button in line with that.
    Show(tier, tier.isReached(), onPaid);
  }
}

}  // namespace play
