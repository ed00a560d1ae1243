/*
 * Compares each touch event with `trigger` and calls Send() on a match. Clicks and presses also
 * need a usable button, while hovering doesn't.
 */
#include "game/ui/widgets/ui_basic_button.h"

#include "engine/core/fields.h"
#include "engine/widgets/controls/button.h"

namespace play {

DEFINE(UIBasicButton)
DEFINE(UIButtonSender)

namespace {

bool IsUsable(const Object& object) {
  // An object without a Button counts as usable.
  const Button* button = object.Get<Button>();
  return !button || button->usable();
}

}  // namespace

void UIBasicButton::Clicked() {
  if (trigger == ButtonTrigger::OnClick && IsUsable(object())) Send();
}
void UIBasicButton::Hovered(bool over) {
  if (trigger == (over ? ButtonTrigger::OnMouseOver : ButtonTrigger::OnMouseOut)) Send();
}
void UIBasicButton::Pressed(bool down) {
  if (trigger == (down ? ButtonTrigger::OnPress : ButtonTrigger::OnRelease) && IsUsable(object())) Send();
}

// Replaces the base's handling, so one trigger covers both pressing and lifting.
void UIButtonSender::Pressed(bool down) {
  if (trigger == ButtonTrigger::OnPress && IsUsable(object())) Send(down);
}

}  // namespace play
