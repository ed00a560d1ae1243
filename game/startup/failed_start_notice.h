#pragma once

#include "engine/core/component.h"

namespace play {

class Label;

/// What the player sees if the game can't start: the reason, and a button to quit.
class FailedStartNotice : public Component {
 public:
  COMPONENT(FailedStartNotice, reasonLbl, fileLbl)
  ACTIONS(FailedStartNotice, Quit)
  Ref<Label> reasonLbl;
  Ref<Label> fileLbl;  // the file's name, for anyone whom the player asks for help

  void Quit();

  void Created() override;
};

}  // namespace play
