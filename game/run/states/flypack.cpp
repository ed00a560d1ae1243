#include "game/run/states/flypack.h"

#include "engine/core/fields.h"
#include "engine/core/the_one.h"

namespace play {

DEFINE(Flypack)

Flypack* Flypack::Instance() { return TheOne<Flypack>(); }

}  // namespace play
