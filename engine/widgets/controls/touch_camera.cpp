/*
 * Registers the component with pointerInput for as long as it is enabled, and looks up its Camera
 * once, on first use.
 */
#include "engine/widgets/controls/touch_camera.h"

#include "engine/core/fields.h"
#include "engine/draw/camera.h"
#include "engine/widgets/controls/pointer.h"

namespace play {

Camera& TouchCamera::camera() const {
  if (!camera_) camera_ = Get<Camera>();
  return *camera_;
}

void TouchCamera::Enabled() { pointerInput->Add(*this); }
void TouchCamera::Disabled() { pointerInput->Remove(*this); }

DEFINE(TouchCamera)

}  // namespace play
