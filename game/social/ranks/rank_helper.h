#pragma once

#include "engine/core/component.h"

namespace play {

class Label;

/// Shows the player's best score and multiplier on the menu's ranking button, and a gift while a reward of the honour
/// ranking is waiting.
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
