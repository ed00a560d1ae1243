#pragma once

#include <glm/vec3.hpp>

#include "engine/core/component.h"
#include "engine/motion/key_curve.h"

namespace play {

class IPickup;
class Particles;

/// What is heard and seen on the runner when he collects something.
class PickupParticles : public Component {
 public:
  struct EffectDetails {
    RECORD(EffectDetails, target, duration, scaleCurve)
    OptionalRef<Object> target;
    float duration = 0.05f;  // seconds
    KeyCurve scaleCurve{{0, 1}};
  };
  COMPONENT(PickupParticles, CoinEFX, compressCurve, powerupEffect, coinPs, powerupPs)
  OptionalRef<Object> CoinEFX;               // holds the sparkle of coins
  KeyCurve compressCurve;                    // the pitch along a flight, in octaves
  EffectDetails powerupEffect;               // a flash
  OptionalRef<Particles> coinPs, powerupPs;  // stars

  void PickedupCoin(const IPickup& coin);  // on an arc each one sounds higher than the one before
  void PickedupPowerUp();
  void PickedupDefaultPowerUp();                // the same without its sound
  void MoveCoinEffect(const glm::vec3& place);  // the sparkle of coins, to where a magnet takes them
  void RestCoinEffect();                        // and back

  void Started() override;

 private:
  float PitchAt(float height);
  void OnFlypackStop() { flyCount_ = 0; }
  Routine Flash();
  int coinStairway_ = 0;  // how far it has climbed
  int flyCount_ = 0;      // coins in this flight
};

}  // namespace play
