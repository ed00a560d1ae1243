/*
 * Gives every caller the same magnet, held in a function-local global.
 */
#include "game/track/coinmagnet.h"

#include "engine/core/global.h"

namespace play {

CoinMagnet& CoinMagnet::Instance() {
  static Global<CoinMagnet> magnet;
  return *magnet;
}

}  // namespace play
