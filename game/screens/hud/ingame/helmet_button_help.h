#pragma once

#include "engine/core/component.h"

namespace play {

class Label;
class Sprite;
class WidgetTween;

/// The button of a run that starts a board. It shows the stock, and is away while he rides.
class HelmetButtonHelp : public Component {
 public:
  COMPONENT(HelmetButtonHelp, target, slide, amountLbl, coolDown, hint, delayTime)
  ACTIONS(HelmetButtonHelp, OnClick)
  Ref<Object> target;      // the button itself
  Ref<WidgetTween> slide;  // forward: onto the screen
  Ref<Label> amountLbl;
  Ref<Sprite> coolDown;   // a shade that runs out
  Ref<WidgetTween> hint;  // draws the eye, until the button has been tapped in this run
  float delayTime = 6;    // seconds on the screen before that

  void Init();  // a run begins: it is off the screen
  void Show();  // slides in, once in a run
  void OnClick();

  void Created() override;
  void Step() override;

 private:
  void UpdateAmount();
  void AnimatIn();
  void AnimatOut();
  void OnCooling(float left);
  void OnHardReset();

  bool isShown_ = false, tapped_ = false;  // in this run
  float secondsOnScreen_ = 0;
};

}  // namespace play
