#pragma once

#include "engine/widgets/rectangle.h"

namespace play {

class Object;
class Widget;

/// The rectangle that anchors and stretched widgets count from: of a widget or of the screen.
struct Around {
  const Object* object = nullptr;  // that it belongs to
  Rectangle own;                   // in that object's space

  static Around Nearest(const Object& object);  // of the nearest widget above, else of the screen
  static Around Screen(const Object& object);
  static Around Of(const Widget& widget);

  Rectangle SeenFrom(const Object* space) const;  // in the space of another object
};

}  // namespace play
