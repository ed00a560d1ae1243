/*
 * Moves a factor between 0 and 1 over time and hands it, bent by the curve, to OnUpdate, where
 * derived classes turn it into a value of the object. Play enables the component, LateStep
 * advances the factor, and Finish disables the component and reports the end.
 */
#include "engine/widgets/widget_tween.h"

#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/widget.h"

namespace play {

void WidgetTween::Play(bool forward, std::function<void()> then) {
  forward_ = forward;
  then_ = std::move(then);
  SetEnabled(true);
}

void WidgetTween::Stop() {
  then_ = {};
  waited_ = 0;
  SetEnabled(false);
}

void WidgetTween::Restart(float newDuration) {
  duration = newDuration;
  delay = 0;
  repeat = Repeat::Once;
  forward_ = true;
  then_ = {};
  waited_ = 0;
  if (duration > 0) {
    factor_ = 0;
    SetEnabled(true);
  } else {
    // There is nothing to animate, so the end value is set here; `finished` isn't raised.
    factor_ = 1;
    Apply(true);
    SetEnabled(false);
  }
}

void WidgetTween::GoTo(float factor) {
  factor_ = factor;
  Apply(true);
}

/// Applies the current value at once, so that it is right even during the delay.
void WidgetTween::Enabled() { Apply(false); }

void WidgetTween::LateStep() {
  float seconds = clock.realFrameTime;
  const float remainingDelay = std::max(delay - waited_, 0.0f);
  waited_ += seconds;
  if (seconds < remainingDelay) return;
  // Time beyond the delay already counts: with 0.01 seconds left and a frame of 0.03, the tween
  // advances by 0.02.
  seconds -= remainingDelay;

  const float step = duration > 0 ? seconds / duration : 1;
  factor_ += forward_ ? step : -step;
  const bool arrived = forward_ ? factor_ >= 1 : factor_ <= 0;
  if (!arrived) return Apply(false);
  if (repeat == Repeat::Once) return Finish();
  if (repeat == Repeat::PingPong) {
    // Overshoot is reflected: 1.1 turns into 0.9 going backward, and -0.1 into 0.1 going forward.
    forward_ = factor_ <= 0;
    factor_ = forward_ ? -factor_ : 2 - factor_;
  } else {
    // Keeps the fraction in both directions: 1.25 becomes 0.25, and -0.25 becomes 0.75.
    factor_ -= std::floor(factor_);
  }
  // A step longer than a whole pass overshoots again: 2.5 was reflected to -0.5.
  factor_ = glm::clamp(factor_, 0.0f, 1.0f);
  Apply(false);
}

void WidgetTween::Finish() {
  factor_ = forward_ ? 1 : 0;
  waited_ = 0;
  // Emptied before the calls below, so that a callback they pass to a new play is kept.
  const std::function<void()> then = std::exchange(then_, {});
  SetEnabled(false);  // must come first, because the calls below may play it again
  Apply(true);
  finished();
  if (then) then();
}

void WidgetTween::Apply(bool isFinished) { OnUpdate(curve.empty() ? factor_ : curve(factor_), isFinished); }

// ---- the derived classes

Scale ScaleTween::value() const { return target().localScale(); }
void ScaleTween::SetValue(const Scale& value) { target().SetLocalScale(static_cast<const glm::vec3&>(value)); }

void AlphaTween::FadeIn(Object& object, float duration) {
  // A duration of 0 sets the alpha to 0 at once, and the second call starts from there.
  Begin(object, 0, 0);
  Begin(object, duration, 1);
}
float AlphaTween::value() const {
  if (const Panel* panel = target().Get<Panel>()) return panel->alpha;
  const Widget* widget = target().Get<Widget>();
  return widget ? widget->color.a : 1;
}
void AlphaTween::SetValue(const float& value) {
  if (Panel* panel = target().Get<Panel>()) panel->alpha = value;
  else if (Widget* widget = target().Get<Widget>()) widget->SetAlpha(value);
}

glm::vec4 ColorTween::value() const {
  const Widget* widget = target().Get<Widget>();
  return widget ? widget->color : glm::vec4(1);
}
void ColorTween::SetValue(const glm::vec4& value) {
  if (Widget* widget = target().Get<Widget>()) widget->color = value;
}

glm::vec3 PositionTween::value() const { return target().localPosition(); }
void PositionTween::SetValue(const glm::vec3& value) { target().SetLocalPosition(value); }

void ReadField(FieldReader& reader, Scale& scale) {
  // The cast picks the overload for glm::vec3; without it this would call itself.
  if (reader.valueType() == FieldReader::ValueType::List) ReadField(reader, static_cast<glm::vec3&>(scale));
  else scale = static_cast<float>(reader.Number());
}

DEFINE(WidgetTween)
DEFINE(ScaleTween)
DEFINE(AlphaTween)
DEFINE(ColorTween)
DEFINE(PositionTween)

}  // namespace play
