#pragma once

#include <vector>

#include "engine/core/component.h"

namespace play {

class Badge;
class Label;
class ScoringReward;
class Sprite;

/// Rush hour in the events hub: the score, the step and the next rewards. The card also opens the next stage on its
/// day.
class CrazyRunnerCard : public Component {
 public:
  COMPONENT(CrazyRunnerCard, lockGo, endGo, inplayobj, entry, ing, complete, score, sublevel, slot, vv, tip)
  ACTIONS(CrazyRunnerCard, View, Enter)
  // One of these is shown: the player's level is too low; no season is running; or the buttons, which stay as long as
  // rewards of an ended season wait.
  Ref<Object> lockGo, endGo, inplayobj;
  Ref<Object> ing, complete;   // the next rewards; or a postmark, if all are claimed or the season is over
  Ref<Label> score, sublevel;  // `sublevel`: the next step to claim, such as "3/6"
  std::vector<Ref<ScoringReward>> slot;
  Ref<Label> vv;  // the text of the button that opens the list of steps
  Ref<Badge> tip;
  Ref<Sprite> entry;  // the button to a run; looks locked while no run counts

  void Fresh();
  void View();
  void Enter();

 private:
  void RefreshStep();
};

}  // namespace play
