/*
 * Registers a component whose tab handlers do nothing unless overridden.
 */
#include "game/ui/widgets/i_foot_handler.h"

#include "engine/core/fields.h"

namespace play {

DEFINE(IFootHandler)

}  // namespace play
