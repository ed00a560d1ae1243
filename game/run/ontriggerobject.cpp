/*
 * Holds the definition that the DEFINE macro makes for OnTriggerObject.
 */
#include "game/run/ontriggerobject.h"

#include "engine/core/fields.h"

namespace play {

DEFINE(OnTriggerObject)

}  // namespace play
