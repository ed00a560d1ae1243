#include "game/ui/widgets/ui_basic_button.h"

#include "engine/core/fields.h"

namespace play {

DEFINE(UIBasicButton)
DEFINE(UIButtonSender)

void UIBasicButton::Clicked() {
  if (trigger == ButtonTrigger::OnClick) Send();
}
void UIBasicButton::Hovered(bool over) {
  if (trigger == (over ? ButtonTrigger::OnMouseOver : ButtonTrigger::OnMouseOut)) Send();
}
void UIBasicButton::Pressed(bool down) {
  if (trigger == (down ? ButtonTrigger::OnPress : ButtonTrigger::OnRelease)) Send();
}

void UIButtonSender::Pressed(bool down) {
  if (trigger == ButtonTrigger::OnPress) Send(down);
}

}  // namespace play
