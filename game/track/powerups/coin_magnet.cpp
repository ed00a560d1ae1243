#include "game/track/powerups/coin_magnet.h"

#include "engine/core/global.h"

namespace play {

CoinMagnet& CoinMagnet::Instance() {
  static Global<CoinMagnet> magnet;
  return *magnet;
}

}  // namespace play
