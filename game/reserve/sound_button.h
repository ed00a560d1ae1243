#pragma once

#include "engine/core/component.h"

namespace play {

class Label;

/// The switch for all sound, as two buttons of which one is shown.
class SoundButton : public Component {
 public:
  COMPONENT(SoundButton, musicLbl, onLbl, offLbl, on, off)
  ACTIONS(SoundButton, ClickON, ClickOFF)
  Ref<Label> musicLbl, onLbl, offLbl;
  Ref<Object> on, off;
  void SetActive();  // shows how it is
  void ClickON();
  void ClickOFF();

  void Created() override { SetActive(); }
  void Enabled() override;
};

}  // namespace play
