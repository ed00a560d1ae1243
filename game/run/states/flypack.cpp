#include "game/run/states/flypack.h"

#include "engine/core/fields.h"
#include "game/run/theone.h"

namespace play {

DEFINE(Flypack)

Flypack* Flypack::Instance() { return TheOne<Flypack>(); }

}  // namespace play
