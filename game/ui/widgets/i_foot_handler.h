#pragma once

#include "engine/core/component.h"

namespace play {

/// The tabs at the foot of a screen.
class IFootHandler : public Component {
 public:
  COMPONENT(IFootHandler)
  virtual void OnButtonClick(int /*selected*/) {}  // marks the tab of the current screen
  virtual void CloseUpgradeTip() {}                // the player has tapped a button that leads to the upgrades
};

}  // namespace play
