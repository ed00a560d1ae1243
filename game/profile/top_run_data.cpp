/*
 * Gives a new record a random player name; its other fields keep their defaults.
 */
#include "game/profile/top_run_data.h"

#include "engine/core/random.h"
#include "engine/core/text.h"

namespace play {

TopRunData::TopRunData()
    : playerName("Player" + ToString(random.From(1000).Below(9999)) + ToString(random.From(10).Below(99))) {}

}  // namespace play
