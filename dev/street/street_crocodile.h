#pragma once

#include "engine/core/component.h"

namespace play {

class ClipPlayer;
class StreetRunner;

/// Comes towards the runner and snaps at him with its neck, while its legs run on.
class StreetCrocodile : public Component {
 public:
  COMPONENT(StreetCrocodile, speed, sight, reach)
  float speed = 30;   // units a second
  float sight = 380;  // from where it sees him
  float reach = 105;  // from where it snaps: he comes fast

 private:
  void Created() override;
  void Enabled() override;
  void Step() override;
  Ref<StreetRunner> runner_;
  bool snapped_ = false;
};

}  // namespace play
