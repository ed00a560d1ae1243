/*
 * Fades a widget in, holds it and fades it out again, and also sets how far one layer of the
 * camera is drawn. SetToAndThenBack stores the times and enables the component, and Step then
 * raises progress_ from 0 to 1 in each phase. End hides the widget and disables the component
 * until the next flash.
 */
#include "game/run/camera/camera_culling.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/draw/camera.h"
#include "engine/widgets/widget.h"

namespace play {

DEFINE(CameraCulling)

void CameraCulling::Created() { End(); }

void CameraCulling::SetTransparentFXCullingDistance(float distance) {
  constexpr std::size_t transparentEffects = 1;
  Get<Camera>()->layerDistances[transparentEffects] = distance;
}

// ---- the flash

const FadeData& CameraCulling::SetToAndThenBack() {
  SetToAndThenBack(defaultFadeData);
  return defaultFadeData;
}

void CameraCulling::SetToAndThenBack(const glm::vec4& color, float fadeup, float ing, float fadedown) {
  fadeInTime_ = fadeup;
  onTime_ = ing;
  fadeOutTime_ = fadedown;
  progress_ = 0;
  fade_ = Fade::In;
  SetEnabled(true);
  if (UITexture) {
    UITexture->SetEnabled(true);
    UITexture->color = {glm::vec3(color), 0};
  }
  // Takes the first step at once, so a fade-in time of 0 shows the full colour in this very call.
  Step();
}

void CameraCulling::Step() {
  // The share of a phase that one frame covers: 0.02 s of 0.1 s is 0.2. A time of 0 counts as a
  // whole phase, which also avoids a division by zero.
  const auto frameProgress = [](float seconds) { return seconds > 0 ? clock.frameTime / seconds : 1; };
  switch (fade_) {
    case Fade::In:
      progress_ += frameProgress(fadeInTime_);
      Show(std::min(progress_, 1.0f));
      if (progress_ < 1) break;
      fade_ = Fade::On;
      // Counts the current frame towards the hold. The alpha stays at 1 there, since nothing calls
      // Show until the fade-out begins.
      progress_ = frameProgress(onTime_);
      break;
    case Fade::On:
      progress_ += frameProgress(onTime_);
      if (progress_ < 1) break;
      fade_ = Fade::Out;
      progress_ = frameProgress(fadeOutTime_);
      Show(std::max(1 - progress_, 0.0f));
      break;
    case Fade::Out:
      progress_ += frameProgress(fadeOutTime_);
      Show(std::max(1 - progress_, 0.0f));
      if (progress_ >= 1) End();
      break;
    // Switches the component off again if it was enabled without a flash.
    case Fade::None: End(); break;
  }
}

void CameraCulling::Show(float alpha) {
  if (UITexture) UITexture->color.a = alpha;
}

void CameraCulling::End() {
  fade_ = Fade::None;
  progress_ = 0;
  if (UITexture) UITexture->SetEnabled(false);
  SetEnabled(false);
}

}  // namespace play
