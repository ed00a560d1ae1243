/*
 * Registers a camera for drawing while it is enabled, and converts between world points and screen
 * pixels. ToScreen makes a point relative to the camera, bends it, then rotates and projects it;
 * ToWorld undoes these steps in reverse. Both use the same viewport, projection and bend, so a
 * change to one direction needs its counterpart in the other.
 */
#include "engine/draw/camera.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/core/fields.h"
#include "engine/device/window.h"
#include "engine/draw/bend.h"
#include "engine/draw/render_system.h"

namespace play {

void Camera::Enabled() { renderSystem->Add(*this); }
void Camera::Disabled() { renderSystem->Remove(*this); }

// If several cameras have the tag, the first in the render system's list wins.
Camera* Camera::Main() {
  for (Camera* camera : renderSystem->cameras())
    if (camera->object().tag == "MainCamera") return camera;
  return nullptr;
}

glm::vec4 Camera::PixelViewport() const {
  const glm::vec2 screen(window->size());
  return viewport * glm::vec4(screen, screen);
}

glm::mat4 Camera::Projection() const {
  const glm::vec4 pixels = PixelViewport();
  // A viewport without height gets aspect 1 instead of a division by zero.
  const float aspect = pixels.w > 0 ? std::max(pixels.z, 1.0f) / pixels.w : 1;
  if (orthographicHeight > 0) {
    const float half = orthographicHeight / 2;
    return glm::orthoLH_NO(-half * aspect, half * aspect, -half, half, near, far);
  }
  return glm::perspectiveLH_NO(glm::radians(glm::clamp(fieldOfView, 1.0f, 179.0f)), aspect, near, far);
}

// The conjugate inverts a rotation only if the quaternion has length 1.
glm::mat4 Camera::ViewRotation() const { return glm::mat4_cast(glm::conjugate(object().rotation())); }

Bend Camera::WorldBend() const {
  return orthographicHeight > 0 ? Bend() : Bend::For(object().forward(), object().up());
}

glm::vec3 Camera::ToScreen(const glm::vec3& point) const {
  glm::vec3 relative = point - object().position();
  relative += WorldBend().OffsetAt(relative);
  const glm::vec4 viewPosition = ViewRotation() * glm::vec4(relative, 1);
  const glm::vec4 clip = Projection() * viewPosition;
  const glm::vec4 pixels = PixelViewport();
  const float inverseW = clip.w != 0 ? 1 / std::abs(clip.w) : 0;  // a point behind the camera stays on its side
  return {pixels.x + (clip.x * inverseW * 0.5f + 0.5f) * pixels.z,
          pixels.y + (clip.y * inverseW * 0.5f + 0.5f) * pixels.w, viewPosition.z};
}

glm::vec3 Camera::ToWorld(const glm::vec2& pixels, float distance) const {
  const glm::vec4 area = PixelViewport();
  const glm::mat4 projection = Projection();
  // Maps the viewport to -1 to 1: with left 0 and width 800, x = 600 gives 600 / 800 * 2 - 1 =
  // 0.5.
  const glm::vec2 clip((pixels - glm::vec2(area)) / glm::max(glm::vec2(area.z, area.w), glm::vec2(1)) * 2.0f - 1.0f);
  // A perspective view widens with distance, while an orthographic one is equally wide at each
  // depth.
  const float depth = orthographicHeight > 0 ? 1 : distance;
  const glm::vec3 viewPosition(clip.x * depth / projection[0][0], clip.y * depth / projection[1][1], distance);
  const glm::vec3 relative = object().rotation() * viewPosition;
  // `relative` is where the point appears after bending, so subtracting its offset gives the real
  // place.
  return object().position() + relative - WorldBend().OffsetAt(relative);
}

Ray Camera::RayThrough(const glm::vec2& pixels) const {
  // Where the world bends, the path behind a pixel is curved; this straight ray takes its
  // direction from the first 10 units.
  const glm::vec3 origin = ToWorld(pixels, near), along = ToWorld(pixels, near + 10) - origin;
  const float length = glm::length(along);
  return {origin, length > 0 ? along / length : object().forward()};
}

DEFINE(Camera)

}  // namespace play
