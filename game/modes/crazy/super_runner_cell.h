#pragma once

#include <functional>

#include "engine/core/component.h"

namespace play {

class DailyChallengeCell;
class ScoringReward;

/// A step of a stage of Rush hour. It looks like a score tier, but can also show a single large prize.
class SuperRunnerCell : public Component {
 public:
  COMPONENT(SuperRunnerCell, cell, RewardBH)
  Ref<DailyChallengeCell> cell;
  Ref<ScoringReward> RewardBH;  // the large prize: the board, the runner, or the keys that their owners get

  void Refresh(int step, std::function<void()> onPaid);
};

}  // namespace play
