#pragma once

#include <string>

#include "game/ui/screen_change.h"
#include "game/ui/widgets/ui_basic_button.h"

namespace play {

class IFootHandler;

/// A button that opens or closes a screen or popup, without any code: "UIButtonChangeScreen": "CharacterScreen"
class UIButtonChangeScreen : public UIBasicButton {
 public:
  COMPONENT(UIButtonChangeScreen, ScreenNameToOpen, screenChangeType, interfacestatic, useSend, uifooterHandle)
  std::string ScreenNameToOpen;
  ScreenChangeType screenChangeType = ScreenChangeType::PushScreen;
  std::string interfacestatic;               // the button's name in the analytics
  bool useSend = true;                       // false: only reports the tap to the analytics
  OptionalRef<IFootHandler> uifooterHandle;  // its CloseUpgradeTip is called if the button leads to the upgrades

  void Send() override;
};

/// Starts a run.
class UIButtonGame : public UIBasicButton {
 public:
  COMPONENT(UIButtonGame)
  void Send() override;
};

}  // namespace play
