#pragma once

#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/device/keyboard.h"
#include "engine/motion/clip_player.h"

// For looking at a figure's clips: put them on it in a layout of your own.

namespace play {

/// Control and A freeze the figure in its pose.
class CharacterPopup : public Component {
 public:
  COMPONENT(CharacterPopup, anim)
  Ref<ClipPlayer> anim;

  void Created() override;

 private:
  void OnKey(KeyPress press);
};

/// Five things for buttons to try with the ClipPlayer beside it.
class TestAnimation : public Component {
 public:
  COMPONENT(TestAnimation, Animations)
  ACTIONS(TestAnimation, QueueFirst, StopAll, EnableSecondRun, LogStates, SwingFirst)
  std::vector<Asset<Clip>> Animations;

  void QueueFirst();
  void StopAll();
  void EnableSecondRun();
  void LogStates();
  void SwingFirst();  // to and fro

 private:
  ClipState* First();
};

}  // namespace play
