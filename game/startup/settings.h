#pragma once

#include "engine/core/component.h"

namespace play {

/// The player's switch for all sound. A component of it in a scene lets the sound begin as the player has left it.
class Settings : public Component {
 public:
  COMPONENT(Settings)
  static bool optionSound();
  static void SetOptionSound(bool on);
  static void LoadOptionsIfNeeded();  // and set the volume by them, once

  void Created() override { LoadOptionsIfNeeded(); }
};

}  // namespace play
