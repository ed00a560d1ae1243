/*
 * Hands out one shared table of shader value ids.
 */
#include "game/presentation/effects/shaders.h"

namespace play {

const Shaders& Shaders::Instance() {
  static Global<Shaders> shaders;
  return *shaders;
}

}  // namespace play
