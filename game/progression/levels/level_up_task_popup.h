#pragma once

#include "game/ui/ui_base_screen.h"

namespace play {

class Label;

/// Tells of a new level: "LevelUp_TaskPopup". After a run the result follows. The missions and the map that belong here
/// are not built yet.
class LevelUp_TaskPopup : public UIBaseScreen {
 public:
  COMPONENT(LevelUp_TaskPopup, level, multiplier)
  Ref<Label> level, multiplier;
  void Show() override;
  void Hide() override;
};

}  // namespace play
