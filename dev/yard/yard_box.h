#pragma once

#include <glm/vec4.hpp>

#include "engine/core/calls.h"
#include "engine/core/component.h"
#include "engine/stories/sight.h"

namespace play {

/// A coloured box with a text in it, which is all that the yard is drawn with.
/// Places in the yard are 720 units wide and 1280 high, whatever the screen is, and count from the bottom left.
class YardBox : public Component {
 public:
  COMPONENT(YardBox, size, color, text, textHeight, onTap)
  glm::vec2 size{0};
  glm::vec4 color{0};  // without a colour there is only the text
  std::string text;
  float textHeight = 32;
  Calls onTap;

  Sight::Area AreaOnScreen() const;  // pixels from the top left
  bool Contains(glm::vec2 pixel) const;

 private:
  void LateStep() override;
};

/// The place in the yard of a pixel of the screen, which both count from the bottom left.
glm::vec2 ToYard(glm::vec2 pixel);

}  // namespace play
