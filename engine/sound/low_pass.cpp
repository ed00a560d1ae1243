/*
 * Holds the DEFINE that goes with LowPass's COMPONENT in low_pass.h.
 */
#include "engine/sound/low_pass.h"

#include "engine/core/fields.h"

namespace play {

DEFINE(LowPass)

}  // namespace play
