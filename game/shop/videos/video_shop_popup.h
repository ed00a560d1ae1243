#pragma once

#include <vector>

#include "game/shop/videos/check_reward_video.h"
#include "game/shop/videos/video_present.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class Bar;
class Countdown;
class Label;
class PrizeCard;

/// One row of "VideoShopPopup".
class VideoShopSlot : public Component {
 public:
  COMPONENT(VideoShopSlot, present, prize, bar, progress, videoBtn, loading, noNetwork, completed)
  ACTIONS(VideoShopSlot, OnAdRewardClick)
  VideoPresent present;
  Ref<PrizeCard> prize;
  Ref<Bar> bar;
  Ref<Label> progress;
  Ref<Object> videoBtn, loading, noNetwork, completed;  // one of these is shown

  void Show(RewardVideoState state);
  void OnAdRewardClick();

 private:
  void Refresh();
  RewardVideoState state_ = RewardVideoState::None;
};

/// "VideoShopPopup" offers four presents a day, each for a few videos. At midnight it shows the next day's presents. If
/// the player has begun to watch videos for a present by then, it waits until that present is earned.
class VideoShopPopup : public UIBaseScreen {
 public:
  COMPONENT(VideoShopPopup, slots, countdown)
  std::vector<Ref<VideoShopSlot>> slots;
  Ref<Countdown> countdown;

  void Show() override;
  void OnGainFocus() override;
  void Step() override;

 private:
  void RefreshIfDue();
  void ShowSlots(RewardVideoState state);
  static RewardVideoState CurrentVideoState();
  Routine PollVideos();

  DateTime end_;  // the end of the day whose presents are shown
};

}  // namespace play
