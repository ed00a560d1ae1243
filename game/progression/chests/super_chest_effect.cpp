/*
 * Plays the sparks and fades the glow. StartEffect and StopEffect switch the particles and set
 * isRendering_; Step then moves glowAniFactor_ towards 1 or 0, and ApplyGlow scales the colours
 * saved in Created.
 */
#include "game/progression/chests/super_chest_effect.h"

#include <cmath>
#include <numbers>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"

namespace play {

DEFINE(SuperChestEffect)

void SuperChestEffect::Created() {
  // The colours must be read before the first ApplyGlow, which turns them black at factor 0. They
  // share their index with glowRenderers.
  for (const Ref<Renderer>& glow : glowRenderers)
    glowBaseColors_.push_back(glow->OwnMaterials().front()->Color(ShaderValueId("_TintColor")));
  ApplyGlow();
}

void SuperChestEffect::StartEffect() {
  if (std::exchange(isRendering_, true)) return;
  for (const Ref<Particles>& sparks : particleSystems) sparks->Play();
}

void SuperChestEffect::StopEffect() {
  isRendering_ = false;
  for (const Ref<Particles>& sparks : particleSystems) sparks->Stop();
}

void SuperChestEffect::FastForwardEffect(int seconds) {
  for (const Ref<Particles>& sparks : particleSystems) sparks->Advance(static_cast<float>(seconds));
}

void SuperChestEffect::Step() {
  const float factor = MoveTowards(glowAniFactor_, isRendering_ ? 1 : 0, 0.5f * clock.frameTime);
  if (std::exchange(glowAniFactor_, factor) != factor) ApplyGlow();
}

void SuperChestEffect::ApplyGlow() {
  // Half a cosine wave eases both ends of the fade: a factor of 0.25 gives a brightness of about
  // 0.15, and 0.5 gives 0.5.
  const float brightness = 0.5f - 0.5f * std::cos(std::numbers::pi_v<float> * glowAniFactor_);
  for (std::size_t i = 0; i < glowRenderers.size(); ++i)
    glowRenderers[i]->material()->SetColor(ShaderValueId("_TintColor"), glowBaseColors_[i] * brightness);
}

}  // namespace play
