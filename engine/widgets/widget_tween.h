#pragma once

#include <functional>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include "engine/core/component.h"
#include "engine/core/enumeration.h"
#include "engine/core/event.h"
#include "engine/core/maths.h"
#include "engine/core/object.h"
#include "engine/motion/key_curve.h"

namespace play {

ENUMERATION(Repeat, Once, Loop, PingPong)

/// Animates a value of an object from a start to an end; derived classes say which value. It plays while it is enabled,
/// and disables itself at the end. Enabling it continues from the current factor, so a tween that has already finished
/// ends again at once. It runs in real time, because popups also open while a run is paused.
class WidgetTween : public Component {
 public:
  COMPONENT(WidgetTween, object_, duration, delay, curve, repeat)
  OptionalRef<Object> object_;  // the animated object; by default its own
  float duration = 0.3f;
  float delay = 0;  // seconds before it begins; not repeated if it changes direction on the way
  KeyCurve curve;   // a name from content/curves.json; empty: linear
  Repeat repeat = Repeat::Once;

  // Play from the current factor. `then` is called at the end, unless the tween is stopped or played again before.
  void PlayForward(std::function<void()> then = {}) { Play(true, std::move(then)); }
  void PlayBackward(std::function<void()> then = {}) { Play(false, std::move(then)); }
  void Stop();                 // leaves the value as it is
  void ToStart() { GoTo(0); }  // a tween that is playing continues from there
  void ToEnd() { GoTo(1); }
  float factor() const { return factor_; }  // 0 at the start, 1 at the end
  Event<> finished;

  virtual void OnUpdate(float factor, bool isFinished) = 0;  // `factor` comes from the curve, and may be outside 0..1
  virtual void SetStartToCurrentValue() {}
  virtual void SetEndToCurrentValue() {}

  void Enabled() override;
  void LateStep() override;

  // Actions that layouts can call
  void Forward() { PlayForward(); }
  void Backward() { PlayBackward(); }
  using ActionsOf = WidgetTween;
  template <class Visitor> static void VisitActions(Visitor&& visit) {
    visit.template operator()<&WidgetTween::Forward>("PlayForward");
    visit.template operator()<&WidgetTween::Backward>("PlayBackward");
    visit.template operator()<&WidgetTween::Stop>("Stop");
    visit.template operator()<&WidgetTween::ToStart>("ToStart");
    visit.template operator()<&WidgetTween::ToEnd>("ToEnd");
  }

 protected:
  Object& target() const { return object_ ? *object_ : object(); }
  void Restart(float duration);  // plays forward from the start; a duration of 0 sets the end value at once

 private:
  void Play(bool forward, std::function<void()> then);
  void GoTo(float factor);
  void Apply(bool isFinished);
  void Finish();

  float factor_ = 0;
  float waited_ = 0;  // seconds since it began to play, compared with `delay`
  bool forward_ = true;
  std::function<void()> then_;
};

/// A tween between two values of one type. Derived classes read and write the object's value.
template <class Tween, class Value> class ValueTween : public WidgetTween {
 public:
  Value from{}, to{};

  /// Starts a tween from the current value to `to`. Reuses the object's tween of this class, if it has one.
  static Tween& Begin(Object& object, float duration, const Value& to) {
    Tween* tween = object.Get<Tween>();
    if (!tween) tween = &object.Add<Tween>([](Tween& made) { made.SetEnabled(false); });
    tween->SetStartToCurrentValue();
    tween->to = to;
    tween->Restart(duration);
    return *tween;
  }

  virtual Value value() const = 0;
  virtual void SetValue(const Value& value) = 0;

  void OnUpdate(float factor, bool) override { SetValue(LerpUnclamped(from, to, factor)); }
  void SetStartToCurrentValue() override { from = value(); }
  void SetEndToCurrentValue() override { to = value(); }
};

/// The scale along each axis. Content may write a single number for all three.
struct Scale : glm::vec3 {
  Scale(float all = 1) : glm::vec3(all) {}
  Scale(const glm::vec3& each) : glm::vec3(each) {}
};
void ReadField(FieldReader& reader, Scale& scale);

class ScaleTween : public ValueTween<ScaleTween, Scale> {
 public:
  COMPONENT(ScaleTween, from, to)
  Scale value() const override;
  void SetValue(const Scale& value) override;
};

/// Changes the alpha of the object's panel, or of its widget if it has no panel.
class AlphaTween : public ValueTween<AlphaTween, float> {
 public:
  COMPONENT(AlphaTween, from, to)
  AlphaTween() { to = 1; }
  static void FadeIn(Object& object, float duration);  // from invisible
  float value() const override;
  void SetValue(const float& value) override;
};

class ColorTween : public ValueTween<ColorTween, glm::vec4> {
 public:
  COMPONENT(ColorTween, from, to)
  ColorTween() { from = to = glm::vec4(1); }
  glm::vec4 value() const override;
  void SetValue(const glm::vec4& value) override;
};

class PositionTween : public ValueTween<PositionTween, glm::vec3> {
 public:
  COMPONENT(PositionTween, from, to)
  glm::vec3 value() const override;
  void SetValue(const glm::vec3& value) override;
};

}  // namespace play
