#pragma once

#include <glm/vec3.hpp>
#include <vector>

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
  COMPONENT(PickupParticles, CoinEFX, slendro, compressCurve, powerupEffect, coinPs, powerupPs)
  OptionalRef<Object> CoinEFX;  // holds the sparkle of coins
  /// The steps on which coins climb along an arc, in half tones; 12 is the coin's own note.
  std::vector<int> slendro{12, 13, 14, 15, 16, 17, 18, 19, 20, 21, 22, 23, 24, 25, 26, 27, 28};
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
  std::size_t coinStairway_ = 0;  // the step of `slendro`
  int flyCount_ = 0;              // coins in this flight
};

}  // namespace play
