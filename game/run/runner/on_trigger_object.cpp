/*
 * Holds only the DEFINE, because the handlers are inline in the header.
 */
#include "game/run/runner/on_trigger_object.h"

#include "engine/core/fields.h"

namespace play {

DEFINE(OnTriggerObject)

}  // namespace play
