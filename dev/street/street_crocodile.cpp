/*
 * Runs at the runner once he is within sight and snaps once for each time it is enabled; the snap
 * lies on a higher layer and moves just the neck, so the run goes on below it.
 */
#include "dev/street/street_crocodile.h"

#include "dev/street/street_runner.h"
#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/motion/clip_player.h"

namespace play {

DEFINE(StreetCrocodile)

void StreetCrocodile::Created() {
  ClipPlayer& player = *Get<ClipPlayer>();
  player.State("run")->wrap = Wrap::Loop;
  ClipState& snap = *player.State("snap");
  snap.layer = 1;
  snap.Mix(*object().Below("neck"));
}

void StreetCrocodile::Enabled() {
  snapped_ = false;
  Get<ClipPlayer>()->Play("run");
}

void StreetCrocodile::Step() {
  if (!runner_) runner_ = FindOne<StreetRunner>();
  const glm::vec3 place = object().position();
  const float distance = place.z - runner_->object().position().z;
  if (distance < sight) object().SetPosition(place - glm::vec3(0, 0, speed * clock.frameTime));
  // The distance has to be tested first: the exchange marks the snap as used, and && reaches it
  // only when he is close enough.
  if (distance < reach && !std::exchange(snapped_, true)) Get<ClipPlayer>()->CrossFade("snap", 0.1f);
}

}  // namespace play
