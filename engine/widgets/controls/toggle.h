#pragma once

#include <string>

#include "engine/core/calls.h"
#include "engine/widgets/widget.h"

namespace play {

/// A switch. Of those with the same group, below the same panel, one is on.
class Toggle : public Component {
 public:
  COMPONENT(Toggle, value, mark, group, changed)
  bool value = false;
  OptionalRef<Widget> mark;  // is seen while it is on
  std::string group;
  Calls changed;  // with the new value; on real changes only, also when code makes them

  void SetValue(bool value);

  void Enabled() override;
  void LateStep() override;  // notices a written value
  void Clicked() override;

 private:
  void ShowMark();
  void SwitchOffOthers();
  bool seen_ = false;
};

}  // namespace play
