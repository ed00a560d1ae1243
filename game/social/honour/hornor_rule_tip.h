#pragma once

#include <vector>

#include "engine/core/component.h"

namespace play {

class Label;
class ScaleTween;

/// The rules on "HornorRankPopup": the score from which each medal is given.
class HornorRuleTip : public Component {
 public:
  COMPONENT(HornorRuleTip, tween, scores)
  ACTIONS(HornorRuleTip, Close)
  Ref<ScaleTween> tween;
  std::vector<Ref<Label>> scores;  // of the levels from 2 on

  void Show();  // not before the server has told these bands
  void Close();
};

}  // namespace play
