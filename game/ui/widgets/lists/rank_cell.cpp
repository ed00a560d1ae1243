/*
 * Holds only RankCell's DEFINE; RefreshUI is inline in the header.
 */
#include "game/ui/widgets/lists/rank_cell.h"

#include "engine/core/fields.h"

namespace play {

DEFINE(RankCell)

}  // namespace play
