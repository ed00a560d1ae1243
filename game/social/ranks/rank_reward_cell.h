#pragma once

#include "game/ui/widgets/lists/rank_cell.h"

namespace play {

class Label;

/// A band of ranks in the week's list of the world. The reward is only displayed: the server sends it by mail.
struct WeeklyBand {
  int min = 0, max = 0;  // the first and the last rank
  int coinReward = 0, keyReward = 0;
  RECORD(WeeklyBand, min, max, coinReward, keyReward)
};

/// The title of a WeeklyBand in the list.
class RankRewardCell : public RankCell {
 public:
  COMPONENT(RankRewardCell, rankID, coinAmount, keyAmount, keySpr)
  Ref<Label> rankID, coinAmount, keyAmount;
  Ref<Object> keySpr;  // the parent of keyAmount

  void RefreshUI(const std::any& row) override;  // a WeeklyBand
};

}  // namespace play
