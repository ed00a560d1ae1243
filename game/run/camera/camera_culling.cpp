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
  up_ = fadeup;
  on_ = ing;
  down_ = fadedown;
  factor_ = 0;
  fade_ = Fade::In;
  SetEnabled(true);
  if (UITexture) {
    UITexture->SetEnabled(true);
    UITexture->color = {glm::vec3(color), 0};
  }
  Step();
}

void CameraCulling::Step() {
  const auto passed = [](float seconds) { return seconds > 0 ? clock.frameTime / seconds : 1; };
  switch (fade_) {
    case Fade::In:
      factor_ += passed(up_);
      Show(std::min(factor_, 1.0f));
      if (factor_ < 1) break;
      fade_ = Fade::On;
      factor_ = passed(on_);
      break;
    case Fade::On:
      factor_ += passed(on_);
      if (factor_ < 1) break;
      fade_ = Fade::Out;
      factor_ = passed(down_);
      Show(std::max(1 - factor_, 0.0f));
      break;
    case Fade::Out:
      factor_ += passed(down_);
      Show(std::max(1 - factor_, 0.0f));
      if (factor_ >= 1) End();
      break;
    case Fade::None: End(); break;
  }
}

void CameraCulling::Show(float alpha) {
  if (UITexture) UITexture->color.a = alpha;
}

void CameraCulling::End() {
  fade_ = Fade::None;
  factor_ = 0;
  if (UITexture) UITexture->SetEnabled(false);
  SetEnabled(false);
}

}  // namespace play
