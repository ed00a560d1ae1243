#pragma once

#include <string_view>

#include "game/ui/ui_screen_controller.h"
#include "tests/game/run/plain_street.h"

namespace play {

/// The controller with all that the screens of a run need, none of them on show yet.
UIScreenController& MakeRunScreens();

/// A run on an empty street with the game's own screens: "IngameUI" is on show and the runner runs.
class RunScreens : public PlainStreet {
 public:
  RunScreens();

  void Crash();  // into something, up to the offer to run on
  /// What a player reads there.
  std::string Read(std::string_view place) const;
  bool Sees(std::string_view place) { return Play("expect active " + std::string(place)).empty(); }

  UIScreenController& screens;
};

}  // namespace play
