/*
 * Holds just the DEFINE of IFootHandler and no methods.
 */
#include "game/ui/ifoothandler.h"

#include "engine/core/fields.h"

namespace play {

DEFINE(IFootHandler)

}  // namespace play
