#include "engine/widgets/widget_camera.h"

#include <cmath>
#include <glm/trigonometric.hpp>

#include "engine/core/fields.h"
#include "engine/draw/camera.h"
#include "engine/widgets/controls/pointer.h"
#include "engine/widgets/root.h"
#include "engine/widgets/widget_inspector.h"
#include "engine/widgets/widget_painter.h"

namespace play {

void WidgetCamera::Created() {
  if (Root* root = Root::Of(object())) root->resized.Add(this, &WidgetCamera::Fit);
  Fit();
  *widgetInspector;  // creates it, so that stories can ask it
}

/// Runs again when the screen's size changes, because the root's new scale has then moved the camera.
void WidgetCamera::Fit() {
  constexpr float depthBehind = 5000;         // models up to this many units behind the plane of the screens are drawn
  constexpr float orthographicDistance = 10;  // distance to that plane; it doesn't matter for an orthographic camera
  Camera& view = camera();
  const float distance = angle > 0 ? 1 / std::tan(glm::radians(angle) / 2) : orthographicDistance;
  view.orthographicHeight = angle > 0 ? 0.0f : 2.0f;
  view.fieldOfView = angle;
  view.near = distance / 2;  // a smaller value would make the depth buffer too coarse for thin layers
  view.far = distance + depthBehind * 2 / Root::designHeight;
  const Root* root = Root::Of(object());
  const glm::vec3 middle = root ? root->object().position() : glm::vec3(0);
  object().SetPosition(middle - glm::vec3(0, 0, distance));
}

void WidgetCamera::Enabled() {
  TouchCamera::Enabled();
  camera().drawOverride = [this] { widgetPainter->Draw(*this); };
}

void WidgetCamera::Disabled() {
  TouchCamera::Disabled();
  camera().drawOverride = nullptr;
}

WidgetCamera* WidgetCamera::For(int layer) {
  for (TouchCamera* each : pointerInput->Cameras())
    if (auto* camera = dynamic_cast<WidgetCamera*>(each); camera && (camera->camera().layers >> layer & 1))
      return camera;
  return nullptr;
}

glm::vec2 WidgetCamera::ToPixels(const glm::vec3& world) const {
  const glm::vec4 pixels = camera().PixelViewport();
  return glm::vec2(pixels) + glm::vec2(pixels.z, pixels.w) * 0.5f +
         glm::vec2(world - object().position()) * (pixels.w * 0.5f);
}

glm::vec3 WidgetCamera::ToWorld(const glm::vec2& pixels) const {
  const glm::vec4 area = camera().PixelViewport();
  const glm::vec2 offset =
      (pixels - glm::vec2(area) - glm::vec2(area.z, area.w) * 0.5f) / std::max(area.w * 0.5f, 1.0f);
  return {glm::vec2(object().position()) + offset, 0};
}

DEFINE(WidgetCamera)

}  // namespace play
