#pragma once

#include "engine/core/component.h"

namespace play {

/// Gives `toObject` the same x as `fromObject`, in every frame.
class SyncPositionHelper : public Component {
 public:
  COMPONENT(SyncPositionHelper, fromObject, toObject)
  OptionalRef<Object> fromObject, toObject;

  void Started() override;
  void LateStep() override;
};

}  // namespace play
