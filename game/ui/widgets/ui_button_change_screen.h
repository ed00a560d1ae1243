#pragma once

#include <string>

#include "game/ui/screen_change.h"
#include "game/ui/widgets/ui_basic_button.h"

namespace play {

class IFootHandler;

/// Opens, switches or closes screens and popups without any code: "UIButtonChangeScreen": "CharacterScreen"
class UIButtonChangeScreen : public UIBasicButton {
 public:
  COMPONENT(UIButtonChangeScreen, ScreenNameToOpen, screenChangeType, interfacestatic, useSend, uifooterHandle)
  std::string ScreenNameToOpen;
  ScreenChangeType screenChangeType = ScreenChangeType::PushScreen;
  std::string interfacestatic;               // how the analytics call it
  bool useSend = true;                       // false: it only reports
  OptionalRef<IFootHandler> uifooterHandle;  // has a hint that this button answers

  void Send() override;
};

/// Begins a run.
class UIButtonGame : public UIBasicButton {
 public:
  COMPONENT(UIButtonGame)
  void Send() override;
};

}  // namespace play
