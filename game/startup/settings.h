#pragma once

#include "engine/core/component.h"

namespace play {

/// The player's setting for all sound: on or off. A scene that has this component begins with the stored setting.
class Settings : public Component {
 public:
  COMPONENT(Settings)
  static bool optionSound();
  static void SetOptionSound(bool on);
  static void LoadOptionsIfNeeded();  // reads the setting and sets the volume, once

  void Created() override { LoadOptionsIfNeeded(); }
};

}  // namespace play
