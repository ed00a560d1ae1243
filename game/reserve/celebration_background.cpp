/*
 * Shows and hides the background, and each frame turns the rays if Show asked for it. Show resets
 * the direction of the stripes, so InvertParticlesDirection has to be called after it.
 */
#include "game/reserve/celebration_background.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/draw/particles.h"

namespace play {

DEFINE(CelebrationBackground)

bool CelebrationBackground::visible() const { return object().active(); }
void CelebrationBackground::SetVisible(bool visible) { object().SetActive(visible); }

void CelebrationBackground::Show(const glm::quat& rotation, bool shouldAnimateStripes, bool shouldRotateBackground) {
  SetVisible(true);
  celebrationCloner->SetActive(shouldAnimateStripes);
  shouldRotate = shouldRotateBackground;
  // This sets the starting angle, from which Step goes on turning.
  backgroundRoot->SetRotation(rotation);
  InvertParticlesDirection(false);
}

void CelebrationBackground::InvertParticlesDirection(bool invert) {
  // Inverted, the stripes start from y = 100 instead of -20 and are turned by 180 degrees, so they
  // move the opposite way.
  celebrationCloner->SetLocalPosition({0, invert ? 100 : -20, 0});
  celebrationCloner->SetLocalAngles({0, 0, invert ? 180 : 0});
}

void CelebrationBackground::SetParticleAnimationSpeed(float speed) {
  for (Particles* particles : GetAllBelow<Particles>()) particles->playbackSpeed = speed;
}

void CelebrationBackground::Step() {
  // One full turn takes 8 seconds. Scaling by the frame's time keeps this independent of the frame
  // rate.
  constexpr float degreesPerSecond = 45;
  if (shouldRotate)
    backgroundRoot->SetLocalRotation(backgroundRoot->localRotation() *
                                     Euler({0, 0, degreesPerSecond * clock.frameTime}));
}

}  // namespace play
