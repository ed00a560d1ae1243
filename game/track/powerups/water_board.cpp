/*
 * Moves a float along with the runner from the first touch to an end point. Created cuts the
 * trigger to the part that counts, and OnActivate puts the float back for another use. BeTouched
 * enables the component, which lets LateStep run until the end is reached.
 */
#include "game/track/powerups/water_board.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/global.h"
#include "engine/core/object.h"
#include "engine/physics/box_collider.h"
#include "game/run/runner/character.h"

namespace play {

DEFINE(WaterBoard)

namespace {

Global<Event<int>> getOn, getOff;

}  // namespace

Event<int>& WaterBoard::GetOnWaterBoard() { return *getOn; }
Event<int>& WaterBoard::GetOffWaterBoard() { return *getOff; }

void WaterBoard::Created() {
  initialPosition_ = target->localPosition();
  distance = std::max(distance, 0.0f);
  BoxCollider& trigger = *Get<BoxCollider>();
  const glm::vec3 size = trigger.size(), center = trigger.center();
  // Cuts the near part off and leaves the far end in place. A size of 40 and a distance of 10 turn
  // -20 to 20 into -10 to 20.
  object().SetLocalPosition({0, 0, distance - size.z / 2});
  trigger.SetSize({size.x, size.y, size.z - distance});
  trigger.SetCenter({center.x, center.y, (size.z - distance) / 2});
  BaseO::Created();
  SetEnabled(false);
}

void WaterBoard::OnActivate() {
  touched_ = false;
  target->SetLocalPosition(initialPosition_);
  // Needs the float back in its first position, because MoveZ counts from there.
  endZ_ = end ? end->position().z : target->position().z + MoveZ;
}

bool WaterBoard::BeTouched() {
  // Later touches only tell whether the float is still moving.
  if (std::exchange(touched_, true)) return enabled();
  // Keeping this gap stops the float from jumping to the runner.
  offset_ = target->position().z - Character::Instance()->z;
  GetOnWaterBoard()(Lane());
  SetEnabled(true);
  return true;
}

void WaterBoard::LateStep() {
  const glm::vec3 position = target->position();
  const float z = Character::Instance()->z + offset_;
  target->SetPosition({position.x, position.y, z});
  if (z < endZ_) return;
  SetEnabled(false);
  GetOffWaterBoard()(Lane());
}

bool WaterBoard::Leave() {
  GetOffWaterBoard()(Lane());
  return true;
}

int WaterBoard::Lane() const {
  const float x = target->position().x;
  // At x = -20, 0 and 20 this gives 0, 1 and 2. Exactly 10 still counts as the middle.
  return x < -10 ? 0 : x > 10 ? 2 : 1;
}

}  // namespace play
