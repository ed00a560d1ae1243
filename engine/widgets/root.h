#pragma once

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/widgets/rectangle.h"

namespace play {

/// The top of all screens. It gives them their units: the screen is at least 720 wide and 1280 high, and its
/// object's scale makes that a world 2 high with 0 in the middle.
class Root : public Component {
 public:
  COMPONENT(Root)
  static constexpr int designWidth = 720, designHeight = 1280;

  int height() const { return height_; }  // of the screen, in units
  void SetHeight(int height);             // until the screen's size changes
  float width() const;
  float pixelSize() const;  // units for each pixel of the screen
  Rectangle screen() const { return Rectangle::Around({0, 0}, {width(), height()}); }  // in its own space

  Event<> resized;  // everything has its new place by then

  static Root* Of(const Object& object);  // the one above it, else null

  void Created() override;

 private:
  void Measure();
  int height_ = designHeight;
};

}  // namespace play
