#pragma once

#include "engine/core/component.h"

namespace play {

class Label;

/// On the menu's button of the rankings: the player's best score, his multiplier, and a gift while last season's
/// reward waits.
class RankHelper : public Component {
 public:
  COMPONENT(RankHelper, scoreLbl, scoreMultiplier, RankTip)
  Ref<Label> scoreLbl, scoreMultiplier;
  Ref<Object> RankTip;

  void RefreshScoreUI();
  void RefreshScoreMultiplier();

  void Enabled() override;
  void Disabled() override;
};

}  // namespace play
