#pragma once

#include "engine/widgets/layoutpreview.h"
#include "engine/widgets/widgetcamera.h"
#include "game/ui/uiscreencontroller.h"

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
