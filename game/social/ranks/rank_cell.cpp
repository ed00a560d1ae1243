/*
 * Holds nothing but the DEFINE that belongs to RankCell.
 */
#include "game/social/ranks/rank_cell.h"

#include "engine/core/fields.h"

namespace play {

DEFINE(RankCell)

}  // namespace play
