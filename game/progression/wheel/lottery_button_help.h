#pragma once

#include "engine/core/calls.h"
#include "engine/core/component.h"

namespace play {

class CheckRewardVideo;
class Label;
class PriceTag;

/// The buttons that pay for a spin of the prize wheel. In the menu a spin is free every four hours, else it costs a
/// video, twice a day, or coins. At a run's result there are two, each for a video.
class LotteryButtonHelp : public Component {
 public:
  COMPONENT(LotteryButtonHelp, OnButtonClick, free, watchVideo, freeVideoLabel, usePay, nextFreeTimeGo, timeLbl, amount,
            payBelowVideo)
  ACTIONS(LotteryButtonHelp, SpinFree, SpinForVideo, SpinForCoins)
  Calls OnButtonClick;  // a spin is paid for
  Ref<Object> free;
  Ref<CheckRewardVideo> watchVideo;
  Ref<Label> freeVideoLabel;
  Ref<PriceTag> usePay;
  Ref<Object> nextFreeTimeGo;
  Ref<Label> timeLbl;
  int amount = 800;           // coins for a spin
  float payBelowVideo = 136;  // while both are offered

  static constexpr int spinsAtResult = 2;

  void Reload(bool atResult);  // offers what is possible now

  void SpinFree();
  void SpinForVideo();
  void SpinForCoins();

  void Step() override;

 private:
  void Offer(bool forFree, bool forVideo, bool forCoins);
  void Spin();
  bool atResult_ = false;
};

}  // namespace play
