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

ENUMERATION(Clear, Sky, Color, Depth, Nothing)

/// A ray in the world, of length 1.
struct Ray {
  glm::vec3 from{0};
  glm::vec3 direction{0, 0, 1};
};

/// Sees the world from its object's place, along z. Each draws over those before it.
class Camera : public Component {
 public:
  COMPONENT(Camera, order, layers, fieldOfView, orthographicHeight, near, far, viewport, clear, backgroundColor,
            layerDistances)
  int order = 0;
  LayerMask layers;              // those that it sees
  float fieldOfView = 60;        // from top to bottom, in degrees
  float orthographicHeight = 0;  // of what it sees; 0: it sees in perspective
  float near = 1;
  float far = 1500;
  glm::vec4 viewport{0, 0, 1, 1};  // left, bottom, width, height in parts of the screen; beyond it is cut off
  Clear clear = Clear::Sky;
  glm::vec4 backgroundColor{0, 0, 0, 1};
  LayerDistances layerDistances;  // how far it sees each layer; 0: up to `far`

  /// Draws in its turn, in place of the world that it would see: widgets set it.
  std::function<void()> instead;

  /// The enabled one on an object tagged "MainCamera", else none.
  static Camera* Main();

  // Pixels are counted from the bottom left of the screen. All three hold for the pose and angle set a line before,
  // and for the bend of the world.
  glm::vec3 ToScreen(const glm::vec3& point) const;  // z is the distance ahead of the camera, negative behind it
  glm::vec3 ToWorld(const glm::vec2& pixels, float distance) const;
  Ray RayThrough(const glm::vec2& pixels) const;

  glm::vec4 Pixels() const;  // its viewport: left, bottom, width, height
  Bend WorldBend() const;    // parallel rays see the world straight
  glm::mat4 Projection() const;
  glm::mat4 View() const;  // from places relative to the camera to its axes

  void Enabled() override;
  void Disabled() override;
};

}  // namespace play
