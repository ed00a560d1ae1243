#pragma once

#include "game/track/laying/track_object.h"

namespace play {

/// A single coin at a fixed position.
class CoinPlaceholder : public BaseO {
 public:
  COMPONENT(CoinPlaceholder)
  void Started() override;
  void OnActivate() override;
  void OnDeactivate() override;

 private:
  Ref<TrackObject> coin_;
};

}  // namespace play
