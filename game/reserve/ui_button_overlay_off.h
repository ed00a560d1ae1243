#pragma once

#include <glm/vec4.hpp>

#include "engine/core/component.h"
#include "game/reserve/global_colors.h"

namespace play {

class Sprite;
class Widget;

/// Changes a button's colours to show that it is pressed, selected or unavailable.
class UIButtonOverlayOff : public Component {
 public:
  COMPONENT(UIButtonOverlayOff, fillWithPrimeColor, fillSprite, overlay, buttonType, DURATION)
  OptionalRef<Object> fillWithPrimeColor;  // the object with the fill …
  OptionalRef<Widget> fillSprite;          // … or the fill itself
  OptionalRef<Sprite> overlay;             // fades out while the button is pressed
  ButtonType buttonType = ButtonType::Custom;
  float DURATION = 0.1f;

  void ButtonPressed(bool isPressed);
  void ResetTweens();  // back to the colours of a button that isn't pressed
  void SetButtonType(ButtonType type);

  // The button can only be touched in the normal state. While it is locked, these functions do nothing.
  void GoToNormalState();
  void GoToNotAvailableState();
  void GoToSelectedState();
  void LockState(bool locked) { locked_ = locked; }

  void Created() override { Init(); }
  void Disabled() override;
  void Pressed(bool down) override { ButtonPressed(down); }

 private:
  void Init();
  void SetTouchable(bool touchable);
  bool locked_ = false;
  bool initDone_ = false;
  ButtonColorScheme scheme_;
  glm::vec4 originalFillColor_{1};
};

}  // namespace play
