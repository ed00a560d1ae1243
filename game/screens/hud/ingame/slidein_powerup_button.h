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

/// A boost that slides in when a run begins, with its stock. It is switched off while it is away.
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

  void SetPowerupColor(bool animateIn);  // lights its background at once, or lets it fade to a shade
  /// In 1 / `speedFactor` seconds of game time.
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
  bool needBuy_ = false;  // it came without a stock, and none has been bought since
};

}  // namespace play
