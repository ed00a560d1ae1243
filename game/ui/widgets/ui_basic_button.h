#pragma once

#include "engine/core/component.h"
#include "engine/core/enumeration.h"

namespace play {

/// What a button's action waits for.
ENUMERATION(ButtonTrigger, OnClick = 0, OnMouseOver, OnMouseOut, OnPress, OnRelease)

/// Acts when its object is touched in one certain way. Derived classes say what happens.
class UIBasicButton : public Component {
 public:
  COMPONENT(UIBasicButton, trigger)
  ButtonTrigger trigger = ButtonTrigger::OnClick;

  virtual void Send() {}

  void Clicked() override;
  void Hovered(bool over) override;
  void Pressed(bool down) override;
};

/// The same for those who also want to know when the finger is lifted: with OnPress they get both.
class UIButtonSender : public UIBasicButton {
 public:
  COMPONENT(UIButtonSender)
  using UIBasicButton::Send;
  virtual void Send(bool /*isPressed*/) {}

  void Pressed(bool down) override;
};

}  // namespace play
