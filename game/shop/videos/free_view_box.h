#pragma once

#include <string>

#include "engine/core/component.h"
#include "engine/core/global.h"

namespace play {

class ClipPlayer;
class Particles;

/// The box that falls onto the menu's stage while the video shop has presents left. VideoBoxButton takes its taps.
class FreeViewBox : public Component {
 public:
  COMPONENT(FreeViewBox, wait, interval, box, anim, ps)
  ACTIONS(FreeViewBox, PlayParticleSystem, StopParticleSystem)
  float wait = 1;       // seconds on the menu before it falls
  float interval = 10;  // seconds on a shop or selection screen, after which it will fall anew
  Ref<Object> box;      // with its shadow
  Ref<ClipPlayer> anim;
  Ref<Particles> ps;  // the dust of its landing

  static inline Global<bool> hasLanded;  // it stands on the stage
  static inline Global<bool> isPressed;  // it ducks under a finger

  // Events of "Box_fall"
  void PlayParticleSystem();
  void StopParticleSystem();

  Routine ShowWatchVideoPopup();  // once no other popup is open

  void Started() override;
  void Step() override;

 private:
  void HearScreen(const std::string& name);
  void Drop();
  void Lift();

  bool isShow_ = false;
  bool canReDrop_ = false;  // `time_` runs until it is lifted, not until it falls
  float time_ = 0;          // seconds left
};

}  // namespace play
