#pragma once

#include <glm/vec4.hpp>

#include "engine/widgets/widget_tween.h"

namespace play {

class Picture;

/// Moves the part of its texture that a picture shows: left, bottom, width, height in 0..1.
class TweenRect : public ValueTween<TweenRect, glm::vec4> {
 public:
  COMPONENT(TweenRect, from, to)
  glm::vec4 value() const override;
  void SetValue(const glm::vec4& value) override;
};

/// Lets content play and stop a scale tween that lies elsewhere.
class TweenControl : public Component {
 public:
  COMPONENT(TweenControl, tweenDouble)
  ACTIONS(TweenControl, Play, Stop)
  OptionalRef<ScaleTween> tweenDouble;

  void Play();
  void Stop();
};

}  // namespace play
