#pragma once

#include "game/ui/widgets/lists/i_child.h"

namespace play {

/// Tells of a newer version of the game, and thanks the player who has it now. It looks once a day, since the program
/// may live for many.
class Version : public IChild {
 public:
  COMPONENT(Version, child)
  ACTIONS(Version, ShowUpdate)
  Ref<Object> child;  // the button

  bool Active() const override { return child && child->ActiveInScene(); }
  void ShowUpdate();

  void Created() override;
  void Enabled() override;

 private:
  void Check();
  int checkedOn_ = -1;  // NewDay::begun at the last answer
};

}  // namespace play
