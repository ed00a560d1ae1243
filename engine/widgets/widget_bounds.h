#pragma once

#include "engine/widgets/rectangle.h"

namespace play {

class Object;

/// The rectangle around all active widgets on an object and below it in the tree, in the object's local space. A panel
/// that clips counts as its visible part, and a RecyclingList as the whole list.
Rectangle WidgetBounds(const Object& object);

/// Like WidgetBounds, but without the object's own widgets and panel.
Rectangle ChildWidgetBounds(const Object& object);

}  // namespace play
