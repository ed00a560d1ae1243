/*
 * Holds only the DEFINE of EventButton, whose methods are inline.
 */
#include "game/season/events/event_button.h"

#include "engine/core/fields.h"

namespace play {

DEFINE(EventButton)

}  // namespace play
