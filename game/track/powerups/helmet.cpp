#include "game/track/powerups/helmet.h"

#include "engine/core/global.h"

namespace play {

Helmet& Helmet::Instance() {
  static Global<Helmet> board;
  return *board;
}

}  // namespace play
