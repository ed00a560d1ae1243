#pragma once

#include "engine/core/component.h"

namespace play {

class Label;

/// The new best score on the celebration popup. The comparison with the rival who was passed comes with the rankings.
class NewHighScoreHandler : public Component {
 public:
  COMPONENT(NewHighScoreHandler, _Title, _highScoreLbl)
  Ref<Label> _Title, _highScoreLbl;

  void Enabled() override;
};

}  // namespace play
