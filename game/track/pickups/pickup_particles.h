#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/core/component.h"
#include "engine/motion/key_curve.h"

namespace play {

class IPickup;
class Particles;

/// The sounds and effects when the runner collects something.
class PickupParticles : public Component {
 public:
  struct EffectDetails {
    RECORD(EffectDetails, target, duration, scaleCurve)
    OptionalRef<Object> target;
    float duration = 0.05f;  // seconds
    KeyCurve scaleCurve{{0, 1}};
  };
  COMPONENT(PickupParticles, CoinEFX, slendro, compressCurve, powerupEffect, coinPs, powerupPs)
  OptionalRef<Object> CoinEFX;  // the parent of the coins' sparkle
  /// The notes of the coins along an arc, in semitones. 12 plays the sound at its own pitch.
  std::vector<int> slendro{12, 13, 14, 15, 16, 17, 18, 19, 20, 21, 22, 23, 24, 25, 26, 27, 28};
  KeyCurve compressCurve;                    // the pitch of the coins along a flight, in octaves
  EffectDetails powerupEffect;               // a flash on the runner
  OptionalRef<Particles> coinPs, powerupPs;  // the stars of coins and of power-ups

  void PickedupCoin(const IPickup& coin);  // on an arc, each coin sounds higher than the last
  void PickedupPowerUp();
  void PickedupDefaultPowerUp();                   // like PickedupPowerUp, but without the sound
  void MoveCoinEffect(const glm::vec3& position);  // moves the coins' sparkle to the magnet
  void RestCoinEffect();                           // moves the sparkle back to the runner

  void Started() override;

 private:
  float PitchAt(float height);
  void OnFlypackStop() { flyCount_ = 0; }
  Routine Flash();
  std::size_t noteIndex_ = 0;  // the last note's index in `slendro`
  int flyCount_ = 0;           // coins collected in this flight
};

}  // namespace play
