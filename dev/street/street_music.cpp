/*
 * Starts a jingle and beside it a routine that fades the tune down, waits and fades it up again.
 */
#include "dev/street/street_music.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/sound/sound_source.h"

namespace play {

DEFINE(StreetMusic)

void StreetMusic::PlayJingle() {
  jingle->Play();
  // A new jingle ends the fades of the one before. Fade starts from the present volume, so the
  // tune doesn't jump.
  StopRoutines();
  Start(GiveWay());
}

/// In real time, as the sound itself.
Routine StreetMusic::GiveWay() {
  co_await Fade(share, down);
  // A jingle of 3 seconds leaves 2.32 between the two fades.
  co_await RealSeconds(jingle->length() - down - up);
  co_await Fade(1, up);
}

Routine StreetMusic::Fade(float to, float seconds) {
  const float from = tune->volume();
  for (float part = 0; part < 1;) {
    part += clock.realFrameTime / seconds;
    tune->SetVolume(Lerp(from, to, part));
    co_await NextFrame();
  }
}

}  // namespace play
