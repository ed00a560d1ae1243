#pragma once

#include <functional>

#include "engine/core/component.h"
#include "game/modes/tiers/tier.h"

namespace play {

class ClaimButton;

/// The kit's ClaimButton for a Tier, with marks for the video tier (template modes/TierButton).
class TierButton : public Component {
 public:
  COMPONENT(TierButton, claim, videoFace, videotip, nolinetip, redtip)
  ACTIONS(TierButton, setAct)
  Ref<ClaimButton> claim;
  OptionalRef<Object> videoFace;    // covers the button's face while a tap shows a video
  Ref<Object> videotip, nolinetip;  // on an unclaimed video tier: there is a video, or there is none
  Ref<Object> redtip;               // any other tier is ready to be claimed

  /// `shownAsReached`: the screen shows the tier as reached; until then, the button is locked. `onPaid` is called after
  /// the claim. It should let the rewards fly, and update the screen.
  void Show(const Tier& tier, bool shownAsReached, std::function<void()> onPaid);
  void setAct(bool act);  // shows or hides the marks; no layout calls it yet

 private:
  void OnTap(const Tier& tier, const std::function<void()>& onPaid);

  bool needsVideo_ = false;   // this is an unclaimed video tier
  bool offersVideo_ = false;  // a video is available, and this has been reported
};

}  // namespace play
