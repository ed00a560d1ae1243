/*
 * Each LateStep takes height and z from the target plus the offsets, and Disabled puts back the
 * position that Created saved.
 */
#include "game/run/runner/follow_z.h"

#include "engine/core/fields.h"

namespace play {

DEFINE(FollowZ)

void FollowZ::Created() {
  object().SetRotation({1, 0, 0, 0});
  initialPosition_ = object().position();
  SetEnabled(false);
}

void FollowZ::LateStep() {
  const glm::vec3 to = target->position();
  object().SetPosition({object().position().x, to.y + YOffset, to.z + zOffset});
}

void FollowZ::Disabled() { object().SetPosition(initialPosition_); }

}  // namespace play
