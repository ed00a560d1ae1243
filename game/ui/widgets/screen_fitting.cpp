/*
 * Each component does its work in a life-cycle callback. The camera's viewport and the tablet
 * scale are set once at the start, the background's height each time it is enabled, and the
 * followed position in each LateStep. The two public methods can be called again to repeat their
 * calculation.
 */
#include "game/ui/widgets/screen_fitting.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/device/window.h"
#include "engine/draw/camera.h"
#include "engine/widgets/lists/grid.h"
#include "engine/widgets/root.h"
#include "engine/widgets/widget.h"
#include "game/presentation/effects/device_info.h"
#include "game/ui/ui_base_screen.h"

namespace play {

DEFINE(UICameraScreenClipping)
DEFINE(UIWidgetResizer)
DEFINE(UIScale)
DEFINE(UIFollow)
DEFINE(AutoSetGrid)

void UICameraScreenClipping::CalculateClipping(bool popupSizedClip) {
  Camera* camera = Get<Camera>();
  if (!camera) return LogError("The UICameraScreenClipping script is not attached to a Camera", this);
  constexpr int referenceHeight = 480;  // the widths below are for a screen of this height
  constexpr float popupWidth = 265, screenWidth = 300;
  float fraction = popupSizedClip ? 0.83f : 0.9f;
  if (!UIBaseScreen::IsOutOfProportion()) {
    // Multiplying first keeps the integer division accurate: a window of 768 by 1024 gives 360, so
    // a screen's content takes 300 / 360 = 0.83 of the width.
    const int width = window->size().x * referenceHeight / window->size().y;
    fraction = (popupSizedClip ? popupWidth : screenWidth) / static_cast<float>(width);
  }
  // Leaves equal strips on both sides: a fraction of 0.9 starts at 0.05.
  camera->viewport.x = 0.5f - fraction / 2;
  camera->viewport.z = fraction;
}

void UIWidgetResizer::AdjustAnchorBackgroundToResolution() {
  constexpr int margin = 84;
  if (const Root* root = Root::Of(object())) anchorBackground->SetHeight(root->height() - margin);
}

void UIScale::Started() {
  if (DeviceInfo::Instance().formFactor == FormFactor::iPad)
    object().SetLocalScale({iPadSize, object().localScale().z});
}

void UIFollow::LateStep() {
  // Without a target, the object stays where it is.
  if (target) object().SetPosition(target->position());
}

void AutoSetGrid::Disabled() {
  if (mgrid) mgrid->SetEnabled(true);
}

}  // namespace play
