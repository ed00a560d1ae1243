#pragma once

#include "engine/core/component.h"

namespace play {

class Label;
class Sprite;
class WidgetTween;

/// The button that starts a board during a run. It shows how many boards are left, and is hidden while the runner
/// rides.
class HelmetButtonHelp : public Component {
 public:
  COMPONENT(HelmetButtonHelp, target, slide, amountLbl, coolDown, hint, delayTime)
  ACTIONS(HelmetButtonHelp, OnClick)
  Ref<Object> target;      // the button itself
  Ref<WidgetTween> slide;  // forward: onto the screen
  Ref<Label> amountLbl;
  Ref<Sprite> coolDown;   // a shade that shrinks during the cool-down
  Ref<WidgetTween> hint;  // draws attention to the button until it has been tapped in this run
  float delayTime = 6;    // seconds that the button is on the screen before `hint` begins

  void Init();  // before a run: puts the button off the screen
  void Show();  // slides in, once in a run
  void OnClick();

  void Created() override;
  void Step() override;

 private:
  void UpdateAmount();
  void SlideIn();
  void SlideOut();
  void OnCooling(float remainingFraction);
  void OnHardReset();

  bool isShown_ = false, tapped_ = false;  // in this run
  float secondsOnScreen_ = 0;
};

}  // namespace play
