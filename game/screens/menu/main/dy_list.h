#pragma once

#include <vector>

#include "engine/core/component.h"
#include "game/screens/menu/main/i_child.h"

namespace play {

/// A column of buttons that closes up where one is missing.
class DyList : public Component {
 public:
  COMPONENT(DyList, goes, localPoses)
  std::vector<OptionalRef<IChild>> goes;  // from the top down
  std::vector<float> localPoses;          // the height that each takes

  void Step() override;
};

}  // namespace play
