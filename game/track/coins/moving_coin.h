#pragma once

#include <glm/vec3.hpp>

#include "engine/core/component.h"

namespace play {

/// For a coin that an animation moves: puts the coin back at its start whenever its piece of track is laid.
class MovingCoin : public Component {
 public:
  COMPONENT(MovingCoin)
  void Created() override;

 private:
  void OnActivate();
  void OnDeactivate() { SetEnabled(false); }
  glm::vec3 initialPosition_{0};
  Ref<Object> coin_;
};

}  // namespace play
