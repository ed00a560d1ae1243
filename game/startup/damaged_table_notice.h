#pragma once

#include "engine/core/component.h"

namespace play {

class Label;

/// All that a player sees when a table can't be read at the start: why the game won't open, and the way out.
class DamagedTableNotice : public Component {
 public:
  COMPONENT(DamagedTableNotice, fileLbl)
  ACTIONS(DamagedTableNotice, Quit)
  Ref<Label> fileLbl;  // names the table, for whoever he asks for help

  void Quit();

  void Created() override;
};

}  // namespace play
