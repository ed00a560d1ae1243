/*
 * Colours a button's fill and overlay from a scheme that Init looks up. Presses start tweens to a
 * darker fill and back, while the state functions set the fill at once and switch touch on or off.
 * They all rely on originalFillColor_, so Init has to run before them, which Created sees to.
 */
#include "game/reserve/ui_button_overlay_off.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/widget_tween.h"

namespace play {

DEFINE(UIButtonOverlayOff)

void UIButtonOverlayOff::Init() {
  // Created and SetButtonType both call this. Running the rest again could record an already
  // tinted fill as the original colour.
  if (initDone_) return;
  initDone_ = true;
  if (!fillSprite && fillWithPrimeColor) fillSprite = fillWithPrimeColor->Get<Widget>();
  scheme_ = GlobalColors::GetButtonColorScheme(buttonType, object());
  if (scheme_.original) fillSprite->color = *scheme_.original;
  // Read after the scheme is applied, so this is the scheme's colour if it has one, and otherwise
  // the colour that the fill already had.
  originalFillColor_ = fillSprite->color;
  if (!overlay) return;
  overlay->SetEnabled(true);
  if (scheme_.light) overlay->color = *scheme_.light;
}

void UIButtonOverlayOff::SetButtonType(ButtonType type) {
  buttonType = type;
  Init();
  ButtonPressed(false);
}

void UIButtonOverlayOff::ButtonPressed(bool isPressed) {
  if (!enabled()) return;
  if (!isPressed) return ResetTweens();
  if (overlay && scheme_.light) ColorTween::Begin(overlay->object(), DURATION, glm::vec4(glm::vec3(*scheme_.light), 0));
  constexpr float darker = 30 / 255.0f;
  // Each channel loses about 0.118 and stops at 0: 0.5 becomes about 0.38, and 0.1 becomes 0. It
  // starts from the original colour, so repeated presses don't darken the fill further.
  ColorTween::Begin(fillSprite->object(), DURATION,
                    glm::vec4(glm::max(glm::vec3(originalFillColor_) - darker, 0.0f), originalFillColor_.a));
}

void UIButtonOverlayOff::ResetTweens() {
  if (!enabled()) return;
  if (overlay && scheme_.light) ColorTween::Begin(overlay->object(), DURATION, *scheme_.light);
  ColorTween::Begin(fillSprite->object(), DURATION, originalFillColor_);
}

// ---- states

void UIButtonOverlayOff::SetTouchable(bool touchable) {
  if (TouchArea* area = Get<TouchArea>()) area->SetEnabled(touchable);
}

void UIButtonOverlayOff::GoToNormalState() {
  if (locked_) return;
  SetTouchable(true);
  fillSprite->color = originalFillColor_;
  if (overlay) overlay->SetEnabled(true);
}

void UIButtonOverlayOff::GoToNotAvailableState() {
  if (locked_) return;
  SetTouchable(false);
  if (scheme_.unavailable) fillSprite->color = *scheme_.unavailable;
}

void UIButtonOverlayOff::GoToSelectedState() {
  if (locked_) return;
  SetTouchable(false);
  // A scheme without this colour leaves the fill as it is, but touch is already off by then.
  if (scheme_.selected) fillSprite->color = *scheme_.selected;
  else LogWarning("No 'selected' color found for button type: " + ToString(buttonType), this);
}

void UIButtonOverlayOff::Disabled() {
  // A fill that differs from the original shows another state or an unfinished press, so it is
  // reset for the next time the button appears. A locked button keeps its look.
  if (fillSprite && fillSprite->color != originalFillColor_) GoToNormalState();
}

}  // namespace play
