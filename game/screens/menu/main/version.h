#pragma once

#include "game/screens/menu/main/i_child.h"

namespace play {

/// Tells of a newer version of the game, and thanks the player who has it now.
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
  void Compare(const std::string& newest);
  bool checked_ = false;
};

}  // namespace play
