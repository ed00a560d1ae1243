/*
 * Moves the child by distance instead of time: at speed 0.5 and distance 60 it is 30 ahead, and at
 * distance 0 it has arrived. Active obstacles are kept in one shared list, which ActivateAutoPilot
 * goes through to freeze those near the runner.
 */
#include "game/track/obstacles/moving_o.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/physics/box_collider.h"
#include "game/run/runner/character.h"

namespace play {

DEFINE(MovingO)

namespace {

Global<std::vector<Ref<MovingO>>> activeMovings;
constexpr float outOfSight = -200;

}  // namespace

void MovingO::Created() {
  if (!object().children().empty()) child_ = object().children().front();
  else LogError("No train child", this);
  collider_ = Get<BoxCollider>();
  SetEnabled(false);
  BaseO::Created();
}

float MovingO::DistanceToRunner() const {
  const Character* runner = Character::Instance();
  // Negative once the runner is past the obstacle.
  return object().position().z - (runner ? runner->object().position().z : 0);
}

void MovingO::MoveChild(float ahead) {
  if (child_) child_->SetLocalPosition({0, 0, ahead});
}

void MovingO::OnActivate() {
  SetEnabled(true);
  // The check keeps an obstacle that is activated twice in a row from being listed twice.
  if (std::ranges::find(*activeMovings, this) == activeMovings->end()) activeMovings->emplace_back(this);
  autoPilot_ = false;
  MoveChild(Distance() * speed);
}

void MovingO::OnDeactivate() {
  // Also drops entries whose obstacle no longer exists.
  std::erase_if(*activeMovings, [&](const Ref<MovingO>& each) { return !each || each == this; });
  SetEnabled(false);
  if (child_) child_->SetLocalPosition({0, outOfSight, 0});
}

void MovingO::Step() {
  if (!autoPilot_) MoveChild(Distance() * Speed());
}

void MovingO::ActivateAutoPilot() {
  constexpr float reach = 200;
  const float limit = Character::Instance()->object().position().z + reach;
  // Obstacles behind the runner count as well, since there is no lower limit. The flag holds until
  // the next OnActivate.
  for (const Ref<MovingO>& each : *activeMovings)
    if (each && each->collider_ && each->collider_->Bounds().low().z < limit) each->autoPilot_ = true;
}

}  // namespace play
