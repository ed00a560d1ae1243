#pragma once

#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/device/keyboard.h"
#include "engine/motion/clip_player.h"

// Components for looking at a figure's clips. Add them to the figure in a layout of your own.

namespace play {

/// Not a popup: the key A stops all clips of `anim`, and the figure freezes in its pose.
class CharacterPopup : public Component {
 public:
  COMPONENT(CharacterPopup, anim)
  Ref<ClipPlayer> anim;

  void Created() override;

 private:
  void OnKey(KeyPress press);
};

/// Five actions for buttons, to try out the ClipPlayer on the same object.
class TestAnimation : public Component {
 public:
  COMPONENT(TestAnimation, Animations)
  ACTIONS(TestAnimation, QueueFirst, StopAll, EnableSecondRun, LogStates, SwingFirst)
  std::vector<Asset<Clip>> Animations;

  void QueueFirst();
  void StopAll();
  void EnableSecondRun();
  void LogStates();
  void SwingFirst();  // plays the first clip back and forth

 private:
  ClipState* First();
};

}  // namespace play
