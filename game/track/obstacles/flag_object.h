#pragma once

#include "engine/core/component.h"

namespace play {

/// Marks an obstacle that can be cleared out of the runner's way.
class FlagObject : public Component {
 public:
  COMPONENT(FlagObject)
};

}  // namespace play
