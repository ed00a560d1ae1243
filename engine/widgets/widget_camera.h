#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/widgets/controls/touch_camera.h"

namespace play {

/// Draws the widgets and models on its camera's layers over everything drawn so far, and makes them touchable. It moves
/// the camera to where the plane of the screens exactly fills the viewport.
class WidgetCamera : public TouchCamera {
 public:
  COMPONENT(WidgetCamera, angle)
  float angle = 0;  // the field of view in degrees, for models with perspective; 0: an orthographic camera

  /// The camera that shows a layer; if there are several, the one that is drawn last. Null if there is none.
  static WidgetCamera* For(int layer);

  glm::vec2 ToPixels(const glm::vec3& world) const;  // counted from the bottom left of the screen
  glm::vec3 ToWorld(const glm::vec2& pixels) const;  // on the plane of the screens

  void Created() override;
  void Enabled() override;
  void Disabled() override;

 private:
  void Fit();
};

}  // namespace play
