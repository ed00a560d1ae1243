#pragma once

#include "engine/widgets/rectangle.h"

namespace play {

class Object;
class Widget;

/// The rectangle to which an anchor or a stretched widget refers: that of a widget, or the screen.
struct ReferenceRectangle {
  const Object* object = nullptr;  // the object of the widget, or of the screen's Root
  Rectangle localRectangle;        // the rectangle in the object's local space

  static ReferenceRectangle Nearest(const Object& object);  // the nearest widget above, or the screen if there is none
  static ReferenceRectangle Screen(const Object& object);
  static ReferenceRectangle Of(const Widget& widget);

  Rectangle InSpaceOf(const Object* space) const;  // the rectangle in another object's local space
};

}  // namespace play
