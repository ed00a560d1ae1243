#pragma once

#include "engine/core/component.h"

namespace play {

/// Keeps one object beside another: the same x.
class SyncPositionHelper : public Component {
 public:
  COMPONENT(SyncPositionHelper, fromObject, toObject)
  OptionalRef<Object> fromObject, toObject;

  void Started() override;
  void LateStep() override;
};

}  // namespace play
