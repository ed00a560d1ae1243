#pragma once

#include <string>
#include <string_view>

#include "engine/core/component.h"
#include "engine/core/enumeration.h"
#include "game/shop/ads/ad_requests.h"

namespace play {

class Sprite;
class TouchArea;
class WidgetTween;

/// What can be shown to somebody who wants to watch a video for a reward.
ENUMERATION(RewardVideoState,
  None = 0, Hasvideo, NoNetWork, Loading,
  HasFullAD,                           // no video, but another full-screen advertisement
  CheckVideoAndADNO)  // nothing

RewardVideoState GetVideoState();                         // Hasvideo, NoNetWork or Loading
RewardVideoState GetVideoStateEnd(std::string_view tag);  // Hasvideo, HasFullAD or CheckVideoAndADNO

/// A button that gives something for a video. It shows whether there is one; what is given for it is its owner's
/// matter.
class CheckRewardVideo : public Component {
 public:
  COMPONENT(CheckRewardVideo, videobtn_normal, videobtn_loading, videobtn_nonetworking, fillSpr, btn_collider,
            btn_tween, remainGo)
  Ref<Object> videobtn_normal, videobtn_loading, videobtn_nonetworking;  // its three looks
  OptionalRef<Sprite> fillSpr;  // its face, with the Button that looks disabled while it can't be used
  Ref<TouchArea> btn_collider;
  OptionalRef<WidgetTween> btn_tween;  // it breathes while there is a video
  OptionalRef<Object> remainGo;        // shown while it can be used, such as a count of the videos left

  void RefreshvideoBtn();    // looks for one; for 5 seconds if none has been loaded yet
  void Show(bool collider);  // as if there were one
  void ShowSpecail();        // by the network alone
  void ClickClose();         // nothing is looked for, and a tap does nothing

  /// What a tap leads to: Hasvideo, HasFullAD or None. Without either of them the player is told.
  RewardVideoState ClickCheckVideoState();
  /// For the button's operation: asks AdRequests, unless the tap leads to nothing.
  bool Watch(VideoRequest request);

  void Created() override;
  void Disabled() override { ClickClose(); }

 private:
  void LookAnew();
  Routine LookAgain();
  Routine AwaitNetwork();
  void Draw(RewardVideoState state, bool usable);
  void SetUsable(bool usable);
  RewardVideoState state_ = RewardVideoState::None;
  bool looks_ = false;  // for a video: what it shows depends on whether there is one
};

}  // namespace play
