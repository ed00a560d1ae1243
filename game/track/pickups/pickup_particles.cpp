/*
 * Plays the sounds and effects of collecting. A coin's pitch depends on its height and on the
 * coins before it: noteIndex_ climbs along an arc and flyCount_ along a flight, so coins have to
 * be reported in the order in which they are collected. Power-ups play particles and start Flash,
 * which runs over several frames.
 */
#include "game/track/pickups/pickup_particles.h"

#include <algorithm>
#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/object.h"
#include "engine/core/random.h"
#include "engine/draw/particles.h"
#include "game/presentation/audio/audio_player.h"
#include "game/presentation/effects/shaders.h"
#include "game/run/runner/character.h"
#include "game/run/states/flypack.h"
#include "game/track/pickups/i_pickup.h"

namespace play {

DEFINE(PickupParticles)

void PickupParticles::Started() {
  if (Flypack* flight = Flypack::Instance()) flight->OnStop.Add(this, &PickupParticles::OnFlypackStop);
  // Copying a material and setting its first value allocate memory. So do both now, not at the first pickup.
  Renderer* flash = powerupEffect.target ? powerupEffect.target->Get<Renderer>() : nullptr;
  if (flash && !flash->materials.empty())
    flash->OwnMaterials().front()->SetColor(Shaders::Instance().MainColor, glm::vec4(1));
}

void PickupParticles::MoveCoinEffect(const glm::vec3& position) {
  // Moves the parent so that the particles themselves land on the position: for y 10 and a local
  // offset of 2, the parent goes to 8.
  if (CoinEFX && coinPs) CoinEFX->SetPosition(position - coinPs->object().localPosition());
}
void PickupParticles::RestCoinEffect() {
  if (CoinEFX) CoinEFX->SetLocalPosition({0, 0, 1.2f});
}

// ---- coins

void PickupParticles::PickedupCoin(const IPickup& coin) {
  const glm::vec3 position = coin.object().position();
  AudioPlayer::Instance().PlaySound("vesko_Hr_coin", PitchAt(position.y - Character::Instance()->streetY()), position);
  if (coinPs) coinPs->Play();
}

float PickupParticles::PitchAt(float height) {
  constexpr float inFlight = 80;
  if (height > inFlight) {
    noteIndex_ = 0;
    // The first coin of a flight reads the curve at 0, the 25th at 0.5. A curve value of 1 doubles
    // the pitch.
    return std::exp2(compressCurve(static_cast<float>(flyCount_++) / 48));
  }
  flyCount_ = 0;
  // The heights at which coins lie flat, besides the ground: on platforms and roofs.
  struct Level {
    float height, tolerance;
  };
  constexpr Level levels[] = {{8.8f, 0.005f}, {10, 0.05f}, {29, 0.05f}, {35, 0.05f}};
  const bool liesFlat =
      height < 0.1f ||
      std::ranges::any_of(
          levels, [&](const Level& level) { return std::abs(height - level.height) < level.tolerance; });
  // A flat coin restarts the scale, and after the last note the index stays there. With the
  // default notes, a flat coin plays at pitch 1, the next one on an arc at about 1.06, and the
  // 16th and later ones at about 2.52. The list needs at least one note, since at() throws on an
  // empty one.
  noteIndex_ = liesFlat ? 0 : std::min(noteIndex_ + 1, slendro.size() - 1);
  return 0.5f * std::exp2(static_cast<float>(slendro.at(noteIndex_)) / 12);
}

// ---- everything else

void PickupParticles::PickedupPowerUp() {
  AudioPlayer::Instance().PlaySound("vesko_Hr_powerUp", true);
  PickedupDefaultPowerUp();
}

void PickupParticles::PickedupDefaultPowerUp() {
  if (powerupPs) powerupPs->Play();
  if (powerupEffect.target) Start(Flash());
}

Routine PickupParticles::Flash() {
  Object& flash = *powerupEffect.target;
  flash.SetLocalRotation(flash.localRotation() * Euler({0, 0, random.From(0.0f).UpTo(360)}));
  Renderer* renderer = flash.Get<Renderer>();
  if (!renderer || renderer->materials.empty()) co_return;
  for (float time = 0;; time += clock.frameTime) {
    const float progress = std::min(time / powerupEffect.duration, 1.0f);
    // Repeated on each pass, because an earlier flash that is still running switches the renderer
    // off when it ends.
    renderer->SetEnabled(true);
    renderer->OwnMaterials().front()->SetColor(Shaders::Instance().MainColor,
                                               Lerp(glm::vec4(1), glm::vec4(0, 0, 0, 1), progress));
    flash.SetLocalScale(powerupEffect.scaleCurve(progress));
    // Tested after the values are set, so that progress 1 is applied too. With duration 0.05 and
    // frames of 0.02, the steps are 0, 0.4, 0.8 and 1.
    if (progress >= 1) break;
    co_await NextFrame();
  }
  renderer->SetEnabled(false);
}

}  // namespace play
