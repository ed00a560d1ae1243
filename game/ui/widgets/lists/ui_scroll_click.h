#pragma once

#include <glm/vec2.hpp>

#include "engine/core/component.h"

namespace play {

class IScrollClick {
 public:
  virtual ~IScrollClick() = default;
  virtual void ScrollClicked(glm::vec2 pixels) = 0;  // from the bottom left of the screen
};

/// When its own object is tapped, tells the IScrollClick on `target` where.
class UIScrollClick : public Component {
 public:
  COMPONENT(UIScrollClick, target)
  OptionalRef<Object> target;

  void Clicked() override;
};

}  // namespace play
