#pragma once

#include "engine/core/action_list.h"
#include "engine/core/component.h"

namespace play {

class CheckRewardVideo;
class Label;
class PriceTag;

/// The buttons that pay for a spin of the prize wheel. In the menu, one spin every four hours is free. Any other costs
/// coins or, twice a day, a video. At a run's result there are two spins, and each costs a video.
class LotteryButtonHelp : public Component {
 public:
  COMPONENT(LotteryButtonHelp, OnButtonClick, free, watchVideo, freeVideoLabel, usePay, nextFreeTimeGo, timeLbl, amount,
            payBelowVideo)
  ACTIONS(LotteryButtonHelp, SpinFree, SpinForVideo, SpinForCoins)
  ActionList OnButtonClick;  // called when a spin has been paid for
  Ref<Object> free;
  Ref<CheckRewardVideo> watchVideo;
  Ref<Label> freeVideoLabel;
  Ref<PriceTag> usePay;
  Ref<Object> nextFreeTimeGo;
  Ref<Label> timeLbl;
  int amount = 800;           // the price of a spin, in coins
  float payBelowVideo = 136;  // how far the coin button is below the video button, if both are shown

  static constexpr int spinsAtResult = 2;

  void Reload(bool atResult);  // shows the buttons that can be used now

  void SpinFree();
  void SpinForVideo();
  void SpinForCoins();

  void Step() override;

 private:
  void ShowButtons(bool forFree, bool forVideo, bool forCoins);
  void BeginSpin();
  bool atResult_ = false;
};

}  // namespace play
