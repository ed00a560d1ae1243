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

/// The HUD's counter of the run's chests. It comes for a moment with each one: the chest flies into it.
class IngameChestPickedHelper : public Component {
 public:
  COMPONENT(IngameChestPickedHelper, parent, iconAnim, bgAnim, followPs, numberLbl, delay, icons)
  Ref<Object> parent;  // all that is seen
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

 private:
  void Begin();
  void DressIcons();
  Routine Play(int count);
  Routine TellAfterDelay();

  static inline Global<Event<>> picked;
};

}  // namespace play
