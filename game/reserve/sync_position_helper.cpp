/*
 * Copies the x of one object to another in each late step, and keeps the target's own y and z.
 */
#include "game/reserve/sync_position_helper.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"

namespace play {

DEFINE(SyncPositionHelper)

void SyncPositionHelper::Started() {
  if (fromObject && toObject) return;
  LogError("SyncPositionHelper: Both from and to must be set. Disabling self", this);
  // LateStep uses both references without testing them, so it must not run when one is missing.
  SetEnabled(false);
}

void SyncPositionHelper::LateStep() {
  const glm::vec3 position = toObject->position();
  toObject->SetPosition({fromObject->position().x, position.y, position.z});
}

}  // namespace play
