#include "game/track/powerups/super_shoes.h"

#include "engine/core/global.h"

namespace play {

SuperShoes& SuperShoes::Instance() {
  static Global<SuperShoes> shoes;
  return *shoes;
}

}  // namespace play
