#pragma once

#include <functional>

#include "engine/core/component.h"
#include "game/modes/tiers/tier.h"

namespace play {

class ClaimButton;

/// The kit's ClaimButton for a Tier, with the marks of the video tier: modes/TierButton.
class TierButton : public Component {
 public:
  COMPONENT(TierButton, claim, videoFace, videotip, nolinetip, redtip)
  ACTIONS(TierButton, setAct)
  Ref<ClaimButton> claim;
  OptionalRef<Object> videoFace;    // covers the face while a tap leads to a video
  Ref<Object> videotip, nolinetip;  // of the video tier until it is taken: there is a video, or there is none
  Ref<Object> redtip;               // any other tier is ready

  /// It stays locked until the screen shows the tier as reached. `paid` flies the rewards and shows what has changed.
  void Show(const Tier& tier, bool shownAsReached, std::function<void()> paid);
  void setAct(bool act);  // shows or hides the marks, for a layout's animation

 private:
  void Tap(const Tier& tier, const std::function<void()>& paid);

  bool needsVideo_ = false;   // it is the video tier, and not taken
  bool offersVideo_ = false;  // there is one, and it has been reported
};

}  // namespace play
