/*
 * Scales the arrow in each step by how far ahead of the runner it is: full size from 24 units on,
 * half at 15, nothing from 6 down.
 */
#include "game/run/tutorial/swipe_hint.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/object.h"
#include "game/run/runner/character.h"
#include "game/run/tutorial/tutorial.h"

namespace play {

DEFINE(SwipeHint)

void SwipeHint::Step() {
  constexpr float gone = 6, full = 24;  // the runner's distance to the arrow
  const Character* runner = Character::Instance();
  if (!runner) return;
  const float ahead = object().position().z - runner->object().position().z;
  constexpr float secondsToGrow = 0.15f;
  scale_ = Tutorial::ShowsArrow() ? 0 : std::min(scale_ + clock.frameTime / secondsToGrow, 1.0f);
  // scale_ is the upper limit here, so an arrow that was hidden grows back within 0.15 seconds
  // instead of popping up.
  arrow->SetLocalScale(glm::vec3(std::clamp((ahead - gone) / (full - gone), 0.0f, scale_)));
}

}  // namespace play
