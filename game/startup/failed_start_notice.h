#pragma once

#include "engine/core/component.h"

namespace play {

class Label;

/// All that a player sees when the game can't start: why, and the way out.
class FailedStartNotice : public Component {
 public:
  COMPONENT(FailedStartNotice, reasonLbl, fileLbl)
  ACTIONS(FailedStartNotice, Quit)
  Ref<Label> reasonLbl;
  Ref<Label> fileLbl;  // names the file, for whoever he asks for help

  void Quit();

  void Created() override;
};

}  // namespace play
