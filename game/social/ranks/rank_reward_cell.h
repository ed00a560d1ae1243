#pragma once

#include "game/ui/widgets/lists/rank_cell.h"

namespace play {

class Label;

/// A band of places in the week's list of the world. Its reward is only shown.
struct WeeklyBand {
  int min = 0, max = 0;  // its first and last place
  int coinReward = 0, keyReward = 0;
  RECORD(WeeklyBand, min, max, coinReward, keyReward)
};

/// The title of such a band.
class RankRewardCell : public RankCell {
 public:
  COMPONENT(RankRewardCell, rankID, coinAmount, keyAmount, keySpr)
  Ref<Label> rankID, coinAmount, keyAmount;
  Ref<Object> keySpr;  // with keyAmount below it

  void RefreshUI(const std::any& row) override;  // a WeeklyBand
};

}  // namespace play
