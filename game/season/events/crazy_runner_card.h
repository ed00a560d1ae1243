#pragma once

#include <vector>

#include "engine/core/component.h"

namespace play {

class Badge;
class Label;
class ScoringReward;
class Sprite;

/// The crazy runner in the events hub: its score, its step and the next rewards. It also opens the next stage on its
/// day.
class CrazyRunnerCard : public Component {
 public:
  COMPONENT(CrazyRunnerCard, lockGo, endGo, inplayobj, entry, ing, complete, score, sublevel, slot, vv, tip)
  ACTIONS(CrazyRunnerCard, View, Enter)
  // One is shown: the level is too low, no season runs, or the buttons, also while rewards of an old season wait
  Ref<Object> lockGo, endGo, inplayobj;
  Ref<Object> ing, complete;  // the next rewards, or a postmark when all are claimed or lost
  Ref<Label> score, sublevel;
  std::vector<Ref<ScoringReward>> slot;
  Ref<Label> vv;  // on the button that leads to the steps
  Ref<Badge> tip;
  Ref<Sprite> entry;  // to a run; looks closed while none counts

  void Fresh();
  void View();
  void Enter();

 private:
  void FreshCR();
};

}  // namespace play
