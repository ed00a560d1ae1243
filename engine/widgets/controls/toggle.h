#pragma once

#include <string>

#include "engine/core/action_list.h"
#include "engine/widgets/widget.h"

namespace play {

/// A switch. Of all toggles with the same group below the same panel, only one can be on.
class Toggle : public Component {
 public:
  COMPONENT(Toggle, value, mark, group, changed)
  bool value = false;
  OptionalRef<Widget> mark;  // visible while the toggle is on
  std::string group;
  ActionList changed;  // called with the new value whenever it changes, even by code

  void SetValue(bool value);

  void Enabled() override;
  void LateStep() override;  // notices when code has set `value`
  void Clicked() override;

 private:
  void ShowMark();
  void SwitchOffOthers();
  bool lastValue_ = false;
};

}  // namespace play
