#pragma once

#include <glm/vec4.hpp>

#include "engine/core/component.h"
#include "game/reserve/global_colors.h"

namespace play {

class Sprite;
class Widget;

/// The colours of a filled button: how it shows that it is pressed, chosen or can't be used.
class UIButtonOverlayOff : public Component {
 public:
  COMPONENT(UIButtonOverlayOff, fillWithPrimeColor, fillSprite, overlay, buttonType, DURATION)
  OptionalRef<Object> fillWithPrimeColor;  // has the fill
  OptionalRef<Widget> fillSprite;          // instead of the widget there
  OptionalRef<Sprite> overlay;             // goes while it is pressed
  ButtonType buttonType = ButtonType::Custom;
  float DURATION = 0.1f;

  void ButtonPressed(bool isPressed);
  void ResetTweens();  // to how it looks when it isn't pressed
  void SetButtonType(ButtonType type);

  // Only the first of these can be touched. While it is locked they change nothing.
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
