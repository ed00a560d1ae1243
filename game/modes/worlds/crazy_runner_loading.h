#pragma once

#include "engine/core/global.h"
#include "game/run/world.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class Bar;

/// "CrazyRunnerLoading" covers the screen while one world is unloaded and another one is loaded. It can't be closed
/// before that is done.
class CrazyRunnerLoading : public UIBaseScreen {
 public:
  COMPONENT(CrazyRunnerLoading, titlecrazy, titleteam, crazypic, teampic, slider)
  Ref<Object> titlecrazy, titleteam, crazypic, teampic;
  Ref<Bar> slider;

  static constexpr const char* name = "CrazyRunnerLoading";

  /// Closes all popups and goes to `world`. This ends on the mode's own menu or, in the cities, on the events hub. If
  /// the mode isn't open, it goes to the cities instead.
  static void GoTo(World world);

  static inline Global<bool> intro;   // true: from the cities into a mode; false: back to the cities
  static inline Global<bool> change;  // from one mode to the other, whatever `intro` says

  void Show() override;

 private:
  static World Destination();
  void ShowMode(bool isTeamwork);

  Routine Switch(World to);
  Routine Unload(World world);
  Routine Load(World world);
  Routine Arrive(World from, World to);
  Routine FillUntil(float seconds);
  void Advance(float progress);

  bool switching_ = false;
  bool loaded_ = false;  // the last Load() has loaded all its scenes
  float elapsed_ = 0;    // seconds since the change of worlds began
};

}  // namespace play
