#pragma once

#include <functional>
#include <glm/vec4.hpp>

#include "game/data/prop_type.h"
#include "game/ui/widgets/ui_basic_button.h"

namespace play {

class Label;
class SlideinPowerupHelper;
class Sprite;
class WidgetTween;

/// The button of a boost. It slides in when a run begins, and shows how many the player has. While it is off the
/// screen, its object is inactive.
class SlideinPowerupButton : public UIButtonSender {
 public:
  COMPONENT(SlideinPowerupButton, slide, background, amount, score)
  Ref<WidgetTween> slide;  // forward: onto the screen
  Ref<Sprite> background;
  Ref<Label> amount;
  OptionalRef<Label> score;  // what a score booster adds to the multiplier

  void InitSlideinButton(SlideinPowerupHelper& helper, std::size_t index, PropType type);
  void Show(std::function<void()> arrived);
  void Hide(bool instant);
  bool IsOnScreen() const;  // and not sliding

  void SetPowerupColor(bool animateIn);  // true: lights up the background; false: lets it fade to a shade
  /// Takes 1 / `speedFactor` seconds of game time.
  static Routine AnimateColor(Ref<Sprite> sprite, glm::vec4 startValue, glm::vec4 endValue, float speedFactor);

  using UIButtonSender::Send;
  void Send() override;
  void Pressed(bool down) override;

 private:
  void UpdateAmount();
  Ref<SlideinPowerupHelper> helper_;
  std::size_t index_ = 0;
  PropType propType_ = PropType::_notset;
  RoutineHandle fading_;
  bool needBuy_ = false;  // the player had none when the button slid in, and has bought none since
};

}  // namespace play
