#pragma once

#include "engine/core/component.h"

namespace play {

class Label;

/// Switches all sound on and off, with two buttons of which one is shown.
class SoundButton : public Component {
 public:
  COMPONENT(SoundButton, musicLbl, onLbl, offLbl, on, off)
  ACTIONS(SoundButton, ClickON, ClickOFF)
  Ref<Label> musicLbl, onLbl, offLbl;
  Ref<Object> on, off;
  void SetActive();  // shows the button for the current setting
  void ClickON();
  void ClickOFF();

  void Created() override { SetActive(); }
  void Enabled() override;
};

}  // namespace play
