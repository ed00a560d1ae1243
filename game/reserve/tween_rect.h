#pragma once

#include <glm/vec4.hpp>

#include "engine/widgets/widget_tween.h"

namespace play {

class Picture;

/// Animates which part of its texture a picture shows: left, bottom, width and height, from 0 to 1.
class TweenRect : public ValueTween<TweenRect, glm::vec4> {
 public:
  COMPONENT(TweenRect, from, to)
  glm::vec4 value() const override;
  void SetValue(const glm::vec4& value) override;
};

/// Lets content play and stop a scale tween on another object.
class TweenControl : public Component {
 public:
  COMPONENT(TweenControl, tweenDouble)
  ACTIONS(TweenControl, Play, Stop)
  OptionalRef<ScaleTween> tweenDouble;

  void Play();
  void Stop();
};

}  // namespace play
