#pragma once

#include <glm/vec2.hpp>

#include "engine/core/component.h"

namespace play {

class IScrollClick {
 public:
  virtual ~IScrollClick() = default;
  virtual void ScrollClicked(glm::vec2 pixels) = 0;  // from the bottom left of the screen
};

/// Passes the position of each tap on its own object to the IScrollClick on `target`.
class UIScrollClick : public Component {
 public:
  COMPONENT(UIScrollClick, target)
  OptionalRef<Object> target;

  void Clicked() override;
};

}  // namespace play
