#pragma once

#include <vector>

#include "engine/core/component.h"

namespace play {

class Bar;
class Label;
class TierButton;
class TierTip;

/// One of the day's coin boxes (template modes/CoinBox). A tap claims it, or shows how many coins it needs and what is
/// in it.
class CoinChallengeReward : public Component {
 public:
  COMPONENT(CoinChallengeReward, Reward_No, Normal_bg, Complate_bg, Get_bg, CoinNum, claim)
  int Reward_No = 0;                           // the box's index among all of the day's boxes
  Ref<Object> Normal_bg, Complate_bg, Get_bg;  // one of these is shown: locked, ready, taken
  Ref<Label> CoinNum;
  Ref<TierButton> claim;

  void Fresh(TierTip& tip);

 private:
  void UpdateTip(TierTip& tip) const;
};

/// A page of coin boxes along one bar (template modes/CoinPage).
class CoinChallengeCell : public Component {
 public:
  COMPONENT(CoinChallengeCell, slider, coinChallengeRewards)
  Ref<Bar> slider;  // begins at the last box of the page before, and ends at this page's last box
  std::vector<Ref<CoinChallengeReward>> coinChallengeRewards;

  void freshRewardState(TierTip& tip);  // shows the boxes, and the bar as the player last saw it
  void freshCell();                     // moves the bar on to the day's coins
  int lastBox() const { return coinChallengeRewards.back()->Reward_No; }

 private:
  float ProgressAt(int coins) const;
  Routine Upslider(int coins);
};

}  // namespace play
