#pragma once

#include "engine/core/component.h"
#include "engine/core/enumeration.h"

namespace play {

/// The kind of touch that triggers a button's action.
ENUMERATION(ButtonTrigger, OnClick = 0, OnMouseOver, OnMouseOut, OnPress, OnRelease)

/// Calls Send() when its object is touched in the way that `trigger` says. Derived classes override Send().
class UIBasicButton : public Component {
 public:
  COMPONENT(UIBasicButton, trigger)
  ButtonTrigger trigger = ButtonTrigger::OnClick;

  virtual void Send() {}

  void Clicked() override;
  void Hovered(bool over) override;
  void Pressed(bool down) override;
};

/// The same, but with OnPress, it calls Send(true) when the finger comes down and Send(false) when it is lifted.
class UIButtonSender : public UIBasicButton {
 public:
  COMPONENT(UIButtonSender)
  using UIBasicButton::Send;
  virtual void Send(bool /*isPressed*/) {}

  void Pressed(bool down) override;
};

}  // namespace play
