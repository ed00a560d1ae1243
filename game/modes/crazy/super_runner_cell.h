#pragma once

#include <functional>

#include "engine/core/component.h"

namespace play {

class DailyChallengeCell;
class ScoringReward;

/// A step of the crazy runner's stage: the cell of a score tier, with room for one great prize.
class SuperRunnerCell : public Component {
 public:
  COMPONENT(SuperRunnerCell, cell, RewardBH)
  Ref<DailyChallengeCell> cell;
  Ref<ScoringReward> RewardBH;  // in place of the rewards: the board, the runner, or the keys for who has them

  void Refresh(int step, std::function<void()> paid);
};

}  // namespace play
