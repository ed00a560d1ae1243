#pragma once

#include "game/run/states/launch_jump.h"

namespace play {

/// The jump out of the mine car where the rails are broken. The launch pad sets its speed and its landing point, and
/// the player can't steer it.
class MineBoundJump : public LaunchJump {
 public:
  COMPONENT(MineBoundJump)
  static MineBoundJump* Instance();
  Routine Begin() override;

  /// `isOutCtl` has no effect, because the player can never steer this jump.
  void SetBoundJumpData(float jumpHeight, float jumpDistance, float totalDistance, const glm::vec3& position,
                        bool isOutCtl, float curSpeed, Object* endPos);
  Event<> OnMineBoundStart, OnMineBoundStop;

 private:
  float speed_ = 110;
  Ref<Object> end_;
};

}  // namespace play
