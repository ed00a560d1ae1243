#include "engine/sound/sound_listener.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/sound/sounds.h"

namespace play {

DEFINE(SoundListener)

float SoundListener::volume() { return sounds->volume; }
void SoundListener::SetVolume(float volume) {
  if (std::isfinite(volume)) sounds->volume = std::clamp(volume, 0.0f, 1.0f);
}

void SoundListener::Enabled() { sounds->Hear(*this); }

}  // namespace play
