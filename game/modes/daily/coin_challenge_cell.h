#pragma once

#include <vector>

#include "engine/core/component.h"

namespace play {

class Bar;
class Label;
class TierButton;
class TierTip;

/// One of the day's coin boxes: modes/CoinBox. A touch claims it, or tells what it needs and holds.
class CoinChallengeReward : public Component {
 public:
  COMPONENT(CoinChallengeReward, Reward_No, Normal_bg, Complate_bg, Get_bg, CoinNum, claim)
  int Reward_No = 0;
  Ref<Object> Normal_bg, Complate_bg, Get_bg;  // one is shown: locked, ready, taken
  Ref<Label> CoinNum;
  Ref<TierButton> claim;

  void Fresh(TierTip& tip);

 private:
  void Touch(TierTip& tip) const;
};

/// A page of boxes along one bar: modes/CoinPage.
class CoinChallengeCell : public Component {
 public:
  COMPONENT(CoinChallengeCell, slider, coinChallengeRewards)
  Ref<Bar> slider;  // from the box before the page's first to its last
  std::vector<Ref<CoinChallengeReward>> coinChallengeRewards;

  void freshRewardState(TierTip& tip);  // the boxes, and the bar as it was last seen
  void freshCell();                     // the bar moves on to the day's coins
  int lastBox() const { return coinChallengeRewards.back()->Reward_No; }

 private:
  float ShareOf(int coins) const;
  Routine Upslider(int coins);
};

}  // namespace play
