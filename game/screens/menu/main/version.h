#pragma once

#include "game/ui/widgets/lists/i_child.h"

namespace play {

/// Offers a newer version of the game, and thanks players who have installed it. It checks once a day, because the game
/// may be kept open for days.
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
  int checkedOn_ = -1;  // NewDay::dayCount at the last answer
};

}  // namespace play
