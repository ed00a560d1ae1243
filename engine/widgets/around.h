#pragma once

#include "engine/widgets/rectangle.h"

namespace play {

class Object;
class Widget;

/// The rectangle to which an anchor or a stretched widget refers: that of a widget, or the screen.
struct Around {
  const Object* object = nullptr;  // the object of the widget, or of the screen's Root
  Rectangle own;                   // the rectangle in the object's local space

  static Around Nearest(const Object& object);  // the nearest widget above, or the screen if there is none
  static Around Screen(const Object& object);
  static Around Of(const Widget& widget);

  Rectangle SeenFrom(const Object* space) const;  // the rectangle in another object's local space
};

}  // namespace play
