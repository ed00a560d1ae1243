#pragma once

#include "engine/core/component.h"

namespace play {

class SoundSource;

/// The band that plays along. It gives way to a jingle.
class StreetMusic : public Component {
 public:
  COMPONENT(StreetMusic, tune, jingle, share, down, up)
  Ref<SoundSource> tune, jingle;
  float share = 0.316f;           // of its loudness below a jingle: 10 dB less
  float down = 0.08f, up = 0.6f;  // seconds; it is back when the jingle ends

  void PlayJingle();

 private:
  Routine GiveWay();
  Routine Fade(float to, float seconds);
};

}  // namespace play
