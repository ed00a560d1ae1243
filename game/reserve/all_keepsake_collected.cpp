/*
 * Defines the record AllKeepsakeCollected as a kind of ICondition.
 */
#include "game/reserve/all_keepsake_collected.h"

namespace play {

DEFINE_RECORD(AllKeepsakeCollected, ICondition)

}  // namespace play
