#pragma once

#include <vector>

#include "engine/core/component.h"

namespace play {

class Badge;
class Label;
class ScoringReward;

/// The crazy runner in the events hub: its score, its step and the next rewards. It also opens the next stage on its
/// day.
class CrazyRunnerCard : public Component {
 public:
  COMPONENT(CrazyRunnerCard, lockGo, endGo, inplayobj, ing, complete, score, sublevel, slot, vv, tip)
  ACTIONS(CrazyRunnerCard, View, Enter)
  Ref<Object> lockGo, endGo, inplayobj;  // one is shown: the level is too low, the season is over, or the buttons
  Ref<Object> ing, complete;             // one of them too, unless it is locked
  Ref<Label> score, sublevel;
  std::vector<Ref<ScoringReward>> slot;
  Ref<Label> vv;  // on the button that leads to the steps
  Ref<Badge> tip;

  void Fresh();
  void View();
  void Enter();

 private:
  void FreshCR();
};

}  // namespace play
