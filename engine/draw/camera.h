#pragma once

#include <functional>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include "engine/core/component.h"
#include "engine/core/enumeration.h"
#include "engine/draw/bend.h"
#include "engine/draw/layers.h"

namespace play {

/// What a camera clears before it draws. `Sky` and `Color` replace the whole picture. `Depth` keeps it, and clears only
/// the depth buffer. `Nothing` clears nothing.
ENUMERATION(Clear, Sky, Color, Depth, Nothing)

/// A ray in the world. `direction` has the length 1.
struct Ray {
  glm::vec3 origin{0};
  glm::vec3 direction{0, 0, 1};
};

/// Shows the world from its object's position, looking along z. Cameras with a lower `order` draw first; the others
/// draw over them.
class Camera : public Component {
 public:
  COMPONENT(Camera, order, layers, fieldOfView, orthographicHeight, near, far, viewport, clear, backgroundColor,
            layerDistances)
  int order = 0;
  LayerMask layers;              // the layers that it draws
  float fieldOfView = 60;        // from top to bottom, in degrees
  float orthographicHeight = 0;  // height of the visible area; 0: a perspective camera
  float near = 1;
  float far = 1500;
  glm::vec4 viewport{0, 0, 1, 1};  // left, bottom, width, height, as fractions of the screen; nothing is drawn outside
  Clear clear = Clear::Sky;
  glm::vec4 backgroundColor{0, 0, 0, 1};
  LayerDistances layerDistances;  // how far away each layer is still drawn; 0: up to `far`

  /// Called in this camera's turn instead of drawing the world. Widgets use it to draw the interface.
  std::function<void()> drawOverride;

  /// The enabled camera on an object tagged "MainCamera", or null.
  static Camera* Main();

  // Pixels are counted from the bottom left of the screen. These three functions use the camera's pose and angle at the
  // moment of the call, and allow for the bend of the world.
  glm::vec3 ToScreen(const glm::vec3& point) const;  // z is the distance ahead of the camera, negative behind it
  glm::vec3 ToWorld(const glm::vec2& pixels, float distance) const;
  Ray RayThrough(const glm::vec2& pixels) const;

  glm::vec4 PixelViewport() const;  // the viewport in pixels: left, bottom, width, height
  Bend WorldBend() const;           // none for an orthographic camera
  glm::mat4 Projection() const;
  glm::mat4 ViewRotation() const;  // the view matrix without the camera's position

  void Enabled() override;
  void Disabled() override;
};

}  // namespace play
