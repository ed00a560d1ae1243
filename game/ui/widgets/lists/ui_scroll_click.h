#pragma once

#include <glm/vec2.hpp>

#include "engine/core/component.h"

namespace play {

class IScrollClick {
 public:
  virtual ~IScrollClick() = default;
  virtual void ScrollClicked(glm::vec2 pixels) = 0;  // from the bottom left of the screen
};

/// Tells the IScrollClick on `target` where its own object was tapped.
class UIScrollClick : public Component {
 public:
  COMPONENT(UIScrollClick, target)
  OptionalRef<Object> target;

  void Clicked() override;
};

}  // namespace play
