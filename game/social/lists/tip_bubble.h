#pragma once

#include <glm/vec3.hpp>

#include "engine/core/component.h"

namespace play {

class ScaleTween;
class TouchArea;

/// A tip that grows beside what was tapped: ranks/Tip. Any tap or drag closes it.
class TipBubble : public Component {
 public:
  COMPONENT(TipBubble, bubble, tipbtn)
  Ref<ScaleTween> bubble;
  Ref<TouchArea> tipbtn;  // covers the screen while it is open

  void Open(const glm::vec3& position);  // in the world
  void Close();
  void Hide();  // at once

  void Created() override;
};

}  // namespace play
