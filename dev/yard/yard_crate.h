#pragma once

#include "engine/core/component.h"

namespace play {

/// Falls to the ground, lies there for a while and is gone.
class YardCrate : public Component {
 public:
  COMPONENT(YardCrate, gravity, ground, secondsOnGround)
  float gravity = 2400;
  float ground = 230;
  float secondsOnGround = 2;

 private:
  void Step() override;
  float speed_ = 0;
  bool lies_ = false;
};

}  // namespace play
