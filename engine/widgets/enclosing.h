#pragma once

#include "engine/widgets/rectangle.h"

namespace play {

class Object;

/// The rectangle around all active widgets on and below an object, in its own space. What a panel cuts away doesn't
/// count; of a WrapList the whole list does.
Rectangle Enclosing(const Object& object);

/// The same without the widgets on the object itself.
Rectangle EnclosingChildren(const Object& object);

}  // namespace play
