#pragma once

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/widgets/sprite.h"

namespace play {

/// A progress bar, a slider or a scroll bar. A finger moves it where its object has a TouchArea.
class Bar : public Component {
 public:
  COMPONENT(Bar, value, foreground, background, thumb, fillFrom)
  float value = 0;                 // 0..1
  OptionalRef<Sprite> foreground;  // keeps its own width and is drawn shorter, with its round ends whole
  OptionalRef<Widget> background;
  OptionalRef<Widget> thumb;  // follows the value within the background
  FillFrom fillFrom = FillFrom::Left;

  void SetValue(float value);  // held in 0..1; not a number is 0
  Event<float> changed;        // also when a finger or a list has moved it

  void Enabled() override;
  void LateStep() override;  // notices a written value
  void Pressed(bool down) override;
  void Dragged(glm::vec2 pixels) override;

 private:
  void Show();
  Widget* Thumb() const;
  float Share(const glm::vec3& world) const;  // the value that a finger there means
  float shown_ = 0;
  Rectangle track_;  // that the thumb stands on
  float grip_ = 0;   // from the finger to the value, while it holds the thumb
};

}  // namespace play
