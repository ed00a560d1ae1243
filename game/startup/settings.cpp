/*
 * Keeps the sound switch in a global that the stored preference fills on first use, and turns it
 * into a listener volume of 0 or 1.
 */
#include "game/startup/settings.h"

#include "engine/core/fields.h"
#include "engine/core/global.h"
#include "engine/sound/sound_listener.h"
#include "game/profile/preference.h"

namespace play {

DEFINE(Settings)

namespace {

constexpr Preference soundIsOn{"OPTION_SOUND", 1};

struct Options {
  bool loaded = false, sound = true;
};
Global<Options> options;

void Apply(bool sound) {
  options->sound = sound;
  SoundListener::SetVolume(sound ? 1 : 0);
}

}  // namespace

void Settings::LoadOptionsIfNeeded() {
  // The exchange returns the old flag, so a second call stops here.
  if (std::exchange(options->loaded, true)) return;
  Apply(soundIsOn() != 0);
}

bool Settings::optionSound() {
  LoadOptionsIfNeeded();
  return options->sound;
}

void Settings::SetOptionSound(bool on) {
  options->loaded = true;
  Apply(on);
  soundIsOn.Set(on ? 1 : 0);
}

}  // namespace play
