/*
 * Ties both condition records to ICondition, the type that a keepsake's polymorphic field holds.
 */
#include "game/run/keepsake.h"

namespace play {

DEFINE_RECORD(RunLength, ICondition)
DEFINE_RECORD(ScoreMultiplier, ICondition)

}  // namespace play
