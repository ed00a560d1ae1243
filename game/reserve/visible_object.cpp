/*
 * Passes visibility changes of the object's renderer on to OnVisibleChange; the object must have a
 * Renderer.
 */
#include "game/reserve/visible_object.h"

#include "engine/core/fields.h"
#include "engine/draw/renderer.h"

namespace play {

DEFINE(VisibleObject)

void VisibleObject::Created() { Get<Renderer>()->visibleChanged().Add(this, &VisibleObject::Notify); }

}  // namespace play
