#pragma once

#include "engine/core/component.h"
#include "engine/core/routine.h"

namespace play {

class Label;
class Portrait;
class PositionTween;
struct TopRun;

/// Shows a new best score on the celebration popup. If the run has passed a rival, the player's row and the rival's row
/// change places below the score.
class NewHighScoreHandler : public Component {
 public:
  COMPONENT(NewHighScoreHandler, _Title, _highScoreLbl, scorePlace, scoreRise, TopRank, _myNameLbl, _myScoreLbl,
            _myHead, _otherNameLbl, _otherScoreLbl, _otherHead, upAnim)
  Ref<Label> _Title, _highScoreLbl;
  Ref<Object> scorePlace;  // moves up by `scoreRise` to make room for TopRank
  float scoreRise = 0;
  Ref<Object> TopRank;  // the rows of the player and the rival
  Ref<Label> _myNameLbl, _myScoreLbl;
  Ref<Portrait> _myHead;
  Ref<Label> _otherNameLbl, _otherScoreLbl;
  Ref<Portrait> _otherHead;
  std::vector<Ref<PositionTween>> upAnim;  // moves the rows, one tween for each

  void Enabled() override;

 private:
  Routine SetUI();
  void RefreshUI(const TopRun& beaten);
};

}  // namespace play
