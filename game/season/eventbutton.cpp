/*
 * Holds the DEFINE of EventButton and no other code.
 */
#include "game/season/eventbutton.h"

#include "engine/core/fields.h"

namespace play {

DEFINE(EventButton)

}  // namespace play
