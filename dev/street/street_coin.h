#pragma once

#include "engine/core/component.h"

namespace play {

class StreetRunner;

/// Turns in its place until the runner takes it, or his magnet pulls it to his hand.
class StreetCoin : public Component {
 public:
  COMPONENT(StreetCoin, shape, flightSeconds)
  Ref<Object> shape;  // what is seen of it
  float flightSeconds = 0.25f;

 private:
  void Enabled() override;
  void Step() override;
  void ContactBegan(Collider& other) override;
  void Take();

  Ref<StreetRunner> runner_;  // to whose hand it flies
  glm::vec3 from_{0};
  float flown_ = 0;  // 1 in the hand
};

}  // namespace play
