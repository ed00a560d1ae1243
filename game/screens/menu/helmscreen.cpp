/*
 * Defines the HelmScreen component and adds no behaviour here.
 */
#include "game/screens/menu/helmscreen.h"

#include "engine/core/fields.h"

namespace play {

DEFINE(HelmScreen)

}  // namespace play
