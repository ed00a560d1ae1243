#pragma once

#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/core/global.h"

namespace play {

class ClipPlayer;
class Label;
class Particles;
class Sprite;
class Widget;

/// The HUD's counter of the run's chests. It comes for a moment with each one: the chest flies into it.
class IngameChestPickedHelper : public Component {
 public:
  COMPONENT(IngameChestPickedHelper, parent, iconAnim, bgAnim, followPs, numberLbl, delay, icons)
  Ref<Widget> parent;                // all that is seen; it hides by its alpha, since switching it on would allocate
  Ref<ClipPlayer> iconAnim, bgAnim;  // the flight, then the counter's bump; both as fast as the run
  Ref<Particles> followPs;
  Ref<Label> numberLbl;
  float delay = 0.1f;  // seconds from the pickup to OnPickedChest
  std::vector<Ref<Sprite>> icons;

  // Of the HUD's own; they do nothing before it has one.
  static void Show();
  static void Hide();
  static Event<>& OnPickedChest() { return *picked; }  // the runner is glad

  void Created() override;
  void Step() override;

 private:
  void Begin();
  void ShowCount(int count);

  // Seconds until the icon arrives, the counter is gone and the runner is told; negative when that is over.
  float untilArrival_ = -1, untilGone_ = -1, untilTold_ = -1;
  int count_ = 0;

  static inline Global<Event<>> picked;
};

}  // namespace play
