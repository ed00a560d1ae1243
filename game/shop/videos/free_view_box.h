#pragma once

#include <string>

#include "engine/core/component.h"
#include "engine/core/global.h"

namespace play {

class ClipPlayer;
class Particles;

/// The box that falls onto the menu's stage while the video shop has presents left. VideoBoxButton handles taps on it.
class FreeViewBox : public Component {
 public:
  COMPONENT(FreeViewBox, wait, interval, box, anim, ps)
  ACTIONS(FreeViewBox, PlayParticleSystem, StopParticleSystem)
  /// When a new day has brought presents, the box falls after this many seconds on the menu. When the player comes back
  /// from another screen, it falls at once.
  float wait = 1;
  /// After this many seconds on a shop or selection screen, the box falls again on the way back to the menu.
  float interval = 10;
  Ref<Object> box;  // the box with its shadow
  Ref<ClipPlayer> anim;
  Ref<Particles> ps;  // the dust when it lands

  static inline Global<bool> hasLanded;  // the box is on the stage
  static inline Global<bool> isPressed;  // a finger presses the box, which looks squashed

  // Called by the clip "Box_fall"
  void PlayParticleSystem();
  void StopParticleSystem();

  Routine ShowWatchVideoPopup();  // opens it once no other popup is open

  void Started() override;
  void Step() override;

 private:
  void OnScreenChanged(const std::string& name);
  void Drop();
  void Remove();

  bool isShown_ = false;
  bool removalPending_ = false;  // `time_` counts down to the box's removal, not to its fall
  float time_ = 0;               // seconds left
};

}  // namespace play
