#pragma once

#include <glm/vec4.hpp>
#include <string>

#include "engine/core/action_list.h"
#include "engine/core/component.h"
#include "game/ui/screen_change.h"

namespace play {

class Widget;

/// A button that darkens while it is pressed. After a click it shrinks for a moment, and then acts. This works during a
/// pause, too.
class MyAniButton : public Component {
 public:
  COMPONENT(MyAniButton, onClick, onClickAfter, changeScreenOrPopup, ScreenNameToOpen, screenChangeType,
            interfacestatic, TouchToGray)
  ActionList onClick;
  ActionList onClickAfter;  // after the change of screen
  bool changeScreenOrPopup = false;
  std::string ScreenNameToOpen;
  ScreenChangeType screenChangeType = ScreenChangeType::PushScreen;
  std::string interfacestatic;  // the name that a click sends to the analytics
  bool TouchToGray = true;

  void Enabled() override { Reset(); }
  void Disabled() override { Reset(); }
  void Pressed(bool down) override;
  void Clicked() override;

 private:
  void Reset();
  Widget* Target() const;  // the widget that darkens
  Routine ColorTo(glm::vec4 color);
  Routine AnimateClick();
  RoutineHandle clickAnimation_, color_;
};

}  // namespace play
