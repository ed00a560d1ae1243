#pragma once

#include <glm/vec3.hpp>

#include "engine/core/component.h"

namespace play {

class ScaleTween;
class TouchArea;

/// A tip that opens next to the thing that was tapped (template ranks/Tip). Any tap or drag closes it.
class TipBubble : public Component {
 public:
  COMPONENT(TipBubble, bubble, tipbtn)
  Ref<ScaleTween> bubble;
  Ref<TouchArea> tipbtn;  // covers the screen while the tip is open

  void Open(const glm::vec3& position);  // a position in the world
  void Close();
  void Hide();  // closes the tip without an animation

  void Created() override;
};

}  // namespace play
