#pragma once

#include "engine/core/component.h"
#include "engine/core/routine.h"

namespace play {

class Label;
class Portrait;
class PositionTween;
struct TopRun;

/// The new best score on the celebration popup. If the run has passed a rival, the two change places below it.
class NewHighScoreHandler : public Component {
 public:
  COMPONENT(NewHighScoreHandler, _Title, _highScoreLbl, scorePlace, scoreRise, TopRank, _myNameLbl, _myScoreLbl,
            _myHead, _otherNameLbl, _otherScoreLbl, _otherHead, upAnim)
  Ref<Label> _Title, _highScoreLbl;
  Ref<Object> scorePlace;  // rises above the runner to make room for TopRank, by so much:
  float scoreRise = 0;
  Ref<Object> TopRank;  // the two rows
  Ref<Label> _myNameLbl, _myScoreLbl;
  Ref<Portrait> _myHead;
  Ref<Label> _otherNameLbl, _otherScoreLbl;
  Ref<Portrait> _otherHead;
  std::vector<Ref<PositionTween>> upAnim;  // one for each row

  void Enabled() override;

 private:
  Routine SetUI();
  void RefreshUI(const TopRun& beaten);
};

}  // namespace play
