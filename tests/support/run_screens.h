#pragma once

#include <string_view>

#include "game/ui/ui_screen_controller.h"
#include "tests/game/run/plain_street.h"

namespace play {

/// Makes the screen controller with everything that the screens of a run need. No screen is open yet.
UIScreenController& MakeRunScreens();

/// A run on an empty street with the game's own screens: "IngameUI" is open, and the runner is running.
class RunScreens : public PlainStreet {
 public:
  RunScreens();

  void Crash();  // into an obstacle; returns when the player can choose to keep running
  /// The text of a label, such as "IngameUI/scoreLabel".
  std::string Read(std::string_view path) const;
  bool Sees(std::string_view path) { return Play("expect active " + std::string(path)).empty(); }

  UIScreenController& screens;
};

}  // namespace play
