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

ENUMERATION(Repeat, Once, Loop, ToAndFro)

/// Carries a value of an object from one end to the other. It plays while it is switched on, from the beginning forward
/// unless told otherwise, and switches itself off at the end. Popups open over a paused run, so it goes by real time
/// unless `gameTime` is set. Kinds derive from it and say what the value is.
class WidgetTween : public Component {
 public:
  COMPONENT(WidgetTween, object_, duration, delay, curve, repeat, gameTime)
  OptionalRef<Object> object_;  // its own by default
  float duration = 0.3f;
  float delay = 0;  // before a play from rest
  KeyCurve curve;   // by a name of content/curves.json; empty: even
  Repeat repeat = Repeat::Once;
  bool gameTime = false;

  // From the present place. `then` belongs to this one play: turning round or playing again drops it.
  void PlayForward(std::function<void()> then = {}) { Play(true, std::move(then)); }
  void PlayBackward(std::function<void()> then = {}) { Play(false, std::move(then)); }
  void Stop();                 // where it is
  void ToStart() { GoTo(0); }  // a play under way goes on from there
  void ToEnd() { GoTo(1); }
  float factor() const { return factor_; }  // 0 at the start, 1 at the end
  Event<> finished;

  virtual void OnUpdate(float factor, bool isFinished) = 0;  // the factor as the curve has it
  virtual void SetStartToCurrentValue() {}
  virtual void SetEndToCurrentValue() {}

  void Enabled() override;
  void LateStep() override;

  // What layouts bind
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
  void Restart(float duration);  // forward from the start; a duration of 0 applies the end at once

 private:
  void Play(bool forward, std::function<void()> then);
  void GoTo(float factor);
  void Show(bool isFinished);
  void Finish();

  float factor_ = 0;
  float waited_ = 0;  // of the delay
  bool forward_ = true;
  std::function<void()> then_;
};

/// A tween between two values of one type, which its kind reads and writes.
template <class Kind, class Value> class ValueTween : public WidgetTween {
 public:
  Value from{}, to{};

  /// From the present value; reuses the object's tween of that kind.
  static Kind& Begin(Object& object, float duration, const Value& to) {
    Kind* tween = object.Get<Kind>();
    if (!tween) tween = &object.Add<Kind>([](Kind& made) { made.SetEnabled(false); });
    tween->SetStartToCurrentValue();
    tween->to = to;
    tween->Restart(duration);
    return *tween;
  }

  virtual Value value() const = 0;
  virtual void SetValue(const Value& value) = 0;

  void OnUpdate(float factor, bool) override { SetValue(LerpFree(from, to, factor)); }
  void SetStartToCurrentValue() override { from = value(); }
  void SetEndToCurrentValue() override { to = value(); }
};

/// How large something is along its axes. Written as one number it is the same along all.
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

/// Of the object's panel, else of its widget.
class AlphaTween : public ValueTween<AlphaTween, float> {
 public:
  COMPONENT(AlphaTween, from, to)
  AlphaTween() { to = 1; }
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
