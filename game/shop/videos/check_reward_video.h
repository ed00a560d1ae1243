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

/// What the game can show to a player who wants to watch a video for a reward.
ENUMERATION(RewardVideoState,
  None = 0, Hasvideo, NoNetWork, Loading,
  HasFullAD,                           // no video, but another full-screen advertisement
  CheckVideoAndADNO)  // neither

RewardVideoState GetVideoState();                         // Hasvideo, NoNetWork or Loading
RewardVideoState GetVideoStateEnd(std::string_view tag);  // Hasvideo, HasFullAD or CheckVideoAndADNO

/// A button that gives something for a video. It shows whether a video is available. Its owner gives the reward.
class CheckRewardVideo : public Component {
 public:
  COMPONENT(CheckRewardVideo, videobtn_normal, videobtn_loading, videobtn_nonetworking, fillSpr, btn_collider,
            btn_tween, remainGo)
  Ref<Object> videobtn_normal, videobtn_loading, videobtn_nonetworking;  // its three looks
  OptionalRef<Sprite> fillSpr;  // the background, whose Button looks disabled while it can't be used
  Ref<TouchArea> btn_collider;
  OptionalRef<WidgetTween> btn_tween;  // makes the button pulse while there is a video
  OptionalRef<Object> remainGo;        // shown while the button can be used, such as the number of videos left

  void RefreshvideoBtn();    // looks for a video; if none is loaded, looks again after 5 seconds
  void Show(bool collider);  // as if there were a video; `collider`: it can be tapped
  void ShowSpecail();        // checks the network, but not whether there is a video
  void ClickClose();         // stops looking for a video; taps do nothing

  /// What a tap can show: Hasvideo, HasFullAD or None. If there is nothing to show, a message says so.
  RewardVideoState ClickCheckVideoState();
  /// Call this when the button is tapped. It passes the request on to AdRequests, if there is something to show.
  bool Watch(VideoRequest request);

  void Created() override;
  void Disabled() override { ClickClose(); }

 private:
  void UpdateAvailability();
  Routine RetryLater();
  Routine AwaitNetwork();
  void ShowState(RewardVideoState state, bool usable);
  void SetUsable(bool usable);
  RewardVideoState state_ = RewardVideoState::None;
  bool showsAvailability_ = false;  // the button shows whether there is a video
};

}  // namespace play
