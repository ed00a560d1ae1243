#pragma once

#include "engine/core/component.h"

namespace play {

/// The tabs at the foot of a screen.
class IFootHandler : public Component {
 public:
  COMPONENT(IFootHandler)
  virtual void OnButtonClick(int /*selected*/) {}  // the tab that stands for the screen
  virtual void CloseUpgradeTip() {}                // the player follows it
};

}  // namespace play
