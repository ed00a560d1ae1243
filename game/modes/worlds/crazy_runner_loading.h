#pragma once

#include "engine/core/global.h"
#include "game/run/world.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class Bar;

/// "CrazyRunnerLoading": the picture behind which one world goes and another comes. Only the end of that closes it.
class CrazyRunnerLoading : public UIBaseScreen {
 public:
  COMPONENT(CrazyRunnerLoading, titlecrazy, titleteam, crazypic, teampic, slider)
  Ref<Object> titlecrazy, titleteam, crazypic, teampic;
  Ref<Bar> slider;

  static constexpr const char* name = "CrazyRunnerLoading";

  /// Closes all popups, and ends on the mode's front screen or, in the cities, on the events hub. A mode whose season
  /// is over leads home.
  static void GoTo(World world);

  static inline Global<bool> intro;   // from the cities into a mode; false: back
  static inline Global<bool> change;  // from one mode to the other, whatever `intro` says

  void Show() override;

 private:
  static World Destination();
  void freshUI(bool isteam);

  Routine Switch(World to);
  Routine Unload(World world);
  Routine Load(World world);
  Routine Arrive(World from, World to);
  Routine FillUntil(float seconds);
  void Advance(float progress);

  bool switching_ = false;
  bool loaded_ = false;  // all scenes of the last Load have come
  float elapsed_ = 0;    // seconds of this switch
};

}  // namespace play
