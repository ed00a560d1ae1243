#pragma once

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/widgets/sprite.h"

namespace play {

/// A progress bar, a slider or a scroll bar. A finger can move it if its object has a TouchArea.
class Bar : public Component {
 public:
  COMPONENT(Bar, value, foreground, background, thumb, fillFrom)
  float value = 0;                 // 0..1
  OptionalRef<Sprite> foreground;  // keeps its size, but is drawn shorter for lower values, with both ends whole
  OptionalRef<Widget> background;
  OptionalRef<Widget> thumb;  // moves along the background
  FillFrom fillFrom = FillFrom::Left;

  void SetValue(float value);  // limits it to 0..1; infinite values and NaN become 0
  Event<float> changed;        // raised even when a finger or a list has moved the bar

  void Enabled() override;
  void LateStep() override;  // notices when code has set `value`
  void Pressed(bool down) override;
  void Dragged(glm::vec2 pixels) override;

 private:
  void ShowValue();
  Widget* Thumb() const;
  float ValueAt(const glm::vec3& world) const;  // the value at a finger's position
  float lastValue_ = 0;
  Rectangle track_;       // the background's rectangle when the thumb was last placed
  float grabOffset_ = 0;  // while a finger holds the thumb: `value` minus the value at the finger's position
};

}  // namespace play
