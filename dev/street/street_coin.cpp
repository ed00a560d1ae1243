/*
 * Spins until something of the runner touches it: his own object takes it at once, a collider
 * below him starts a flight that ends in Take. Enabling undoes all this, so a coin can be used
 * again.
 */
#include "dev/street/street_coin.h"

#include "dev/street/street_runner.h"
#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/physics/collider.h"
#include "engine/sound/sound_source.h"

namespace play {

DEFINE(StreetCoin)

void StreetCoin::Enabled() {
  runner_ = nullptr;
  shape->SetActive(true);
  Get<Collider>()->SetEnabled(true);
}

void StreetCoin::Step() {
  if (!shape->active()) return;
  shape->SetLocalAngles({0, static_cast<float>(std::fmod(clock.gameTime * 180 + object().position().z * 2, 360.0)), 0});
  if (!runner_) return;
  flown_ += clock.frameTime / flightSeconds;
  // The hand is looked up each frame because he runs on. The square makes the flight start slowly:
  // after half the time a quarter of the way is done.
  object().SetPosition(Lerp(from_, runner_->hand().position(), flown_ * flown_));
  if (flown_ >= 1) Take();
}

void StreetCoin::ContactBegan(Collider& other) {
  StreetRunner* runner = other.GetAbove<StreetRunner>();
  // Once it flies, further contacts change nothing, not even one with his body.
  if (!runner || runner_) return;
  if (&runner->object() == &other.object()) return Take();
  runner_ = runner;
  from_ = object().position();
  flown_ = 0;
}

/// Its sound still needs it.
void StreetCoin::Take() {
  runner_ = nullptr;
  shape->SetActive(false);
  Get<Collider>()->SetEnabled(false);
  Get<SoundSource>()->Play();
}

}  // namespace play
