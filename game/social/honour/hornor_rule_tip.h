#pragma once

#include <vector>

#include "engine/core/component.h"

namespace play {

class Label;

/// The rules on "HornorRankPopup": how many points each medal takes.
class HornorRuleTip : public Component {
 public:
  COMPONENT(HornorRuleTip, scores)
  std::vector<Ref<Label>> scores;  // the points for each level, from level 2 on

  void Show();  // does nothing until the server has sent the bands
};

}  // namespace play
