#pragma once

#include <glm/vec4.hpp>

#include "engine/core/component.h"

namespace play {

class Widget;

/// A flash: a colour that covers the whole screen for a moment. The durations are in seconds.
struct FadeData {
  RECORD(FadeData, color, fadeInDuration, onDuration, fadeOutDuration)
  glm::vec4 color{1, 1, 1, 1};
  float fadeInDuration = 0.3f, onDuration = 0.3f, fadeOutDuration = 0.3f;
};

/// Shows a flash over the picture of the run's camera. Can also limit how far this camera sees transparent effects.
class CameraCulling : public Component {
 public:
  COMPONENT(CameraCulling, UITexture, defaultFadeData)
  OptionalRef<Widget> UITexture;
  FadeData defaultFadeData;

  void SetTransparentFXCullingDistance(float distance);

  const FadeData& SetToAndThenBack();  // flashes with `defaultFadeData`, and returns it
  void SetToAndThenBack(const FadeData& data) {
    SetToAndThenBack(data.color, data.fadeInDuration, data.onDuration, data.fadeOutDuration);
  }
  void SetToAndThenBack(const glm::vec4& color, float fadeup, float ing, float fadedown);

  void Created() override;
  void Step() override;

 private:
  enum class Fade { In, On, Out, None };
  void Show(float alpha);
  void End();
  Fade fade_ = Fade::None;
  float fadeInTime_ = 0.3f, onTime_ = 0.3f, fadeOutTime_ = 0.3f;  // seconds
  float progress_ = 0;                                            // of the current phase, 0 to 1
};

}  // namespace play
