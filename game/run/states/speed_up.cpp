#include "game/run/states/speed_up.h"

#include "engine/core/fields.h"
#include "engine/core/the_one.h"

namespace play {

DEFINE(SpeedUp)

SpeedUp* SpeedUp::Instance() { return TheOne<SpeedUp>(); }

}  // namespace play
