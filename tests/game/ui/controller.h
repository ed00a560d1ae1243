#pragma once

#include "engine/widgets/preview/layout_preview.h"
#include "engine/widgets/widget_camera.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

/// The controller of a scene, without any screen yet.
inline UIScreenController& MakeScreenController() {
  Object& root = MakeScreens();
  return root.Add<UIScreenController>([&](UIScreenController& made) {
    made.backgroundAnchor = MakeObject("background", &root);
    made.screenAnchor = MakeObject("screens", &root);
    made.popupAnchor = MakeObject("popups", &root);
    made.superPopupAnchor = MakeObject("superPopups", &root);
    made.CameraOverlay2d = root.GetBelow<WidgetCamera>();
  });
}

}  // namespace play
