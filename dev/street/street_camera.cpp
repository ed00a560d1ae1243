/*
 * Damps its way to the side and its height separately but takes his place along the street
 * unchanged, so it doesn't trail behind him at speed.
 */
#include "dev/street/street_camera.h"

#include "dev/street/street_runner.h"
#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"

namespace play {

DEFINE(StreetCamera)

void StreetCamera::LateStep() {
  const glm::vec3 followed = runner->object().position();
  x_ = SmoothDamp(x_, followed.x * sideways, xSpeed_, 0.06f, clock.frameTime);
  // The lower of the two heights: a jump leaves the camera down, while a drop below the last
  // ground still lowers it.
  y_ = SmoothDamp(y_, std::min(runner->ground(), followed.y), ySpeed_, 0.15f, clock.frameTime);
  object().SetPosition(glm::vec3(x_, y_, followed.z) + place);
  object().SetRotation(LookRotation(aim - place));
}

}  // namespace play
