#pragma once

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/widgets/rectangle.h"

namespace play {

/// The root of all screens. It defines their units: the display is at least 720 units wide and 1280 high. The object's
/// scale makes this a height of 2 in the world, with the origin in the middle of the display.
class Root : public Component {
 public:
  COMPONENT(Root)
  static constexpr int designWidth = 720, designHeight = 1280;

  int height() const { return height_; }  // of the screen, in units
  void SetHeight(int height);             // holds until the screen's size changes
  float width() const;
  float pixelSize() const;                                                             // units per pixel of the screen
  Rectangle screen() const { return Rectangle::Around({0, 0}, {width(), height()}); }  // in the object's local space

  Event<> resized;  // raised after the layout has been updated

  static Root* Of(const Object& object);  // the root above this object in the tree, or null

  void Created() override;

 private:
  void Measure();
  int height_ = designHeight;
};

}  // namespace play
