#pragma once

#include "engine/core/component.h"

namespace play {

class Bar;
class Label;

/// Who is to be passed next, below the result of a run. Until the ranking comes from a server, that is the player
/// himself.
class GameoverHornorRank : public Component {
 public:
  COMPONENT(GameoverHornorRank, scoreLbl, progress)
  Ref<Label> scoreLbl;  // the one to reach
  Ref<Bar> progress;    // the run's share of it

  void Show();
  void onClickHornorTipClose() {}  // the tip about the ranking
};

}  // namespace play
