/*
 * Forwards to the one soundSystem, so the volume is shared by all listeners, and enabling a
 * listener registers it there.
 */
#include "engine/sound/sound_listener.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/sound/sound_system.h"

namespace play {

DEFINE(SoundListener)

float SoundListener::volume() { return soundSystem->volume; }
void SoundListener::SetVolume(float volume) {
  // NaN and infinity change nothing; 1.5 becomes 1.
  if (std::isfinite(volume)) soundSystem->volume = std::clamp(volume, 0.0f, 1.0f);
}

void SoundListener::Enabled() { soundSystem->SetListener(*this); }

}  // namespace play
