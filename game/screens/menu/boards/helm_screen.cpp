#include "game/screens/menu/boards/helm_screen.h"

#include "engine/core/fields.h"

namespace play {

DEFINE(HelmScreen)

}  // namespace play
