#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/widgets/controls/touch_camera.h"

namespace play {

/// Draws the widgets and models of its camera's layers over what is there, and lets them be touched. It places its
/// camera where the plane of the screens fills the viewport exactly.
class WidgetCamera : public TouchCamera {
 public:
  COMPONENT(WidgetCamera, angle)
  float angle = 0;  // of view, in degrees, so that models have depth; 0: it sees in parallel

  /// The one that shows a layer, of several the one drawn last; null when none does.
  static WidgetCamera* For(int layer);

  glm::vec2 ToPixels(const glm::vec3& world) const;  // from the bottom left of the screen
  glm::vec3 ToWorld(const glm::vec2& pixels) const;  // on the plane of the screens

  void Created() override;
  void Enabled() override;
  void Disabled() override;

 private:
  void Fit();
};

}  // namespace play
