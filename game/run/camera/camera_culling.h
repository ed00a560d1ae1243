#pragma once

#include <glm/vec4.hpp>

#include "engine/core/component.h"

namespace play {

class Widget;

/// A colour that covers the whole screen for a moment; seconds.
struct FadeData {
  RECORD(FadeData, color, fadeInDuration, onDuration, fadeOutDuration)
  glm::vec4 color{1, 1, 1, 1};
  float fadeInDuration = 0.3f, onDuration = 0.3f, fadeOutDuration = 0.3f;
};

/// How far the run's camera sees each layer, and the flash over its picture.
class CameraCulling : public Component {
 public:
  COMPONENT(CameraCulling, UITexture, defaultFadeData)
  OptionalRef<Widget> UITexture;
  FadeData defaultFadeData;

  void SetTransparentFXCullingDistance(float distance);

  const FadeData& SetToAndThenBack();  // with its own data, which it returns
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
  float up_ = 0.3f, on_ = 0.3f, down_ = 0.3f;  // seconds
  float factor_ = 0;                           // how far the present one is
};

}  // namespace play
