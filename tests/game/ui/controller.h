/*
 * Builds a screen root with separate anchors for the background, screens, popups and popups above
 * those, and hands them to a new controller. Tests can then place layouts under the same kind of
 * frames.
 */
#pragma once

#include "engine/widgets/preview/layout_preview.h"
#include "engine/widgets/widget.h"
#include "engine/widgets/widget_camera.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/top_edge.h"

namespace play {

/// Makes a scene's screen controller, which has no screen open yet.
inline UIScreenController& MakeScreenController() {
  Object& root = MakeScreenRoot();
  const auto makeFrame = [&](const char* name, bool shrinks) -> Object& {
    Object& frame = MakeObject(name, &root);
    frame.Add<Widget>();
    // Popup frames are set to shrink, the frame for screens isn't.
    frame.Add<BelowTopEdge>([&](BelowTopEdge& edge) { edge.shrinks = shrinks; });
    return frame;
  };
  return root.Add<UIScreenController>([&](UIScreenController& made) {
    made.backgroundAnchor = MakeObject("background", &root);
    made.screenAnchor = makeFrame("screens", false);
    made.popupAnchor = makeFrame("popups", true);
    made.superPopupAnchor = makeFrame("superPopups", true);
    // MakeScreenRoot must already have put a camera below the root.
    made.CameraOverlay2d = root.GetBelow<WidgetCamera>();
  });
}

}  // namespace play
