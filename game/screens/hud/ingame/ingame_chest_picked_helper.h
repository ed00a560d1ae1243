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

/// The HUD's counter of the run's chests. It appears for a moment with each new chest, which flies into it.
class IngameChestPickedHelper : public Component {
 public:
  COMPONENT(IngameChestPickedHelper, parent, iconAnim, bgAnim, followPs, numberLbl, delay, icons)
  Ref<Widget> parent;  // all visible parts; hidden by alpha, because activating them would allocate memory
  Ref<ClipPlayer> iconAnim, bgAnim;  // the chest's flight, then the counter's bump; both are faster in a fast run
  Ref<Particles> followPs;
  Ref<Label> numberLbl;
  float delay = 0.1f;  // seconds from the pickup to OnPickedChest
  std::vector<Ref<Sprite>> icons;

  // These act on the HUD's counter, and do nothing until it exists.
  static void Show();
  static void Hide();
  static Event<>& OnPickedChest() { return *picked_; }  // then the runner cheers

  void Created() override;
  void Step() override;

 private:
  void Begin();
  void ShowCount(int count);

  // Seconds until the icon arrives, until the counter disappears, and until OnPickedChest; negative afterwards.
  float untilArrival_ = -1, untilGone_ = -1, untilEvent_ = -1;
  int count_ = 0;

  static inline Global<Event<>> picked_;
};

}  // namespace play
