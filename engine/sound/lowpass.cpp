/*
 * Holds the DEFINE for LowPass, which it includes through lowpass.h.
 */
#include "engine/sound/lowpass.h"

#include "engine/core/fields.h"

namespace play {

DEFINE(LowPass)

}  // namespace play
